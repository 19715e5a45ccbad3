/*
 * Feeds raw text to the chat rooms without a socket and checks who hears what. A connection first
 * subscribes with a player and a channel, and its callback gathers all it is sent in a string.
 * Tests empty these strings between steps, so that what joining brought is not taken for a later
 * message.
 */
#include <gmock/gmock.h>

#include "standin/folders.h"
#include "standin/net/chat_rooms.h"
#include "standin/tables/table.h"

namespace brimhold::standin {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

struct Chat : testing::Test {
    // The callback holds a reference to heard, so that string must outlive whatever the rooms may
    // still send to this connection.
    int join(std::string& heard, int p_idx, int channel) {
        const int id = rooms.connect([&](std::string_view frame) { heard += frame; });
        const Json user =
            Json::object({{"p_idx", p_idx}, {"p_username", "Ann"}, {"channel", channel}});
        rooms.receive(id, "__SUB5cRIBE__" + user.dump() + "__ENDSUB5CR1BE__");
        return id;
    }

    Tables tables{gameDataFolder()};
    ChatRooms rooms{tables, Random()};
};

TEST_F(Chat, ALineReachesItsChannelAndAWhisperItsFriend) {
    std::string own;
    std::string neighbour;
    std::string elsewhere;
    const int id = join(own, 1, 7);
    join(neighbour, 2, 7);
    join(elsewhere, 3, 8);
    EXPECT_THAT(own, HasSubstr(R"(__JS0N__5TART__{"type":"chan","channel":7)"));
    EXPECT_THAT(own, HasSubstr("Ann"));
    neighbour = elsewhere = "";

    // A complete frame of junk must be skipped, and the frame after it stops halfway; the next
    // call brings its rest. It claims p_idx 9, but the neighbour hears 1, the player who
    // subscribed.
    rooms.receive(id,
                  R"(__JSON__5TART__junk__J5ON__END____JSON__5TART__{"type":"chat","p_idx":9,)");
    EXPECT_EQ(neighbour, "");
    rooms.receive(id, R"("msg":"hi"}__J5ON__END__)");
    EXPECT_THAT(neighbour, HasSubstr(R"("p_idx":1,"msg":"hi")"));
    EXPECT_THAT(own, HasSubstr(R"("msg":"hi")"));
    EXPECT_EQ(elsewhere, "");

    neighbour = "";
    rooms.receive(id, R"(__JSON__5TART__{"type":"whisp","frIdx":"3","msg":"psst"}__J5ON__END__)");
    EXPECT_THAT(elsewhere, HasSubstr("psst"));
    EXPECT_EQ(neighbour, "");
}

TEST_F(Chat, APlayerIsToldAtOnceOrOnEntering) {
    const auto loss = [](const char* rival) {
        return Json::object({{"type", "arena"}, {"attName", rival}});
    };
    // Player 1 is not connected yet. Of the news that waits, the last replaces the one before, and
    // the first join uses it up.
    rooms.tell(1, loss("Kettle"));
    rooms.tell(1, loss("Corvus"));
    std::string heard;
    join(heard, 1, 7);
    EXPECT_THAT(heard, AllOf(HasSubstr("Corvus"), Not(HasSubstr("Kettle"))));
    rooms.tell(1, loss("Fennick"));
    EXPECT_THAT(heard, HasSubstr("Fennick"));
    heard = "";
    join(heard, 1, 7);
    EXPECT_THAT(heard, Not(HasSubstr("attName")));
}

TEST_F(Chat, AWebPageCannotWriteIntoIt) {
    std::string heard;
    join(heard, 1, 7);
    heard = "";
    const int page = rooms.connect([](std::string_view) {});
    EXPECT_FALSE(rooms.receive(page, R"(POST / HTTP/1.1

__SUB5cRIBE__{"channel":7}__ENDSUB5CR1BE____JSON__5TART__{"type":"chat","msg":"hi"}__J5ON__END__)"));
    EXPECT_EQ(heard, "");

    // A first piece may be shorter than the opening marker, so too little text is no ground for
    // turning a connection away.
    const int slow = rooms.connect([](std::string_view) {});
    EXPECT_TRUE(rooms.receive(slow, "__SUB"));
    EXPECT_TRUE(rooms.receive(slow, R"(5cRIBE__{"channel":7}__ENDSUB5CR1BE__)"));
}

}  // namespace
}  // namespace brimhold::standin
