/*
 * Builds one row of the mail list: frame, picture, subject, time, a short label and the receive
 * button. addMailTile draws onto the canvas it is given and keeps no state of its own, so the tile
 * depends on nothing but the Mail. The button is a plain picture without an action; a caller gives
 * it one through the returned handle.
 */
#include "shop/gifts/mail_tile.h"

#include <ctime>

#include "texts/gift_box.h"

namespace brimhold::shop {
namespace {

constexpr Point kPicture{-152, 0};
constexpr Size kRaidArtSize{92, 92};
constexpr Point kStamp{-152, 26};
constexpr Point kSubject{-94, -14};
constexpr float kSubjectWidth = 192;
constexpr float kSubjectHeight = 64;
constexpr Point kTime{-94, 36};
constexpr Point kButton{154, -8};
constexpr Point kLabel{154, 34};
constexpr float kLabelWidth = 92;

std::string_view pictureOf(MailSubject subject) {
    switch (subject) {
        case MailSubject::Exploration:
            return "images/icon/image_reward_inquiry.png";
        case MailSubject::FirstRank:
            return "images/icon/image_reward_ranking_1.png";
        case MailSubject::SecondRank:
            return "images/icon/image_reward_ranking_2.png";
        case MailSubject::ThirdRank:
            return "images/icon/image_reward_ranking_3.png";
        case MailSubject::Ap:
            return "images/icon/image_reward_ap.png";
        default:
            return "images/icon/image_reward_system.png";
    }
}

void addPicture(const Canvas& tile, const Mail& mail) {
    // Raid art comes from the server, so a raid mail without a path falls through to pictureOf,
    // where the default case gives it the system picture.
    if (mail.subject_type != MailSubject::Raid || mail.subject_img.empty()) {
        tile.image(pictureOf(mail.subject_type), kPicture);
        return;
    }
    tile.serverImage(mail.subject_img, kPicture, {.size = kRaidArtSize})->xScale = -1;
    // Added after the art, and 26 lower, so that the stamp lies on top of it.
    tile.image("images/icon/text_repulse.png", kStamp, {.scale = 0.5F});
}

// Empty for a moment that no calendar holds.
std::string localTimeText(ServerSeconds moment) {
    const std::time_t time = moment;
    std::tm date{};
    if (localtime_r(&time, &date) == nullptr) {
        return {};
    }
    // The pattern fills 19 characters for a four-digit year, and 32 leaves room for longer ones.
    // strftime returns the length without the closing null, which is just what the string needs.
    std::array<char, 32> text{};
    return {text.data(), std::strftime(text.data(), text.size(), "%Y-%m-%d %H:%M:%S", &date)};
}

}  // namespace

Handle<Image> addMailTile(const Canvas& tile, const Mail& mail) {
    tile.image("images/layer/box_gift.png");
    addPicture(tile, mail);
    const auto subject = tile.text(
        mail.subject_txt, kSubject,
        {.size = 19, .align = Align::Left, .fill = palette::kCream, .width = kSubjectWidth});
    // Keeps a long subject, wrapped at 192, from growing into the time below it.
    limitHeight(*subject, kSubjectHeight);
    tile.text(localTimeText(mail.dt_reg), kTime,
              {.size = 16, .align = Align::Left, .fill = palette::kMuted});
    tile.text(text::gift_box::kLetter, kLabel,
              {.size = 15, .fill = palette::kMuted, .maxWidth = kLabelWidth});
    return tile.image("images/button/button_recieve.png", kButton, {.name = "receive"});
}

}  // namespace brimhold::shop
