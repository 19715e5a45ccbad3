/*
 * Lets a new player look at three heroes, type a name and register it. create() lays out the
 * cards, the start button and the name field. A tap on start cleans the name and either complains
 * that there is none or asks for confirmation. Once confirmed, registerName() sends the name,
 * loads the player's data from the reply's handler and then moves to the home page.
 */
#include "legacy/screens/hero_pick_page.h"

#include <fmt/core.h>

#include "common/flows/player_load.h"
#include "common/widgets/name_field.h"
#include "core/text/text.h"
#include "legacy/screens/api.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/modal.h"
#include "shell/routes/home.h"
#include "texts/choose_character.h"

namespace brimhold::legacy {
namespace {

namespace words = text::choose_character;

constexpr int kCards = 3;
constexpr Point kFirstCard{180, 280};
constexpr float kCardPitch = 300;
constexpr Box kNameField = Box::at({300, 550}, {300, 65});
constexpr Point kStartButton{710, 582};
constexpr Color kUnpicked = Color::hex(0x323232);
constexpr Millis kHomeFade = 100;

constexpr Size kAlertSize{560, 230};
constexpr float kAlertTextWidth = 480;
constexpr float kAlertButtonRow = 70;
constexpr float kAlertButtonPitch = 180;

// An answer without an action just closes the alert.
struct Answer {
    std::string label;
    Action action;
};

// The platform's own message box has the same title on every device.
void showAlert(Game& game, const std::string& message, const std::vector<Answer>& answers) {
    const auto alert = openModal(game, {.frame = "images/layer/win_popup.png",
                                        .size = kAlertSize,
                                        .title = "message",
                                        .name = "alert"});
    alert->window().text(message, {}, {.size = 20, .width = kAlertTextWidth, .fixedAlign = true});
    // Centres the row of buttons: one stands at x 0, two at -90 and 90.
    Point at{-kAlertButtonPitch * (answers.size() - 1) / 2, kAlertButtonRow};
    for (const Answer& answer : answers) {
        alert->window().labelledButton({.text = answer.label}, at, [alert, act = answer.action] {
            // Closed before the action runs, so whatever the action opens or leaves does not meet
            // this alert. The action is copied into the button, as `answers` may be gone by then.
            alert->close();
            if (act) {
                act();
            }
        });
        at.x += kAlertButtonPitch;
    }
}

}  // namespace

void HeroPickPage::create() {
    const Canvas screen = canvas().group();
    const auto background = frames_.add(screen, "bg", game_.screen.center());
    // The larger of the two ratios covers the screen in both directions: with 1.25 across and 1
    // down, the picture grows by 1.25 and overhangs above and below.
    background->setScale(
        std::max(game_.screen.smw / background->width(), game_.screen.smh / background->height()));
    for (int slot = 0; slot < kCards; ++slot) {
        addCard(screen, slot);
    }
    // Added before the name field exists, which is fine because start() reads the field only at
    // the tap.
    screen.button(frames_.add(screen, "start", kStartButton), [this] { start(); });
    screen.rect(kNameField.center(), kNameField.size(), palette::kInk,
                {.cornerRadius = 10, .strokeWidth = 2});
    nameField_ = addNameField(screen, {.position = kNameField.center(),
                                       .size = kNameField.size(),
                                       .placeholder = words::kNameHint});
}

void HeroPickPage::addCard(const Canvas& screen, int slot) {
    // The cards stand at x 180, 480 and 780, named card_1 to card_3.
    const Canvas card =
        screen.group(kFirstCard + Point{kCardPitch * slot, 0}, fmt::format("card_{}", slot + 1));
    frames_.add(card, "herobg", {});
    // pick() uses the slot as index into `heroes_`, so the cards must be added in slot order, each
    // adding one picture.
    heroes_.push_back(frames_.add(card, "hero", {}, {.tint = kUnpicked}));
    screen.button(card, [this, slot] { pick(slot); }, {.bounce = false});
}

// The pick is only shown: the server is not told of it.
void HeroPickPage::pick(int slot) {
    for (int other = 0; other < kCards; ++other) {
        // Every card is tinted anew, so the earlier pick goes dark without being remembered.
        heroes_[other]->tint = other == slot ? kWhite : kUnpicked;
    }
}

void HeroPickPage::start() {
    const Texts& texts = game_.texts;
    // Takes out white space inside the name as well as around it: " red fox " becomes "redfox",
    // and a name of blanks alone counts as none.
    const std::string nickname = join(split(nameField_->text(), " \t\n\v\f\r"), "");
    if (nickname.empty()) {
        showAlert(game_, texts(words::kNoName), {{"ok"}});
        return;
    }
    // The cleaned name is shown and copied into the answer, so what is registered is what the
    // player confirmed, even if the field changes meanwhile.
    showAlert(game_, texts(words::kBeforeName) + nickname + texts(words::kAfterName),
              {{texts(words::kRegister), [this, nickname] { registerName(nickname); }},
               {texts(words::kCancel)}});
}

void HeroPickPage::registerName(const std::string& nickname) {
    // Handed to the load as its continuation for success, so the home page opens only with the
    // data in place.
    const auto goHome = [this] { game_.navigation.movePage(route::Base{}, fade(kHomeFade)); };
    // After a failed load the start button is still there to try again.
    api::settingPersonal(game_, scope(), nickname, [this, goHome](const NewPlayer&) {
        dataInit(game_, scope(), goHome, [] {});
    });
}

}  // namespace brimhold::legacy
