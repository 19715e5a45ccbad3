/*
 * Turns a chat message into the coloured pieces of a line in the chat window, or into a single
 * text for the ticker. linePieces() and tickerText() choose a helper by the message's type. News
 * of items and battles goes through itemNews() and battleNews(), which check the optional fields
 * and build the phrases, so window and ticker agree on the wording and differ in colours and
 * layout. A message that lacks what its type needs gives no pieces or no ticker text.
 */
#include "social/chat/chat_lines.h"

#include <fmt/core.h>

#include <array>
#include <ctime>

#include "core/text/text.h"
#include "shell/chat/notices.h"
#include "shell/language/texts.h"
#include "texts/lib_chat.h"

namespace brimhold::social {
namespace {

namespace words = text::lib_chat;
using Pieces = std::vector<RowPiece>;

constexpr int kBestQuality = 4;
// Compared with itemClass, which counts from 1, not with the index into kClassFills.
constexpr int kFirstNotableClass = 4;

constexpr float kSpeechWidth = 600;
constexpr float kLineWidth = 750;  // of a text that has the line to itself
constexpr float kChannelSize = 18;
constexpr float kArenaSize = 16;

constexpr Color kNameColor{0.9, 0.9, 0.9};
constexpr Color kOwnSpeech{1, 0.9, 0.6};
constexpr Color kBadNews{0.9, 0.4, 0.4};
constexpr Color kGoodNews{0.4, 0.9, 0.4};
constexpr Fill kCreatureFill{Color{1, 0.8, 0}, Color{0.4, 0.4, 0.4}};
constexpr Fill kAnnouncementFill{Color{1, 0.4, 0}, Color{1, 0, 0}};
constexpr Fill kChannelFill{Color{0.2, 0.47, 0.5}, Color{0.4, 1, 0.4}};
// Indexed by item class less one. Its size is also the limit that itemNews() checks classes
// against, so a further class needs a fill here and a name in kClassName.
constexpr std::array kClassFills{
    Fill{Color{1, 1, 1}, Color{0.8, 0.8, 0.8}},
    Fill{Color{0, 1, 0}, Color{0, 1, 0}},
    Fill{Color{0, 0.5, 1}, Color{0.2, 0.8, 1}},
    Fill{Color{0.5, 0, 0.42}, Color{0.78, 0.18, 0.7}},
    Fill{Color{0.47, 0.117, 0}, Color{0.75, 0.4, 0.18}},
};

constexpr Color kTickerSpeech{0.8, 0.8, 0.8};
constexpr Color kTickerPrize{1, 0.78, 0};
constexpr Color kTickerRaid{1, 0.2, 0};
constexpr Color kTickerAnnouncement{1, 0, 0};

// The phrases that the window and the ticker have in common.

struct ItemNews {
    // Ends in a space, and the grade starts with one, so the ticker can join the parts as they
    // are.
    std::string owner;
    std::string item;
    Fill fill;
    std::string grade;
    std::string outcome;  // Empty for a crafted item that is nothing special.
};

// Reads itemClass without checking it; itemNews() calls this after it has ruled out a missing
// class.
std::string craftOutcome(const Texts& texts, const ChatMessage& message) {
    if (message.quality == kBestQuality) {
        return texts(words::kCraftedBest);
    }
    return *message.itemClass >= kFirstNotableClass ? texts(words::kCrafted) : "";
}

std::optional<ItemNews> itemNews(const Texts& texts, const ChatMessage& message) {
    const bool enhanced = message.type == ChatType::Upgrade;
    // Class 3 gives index 2. A missing class or class 0 gives -1, which wraps to a huge unsigned
    // number, so the one size check below turns it away together with classes above 5.
    const auto rank = static_cast<std::size_t>(message.itemClass.value_or(0) - 1);
    // The enhancement level is required for an upgrade only; a crafted item is shown without a
    // grade.
    if (!message.itemName || !message.itemLv || rank >= kClassFills.size() ||
        (enhanced && !message.itemUpg)) {
        return std::nullopt;
    }
    return ItemNews{.owner = texts(words::kPlayersItem, message.p_username.value_or("")) + " ",
                    .item = fmt::format("{} {} Lv.{}", texts(words::kClassName[rank]),
                                        *message.itemName, *message.itemLv),
                    .fill = kClassFills[rank],
                    .grade = enhanced ? fmt::format(" +{}", *message.itemUpg) : "",
                    .outcome = enhanced ? texts(words::kEnhanced) : craftOutcome(texts, message)};
}

struct BattleNews {
    std::string text;
    // Picks the colour of the line in the window: bad news when set, good news otherwise.
    bool red = false;
};

std::optional<BattleNews> siegeNews(const Texts& texts, const std::string& attacker, int etc) {
    const auto news = [&](TextId outcome, bool red) {
        return BattleNews{fmt::format("[{}]{}{}", texts(words::kConquest),
                                      texts(words::kAttacker, attacker), texts(outcome)),
                          red};
    };
    // The result arrives as a plain number, so a value that matches none of the three gives no
    // news.
    switch (etc) {
        case static_cast<int>(SiegeResult::Failed):
            return news(words::kSiegeFailed, true);
        case static_cast<int>(SiegeResult::WallLowered):
            return news(words::kWallLowered, false);
        case static_cast<int>(SiegeResult::CastleTaken):
            return news(words::kCastleTaken, true);
        default:
            return std::nullopt;
    }
}

std::optional<BattleNews> battleNews(const Texts& texts, const ChatMessage& message) {
    // The win field must be present for a siege too, although only the arena text looks at its
    // value.
    if (!message.attName || !message.win) {
        return std::nullopt;
    }
    // The mere presence of etc makes this a siege; its value then tells the outcome.
    if (message.etc) {
        return siegeNews(texts, *message.attName, *message.etc);
    }
    // The message is told from the defender's side: a win of 1 is the challenger's, so it is the
    // reader's loss and shown in red.
    const bool beaten = message.win == 1;
    return BattleNews{
        fmt::format("[{}{}{}{}]", texts(words::kArena), *message.attName,
                    texts(words::kChallengedYou), texts(beaten ? words::kAndWon : words::kAndLost)),
        beaten};
}

// Empty without a channel. The window then says that the raid is a friend's, while the ticker adds
// nothing.
std::string raidOrigin(const Texts& texts, const ChatMessage& message) {
    return message.fromCh ? fmt::format(" [{}:{}]", texts(words::kChannel), *message.fromCh) : "";
}

// The lines of the window.

RowPiece namePiece(const std::string& name, const TouchListener& onTouch = {}) {
    return {.text = name, .bold = true, .fill = kNameColor, .systemFont = true, .touch = onTouch};
}

Pieces talkLine(const Texts& texts, const ChatMessage& message, const std::string& ownMark,
                const TouchListener& onName) {
    // The order of the checks matters: system messages and those without a sender leave first, so
    // the branches below can read p_username without a check.
    if (message.fromSystem) {
        return {{.text = message.msg, .bold = true, .width = kLineWidth}};
    }
    if (!message.p_username) {
        return {{.text = message.msg, .width = kLineWidth, .systemFont = true}};
    }
    if (message.announcesPet) {
        // The own mark is set off by a space here, unlike in ordinary speech, and no space is
        // added when there is no mark.
        return {namePiece(ownMark + (ownMark.empty() ? "" : " ") + *message.p_username, onName),
                {.text = texts(words::kPetClass, message.pet_class) + " " + message.pet_name,
                 .fill = kCreatureFill},
                {.text = fmt::format(" {}", trim(texts(words::kPetJoined)))}};
    }
    return {namePiece(ownMark + *message.p_username, onName),
            {.imgName = "images/icon/icon_chat_white.png"},
            {.text = trim(message.msg),
             .fill = ownMark.empty() ? message.color.value_or(kWhite) : kOwnSpeech,
             .width = kSpeechWidth,
             .systemFont = true}};
}

Pieces raidLine(const Texts& texts, const ChatMessage& message, const std::string& ownMark) {
    // Without a sender or a boss name there is nothing to tell, and the line has no pieces.
    if (!message.p_username || !message.bName) {
        return {};
    }
    const std::string origin =
        message.fromCh ? raidOrigin(texts, message) : fmt::format(" ({})", texts(words::kFriend));
    return {namePiece(ownMark + *message.p_username),
            {.text = " " + *message.bName, .bold = true, .fill = kCreatureFill},
            {.text = texts(words::kBossAppeared) + origin}};
}

Pieces channelLine(const ChatMessage& message) {
    // A message with a colour of its own is shown as it is; one without gets the time it was
    // received.
    if (message.color) {
        return {{.text = message.msg, .size = kChannelSize, .fill = *message.color}};
    }
    const std::time_t time = message.receivedAt;
    std::tm local{};
    // Converts to the device's time zone and writes into the local struct, not into a buffer
    // shared with other callers. Each part is padded to two digits, as in 07:05:09.
    localtime_r(&time, &local);
    return {{.text = fmt::format("{} ({:02}:{:02}:{:02})", message.msg, local.tm_hour, local.tm_min,
                                 local.tm_sec),
             .size = kChannelSize,
             .fill = kChannelFill}};
}

Pieces itemLine(const Texts& texts, const ChatMessage& message, const std::string& ownMark,
                const TouchListener& onName) {
    const auto news = itemNews(texts, message);
    // A crafted item with an empty outcome still gets its line here, though itemTicker() leaves it
    // out.
    if (!news || !message.p_username) {
        return {};
    }
    return {namePiece(ownMark + news->owner, onName),
            {.text = news->item, .bold = true, .fill = news->fill},
            {.text = news->grade, .bold = true},
            {.text = news->outcome}};
}

Pieces battleLine(const Texts& texts, const ChatMessage& message) {
    const auto news = battleNews(texts, message);
    if (!news) {
        return {};
    }
    return {{.text = news->text, .size = kArenaSize, .fill = news->red ? kBadNews : kGoodNews}};
}

Pieces unknownLine(const ChatMessage& message, const std::string& ownMark) {
    // Both a sender and a text are needed; otherwise the line is just three dots, so the message
    // still leaves a trace in the window.
    const bool complete = message.p_username && message.hasMsg;
    return {{.text = complete ? ownMark + *message.p_username + ": " + message.msg : "..."}};
}

// The texts of the ticker.

TickerText talkTicker(const ChatMessage& message) {
    // The message's own text follows the name here, whereas the window builds its phrase from the
    // pet's class and name.
    if (message.announcesPet) {
        return {message.p_username.value_or("") + " " + message.msg, kTickerPrize};
    }
    return {message.p_username ? *message.p_username + ": " + message.msg : message.msg,
            kTickerSpeech};
}

std::optional<TickerText> raidTicker(const Texts& texts, const ChatMessage& message) {
    if (!message.p_username || !message.bName) {
        return std::nullopt;
    }
    return TickerText{fmt::format("{}: {} {}{}", *message.p_username, *message.bName,
                                  texts(words::kBossAppeared), raidOrigin(texts, message)),
                      kTickerRaid};
}

std::optional<TickerText> itemTicker(const Texts& texts, const ChatMessage& message) {
    const auto news = itemNews(texts, message);
    // An ordinary crafted item has an empty outcome and is not worth a ticker text. Enhanced items
    // take theirs from kEnhanced.
    if (!news || news->outcome.empty()) {
        return std::nullopt;
    }
    return TickerText{news->owner + news->item + news->grade + news->outcome, kTickerPrize};
}

std::optional<TickerText> battleTicker(const Texts& texts, const ChatMessage& message) {
    const auto news = battleNews(texts, message);
    if (!news) {
        return std::nullopt;
    }
    // Siege news takes the good-news colour whatever its outcome, and is marked as a siege in the
    // last field instead. The red flag counts for arena news alone.
    const bool siege = message.etc.has_value();
    return TickerText{news->text, news->red && !siege ? kBadNews : kGoodNews, siege};
}

}  // namespace

Pieces linePieces(const Texts& texts, const ChatMessage& message, Id ownIdx,
                  const TouchListener& onName) {
    // Marks the reader's own messages with a star. talkLine() also uses the mark to tell whose
    // speech it is colouring, so it must stay empty for other senders.
    const std::string ownMark = message.p_idx == ownIdx ? "*" : "";
    switch (message.type) {
        case ChatType::Talk:
            return talkLine(texts, message, ownMark, onName);
        case ChatType::Raid:
            return raidLine(texts, message, ownMark);
        case ChatType::Announcement:
            return {{.text = message.msg,
                     .bold = true,
                     .fill = kAnnouncementFill,
                     .width = kLineWidth}};
        case ChatType::Channel:
            return channelLine(message);
        case ChatType::Upgrade:
        case ChatType::Craft:
            return itemLine(texts, message, ownMark, onName);
        case ChatType::Arena:
            return battleLine(texts, message);
        // Leaves the switch for the fallback below, as does a type code that matches none of the
        // cases.
        case ChatType::Other:
            break;
    }
    return unknownLine(message, ownMark);
}

std::optional<TickerText> tickerText(const Texts& texts, const ChatMessage& message) {
    switch (message.type) {
        case ChatType::Talk:
            return talkTicker(message);
        case ChatType::Raid:
            return raidTicker(texts, message);
        case ChatType::Announcement:
            return TickerText{message.msg, kTickerAnnouncement};
        case ChatType::Upgrade:
        case ChatType::Craft:
            return itemTicker(texts, message);
        case ChatType::Arena:
            return battleTicker(texts, message);
        // Channel messages and unknown types appear in the window but not in the ticker.
        case ChatType::Channel:
        case ChatType::Other:
            break;
    }
    return std::nullopt;
}

}  // namespace brimhold::social
