/*
 * Tests what the player sees of the chat: the lines in the log, the ticker, the message field and
 * its popups. Messages come in either through receive(), which hands parsed JSON directly to the
 * chat, or from a second client talking through the same test server. The checks then read the
 * node tree and the chat's own stack. Waits are in milliseconds and matter where a cooldown or the
 * ticker's lifetime is under test.
 */
#include "shell/chat/chat.h"

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "engine/engine.h"
#include "engine/widgets/text_field.h"
#include "shell/popups/popups.h"
#include "social/chat/chat_lines.h"
#include "tests/support/game_test.h"

namespace brimhold::social {
namespace {

using testing::EndsWith;

class ChatTest : public GameTest {
protected:
    void openWindow() {
        login();
        play("tap icon_chat\nwait text \"Rowan\"");
    }
    // The JSON must be valid, since the parse result is used unchecked.
    void receive(std::string_view json) {
        game().chat.addChatData(fromJson<ChatMessage>(*Json::parse(json)));
    }
};

TEST_F(ChatTest, EachKindOfMessageHasItsLineAndItsTickerText) {
    struct Case {
        std::string_view json;
        std::string_view line;
        std::string_view ticker;
    };
    login();
    // An empty line or ticker means that the message is not shown there. The same type can go
    // either way: an upg of itemClass 9 or an arena result with etc 4 yields nothing, and a raid
    // needs its bName. An unknown type still gets a line of dots, but no ticker.
    const Case cases[] = {
        {R"({"type":"chat","p_username":"Al","p_idx":"5","msg":" hi "})", "*Alhi", "Al:  hi "},
        {R"({"type":"chat","p_username":"Al","class":666,"msg":"hi"})", "hi", "Al: hi"},
        {R"({"type":"chat","p_username":"Al","msg":"won","recallType":1,"pet_class":5,"pet_name":"Pip"})",
         "Al won the 5-star Pip as a companion!", "Al won"},
        {R"({"type":"raid","p_username":"Al","bName":"Orc"})", "Al Orc has appeared! (friend)",
         "Al: Orc  has appeared!"},
        {R"({"type":"raid","p_username":"Al"})", "", ""},
        {R"({"type":"reci","p_username":"Al","itemName":"Axe","itemLv":3,"itemClass":3,"quality":3})",
         "Al's [Rare] Axe Lv.3", ""},
        {R"({"type":"upg","p_username":"Al","itemName":"Axe","itemLv":3,"itemClass":9,"itemUpg":1})",
         "", ""},
        {R"({"type":"arena","attName":"Al","win":1})", "[Arena: Al challenged you and won]",
         "[Arena: Al challenged you and won]"},
        {R"({"type":"arena","attName":"Al","win":0,"etc":4})", "", ""},
        {R"({"type":"new","msg":"x"})", "...", ""},
    };
    for (const Case& c : cases) {
        const ChatMessage message = fromJson<ChatMessage>(*Json::parse(c.json));
        std::string line;
        // The pieces are joined without a separator, so a name and its text run together, as in
        // \"*Alhi\". The log trims the message, while the ticker keeps its spaces.
        for (const RowPiece& piece : linePieces(game().texts, message, 5, {})) {
            line += piece.text.in(game().texts);
        }
        EXPECT_EQ(line, c.line) << c.json;
        EXPECT_EQ(tickerText(game().texts, message).value_or(TickerText()).text, c.ticker)
            << c.json;
    }
}

TEST_F(ChatTest, TwoClientsTalkInTheirChannelAndWhisperAcrossChannels) {
    openWindow();
    // A second complete client in another language, logged in to the same server.
    drive::Driver other({.config = server().clientConfig(), .language = "ko"});
    other.login();
    other.tap("icon_chat");
    other.tap("chat_field");
    other.type("안녕 병신 ShIt!\n");
    other.waitText("안녕 **");
    driver().waitText("안녕 **");

    play("tap button_channel_change\ntype \"12\"\ntap button_ok\nwait text \"Channel 12\"");
    other.game().chat.send(ChatLine{"unheard"});
    // Sent after the channel line on purpose: once the whisper has arrived, the earlier line would
    // have arrived too, so its absence below means something.
    other.game().chat.send(Whisper{.frIdx = game().chat.userInfo()->p_idx, .msg = "psst"});
    other.waitText("unheard");
    driver().waitText("psst");
    EXPECT_FALSE(driver().showsText("unheard"));
}

TEST_F(ChatTest, TheLogKeepsTheNewestLinesAndFollowsOnlyAReaderAtItsEnd) {
    openWindow();
    for (int i = 0; i < 120; ++i) {
        // A raid without a name takes a place in the stack but gets no line. The newest 101
        // messages are numbers 19 to 119, ten of which are such raids (20, 30 up to 110), which
        // leaves 91 lines.
        receive(i % 10 == 0 ? R"({"type":"raid"})" : R"({"type":"noti","msg":"news"})");
    }
    EXPECT_EQ(game().chat.chatStack().size(), 101U);
    const auto lines = driver().find("chat_lines");
    EXPECT_EQ(lines->asGroup()->numChildren(), 91U);
    EXPECT_NEAR(lines->contentBounds().bottom, driver().find("chat_log")->contentBounds().bottom,
                5);

    play("tap button_up_chat\nwait 400");
    receive(R"({"type":"noti","msg":"news"})");
    // The reader has scrolled to the top, so a new message must not pull the log down to its end.
    EXPECT_EQ(lines->y, 0);
}

TEST_F(ChatTest, ALongAnnouncementWraps) {
    openWindow();
    // Each {:W>40} pads an empty string to forty letters W, giving three long words; the doubled
    // braces stand for single ones. An unchanged xScale shows that the line was wrapped and not
    // squeezed.
    receive(fmt::format(R"({{"type":"noti","msg":"{:W>40} {:W>40} {:W>40}"}})", "", "", ""));
    const Group& lines = *driver().find("chat_lines")->asGroup();
    const Node& line = lines.child(lines.numChildren() - 1);
    EXPECT_EQ(line.xScale, 1);
    EXPECT_LE(line.contentBounds().right, driver().find("chat_log")->contentBounds().right);
}

TEST_F(ChatTest, AfterTheCooldownsPopupThePlayerTypesOn) {
    openWindow();
    // The second message falls into the cooldown and stays in the field. Typing \"!\" without
    // another tap proves that the field has the focus again once the popup closes.
    play(R"(tap chat_field
            type "one\ntwo\n"
            wait text "Not so fast"
            tap button_ok
            type "!")");
    EXPECT_EQ(dynamic_cast<TextField&>(*driver().find("chat_field")).text(), "two!");
}

TEST_F(ChatTest, TheCooldownsPopupMayOutliveTheWindow) {
    openWindow();
    // Back closes the chat window under the popup, so the popup's button must work without the
    // field that caused it.
    play(R"(tap chat_field
            type "one\n"
            tap chat_field
            type "two\n"
            wait text "Not so fast"
            back
            wait no node chat_window
            tap button_ok)");
    EXPECT_FALSE(game().popups.isOpen());
}

TEST_F(ChatTest, AGuestIsTurnedAway) {
    login();
    game().session.isGuest = true;
    play("tap icon_chat\nwait text \"Guests cannot chat\"");
    EXPECT_FALSE(driver().showsNode("chat_window"));
}

TEST_F(ChatTest, TheTickerKeepsClearOfTheHomePagesIconsAndOfPopups) {
    login();
    driver().wait(1000);
    EXPECT_FALSE(driver().showsNode("chat_ticker"));

    receive(R"({"type":"noti","msg":"news"})");
    // Coordinates grow downwards, so the ticker lies below the icons. Its place within topBarLayer
    // is what keeps it apart from popups.
    EXPECT_GT(driver().find("chat_ticker")->contentBounds().top,
              driver().find("honorBg")->contentBounds().bottom);
    EXPECT_EQ(driver().find("chat_ticker")->parent()->parent()->name, "topBarLayer");

    receive(fmt::format(R"({{"type":"noti","msg":"{:W>200}"}})", ""));
    EXPECT_THAT(driver().textOf("chat_ticker"), EndsWith("W..."));
    EXPECT_LT(driver().find("chat_ticker")->contentBounds().right, 820);
}

TEST_F(ChatTest, ANewTickerTextStaysItsFullSevenSeconds) {
    login();
    receive(R"({"type":"noti","msg":"first"})");
    driver().wait(3000);
    receive(R"({"type":"arena","attName":"Al","win":0,"etc":3})");
    EXPECT_TRUE(driver().showsNode("siege_banner"));
    // By now 9.9 seconds have passed since the first text but only 6.9 since the second. A timer
    // left over from the first would have cleared the ticker at 7. Another 200 ms pass the second
    // text's own limit, and the banner goes with it.
    driver().wait(6900);
    EXPECT_THAT(driver().textOf("chat_ticker"), EndsWith("castle!"));
    driver().wait(200);
    EXPECT_FALSE(driver().showsNode("chat_ticker") || driver().showsNode("siege_banner"));
}

}  // namespace
}  // namespace brimhold::social
