/*
 * Builds a popup with one name field and sends the name to the server. Submitting the field and
 * pressing OK both run send, and an accepted name shows the server's message before the popup
 * closes, while the pass button closes it directly. Both ways run the action given to the
 * constructor, so the caller has one place to continue from.
 */
#include "login/intro/recommender_popup.h"

#include "common/widgets/name_field.h"
#include "login/api.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/toolkit/text_row.h"
#include "texts/intro_register.h"

namespace brimhold::login {
namespace {

namespace words = text::intro_register;

constexpr Size kWindowSize{580, 380};
constexpr Point kTitle{0, -140};
constexpr Point kQuestion{0, -84};
constexpr Point kRequest{0, -54};
constexpr float kRewardRow = -20;
constexpr Point kLabel{-170, 42};
constexpr Point kFrame{60, 42};
constexpr Size kFieldSize{270, 40};
constexpr Point kOkButton{-90, 124};
constexpr Point kPassButton{90, 124};
constexpr float kLineWidth = 510;

}  // namespace

RecommenderPopup::RecommenderPopup(Game& game, Action onFinish)
    : Modal(game, {.frame = "images/layer/win_popup.png",
                   .size = kWindowSize,
                   .onClose = std::move(onFinish),
                   .name = "recommender_popup"}) {
    addTexts();
    window().image("images/icon/text_event_02.png", kLabel);
    window().image("images/layer/box_event_name.png", kFrame);
    field_ = addNameField(window(), {.position = kFrame,
                                     .size = kFieldSize,
                                     .onSubmit = [this] { send(); },
                                     .name = "recommender"});
    field_->focus();
    window().labelledButton({.text = words::kOk, .size = 20}, kOkButton, [this] { send(); },
                            {.name = "recommend"});
    window().labelledButton({.text = words::kPass, .size = 20}, kPassButton, closer(),
                            {.name = "pass"});
}

void RecommenderPopup::addTexts() {
    window().image("images/menu/title_event_recommend.png", kTitle);
    const float questionSize = game_.texts.language() == Language::Japanese ? 18 : 21;
    window().text(words::kWhoRecommended, kQuestion,
                  {.size = questionSize, .maxWidth = kLineWidth});
    window().text(words::kEnterRecommender, kRequest,
                  {.size = 18, .fill = palette::kCream, .maxWidth = kLineWidth});
    const Canvas reward = makeMultiTextGroup(
        window(), {{.text = words::kRewardBefore, .size = 18},
                   {.imgName = "images/icon/item_6_ruby.png"},
                   {.text = words::kRewardAfter, .size = 18, .fill = palette::kGold}});
    // The row's width depends on its texts, so it is built first and then moved by the distance
    // from its own centre to the target. With a centre at (120, 10) it moves by (-120, -30) and
    // ends centred on (0, -20).
    reward->moveBy(Point{0, kRewardRow} - reward->bounds().center());
}

void RecommenderPopup::send() {
    // The field gives up the focus while the request runs; tryAgain returns it, so that the player
    // can correct the name and send again.
    field_->blur();
    const auto accepted = [this](const MessageReply& reply) {
        game_.popups.notice(scope(), reply.msg, closer());
    };
    const Action tryAgain = [this] { field_->focus(); };
    api::friendRecom(game_, scope(), field_->text(), {accepted, {.wayOn = tryAgain}});
}

}  // namespace brimhold::login
