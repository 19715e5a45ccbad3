/*
 * Takes a new player from choosing a name to the home page. The name passes from the field through
 * confirmName, which checks it and asks for confirmation, to makeHero, which registers it.
 * showResult then greets the player and opens the recommender popup, whose closing leads to
 * finish. Refusals on the way return to the field through giveFieldBack. The Windows simulator
 * begins at makeHero with a generated name.
 */
#include "login/intro/register_page.h"

#include <cmath>

#include "common/flows/player_load.h"
#include "common/text/text_check.h"
#include "common/widgets/name_field.h"
#include "core/random.h"
#include "engine/engine.h"
#include "login/intro/recommender_popup.h"
#include "login/title/login_page.h"
#include "shell/build.h"
#include "shell/language/texts.h"
#include "shell/routes/login.h"
#include "shell/shell.h"
#include "texts/intro_register.h"

namespace brimhold::login {
namespace {

namespace words = text::intro_register;

constexpr Point kNameBox{480, 150};
constexpr Point kNameField{480, 174};
constexpr Size kNameFieldSize{300, 44};
constexpr Point kOkButton{480, 262};
constexpr Point kHint{480, 560};
constexpr float kHintWidth = 400;
constexpr Size kHintMargin{48, 28};
constexpr float kHintStartDepth = 80;  // below the screen

constexpr float kGlowScale = 6.21875F;
constexpr float kGlowStep = 0.3F;
// A full swell takes 2 * pi * 200, about 1257 milliseconds.
constexpr double kGlowPace = 200;  // milliseconds for one radian

constexpr FaultMessages kMessages{.empty = words::kEmpty,
                                  .notAllowed = words::kNotAllowed,
                                  .loneJamo = words::kLoneJamo,
                                  .tooLong = words::kTooLong,
                                  .bannedWord = words::kBannedWord};

}  // namespace

void RegisterPage::create() {
    addBackground();
    filter_ = loadNameFilter(game_);
    if (isWindowsSimulator()) {
        // The server time makes a name that nobody has to type. It goes straight to registration,
        // without the checks of confirmName.
        makeHero("W:" + std::to_string(game_.serverClock.t()));
    } else {
        heroNameInputPopup();
    }
}

void RegisterPage::enter() {
    // On the simulator there is no field yet when the page is entered.
    if (field_) {
        field_->focus();
    }
}

void RegisterPage::exit() {
    field_.remove();
}

bool RegisterPage::isWindowsSimulator() const {
    return game_.build.emulCheck && game_.device.platformName() == "Win";
}

void RegisterPage::addBackground() {
    const auto scene = canvas().background("images/intro/S10_register.jpg");
    scene->alpha = 0;
    scope().tween(scene, {.alpha = 0.7F, .time = 3000});

    const Point center = game_.screen.center();
    canvas().image("images/intro/S9_eye.png", center)->blend = Blend::Add;
    const auto glow = canvas().image("images/intro/S9_eye_glow.png", center, {.scale = kGlowScale});
    glow->blend = Blend::Add;
    // The callback owns a fork of the random source and changes it with each draw, which is why it
    // is mutable.
    scope().eachFrame([this, glow, flicker = game_.random.fork()]() mutable {
        const double swell = std::sin(scope().clock().now() / kGlowPace);
        // The sine runs from -1 to 1, so without the flicker the alpha would swing between 0 and
        // 0.6; the flicker is added on top of that.
        glow->alpha = kGlowStep * static_cast<float>(1 + swell + flicker.unit());
    });
}

void RegisterPage::heroNameInputPopup() {
    panel_ = canvas().group({}, "name_panel");
    panel_.dim(0.1F);
    const auto box =
        panel_.image("images/layer/win_hero_name.png", kNameBox, {.scale = 1.1F, .alpha = 0.6F});
    scope().tween(box, {.scale = 1, .alpha = 1, .time = 500});
    field_ = addNameField(panel_, {.position = kNameField,
                                   .size = kNameFieldSize,
                                   .rules = nameRules(),
                                   .onSubmit = [this] { confirmName(); },
                                   .name = "nickname"});
    panel_.imageButton("images/button/button_ok.png", kOkButton, [this] { confirmName(); },
                       {.name = "register"});
    addHint();
}

void RegisterPage::addHint() {
    // The hint starts 80 below the lower edge of the screen and, after a delay of 2 seconds, rises
    // to kHint.y while it grows from half size.
    const Canvas hint = panel_.group({kHint.x, game_.screen.sh + kHintStartDepth}, "hint");
    const auto label =
        hint.text(words::kHint, {},
                  {.size = 19, .fill = palette::kCream, .width = kHintWidth, .fixedAlign = true});
    // The backing takes its height from the finished label, so it is made second and then has to
    // be put behind it.
    hint.rect({}, {kHintWidth + kHintMargin.width, label->height() + kHintMargin.height},
              palette::kInk, {.alpha = 0.85F, .cornerRadius = 14, .strokeWidth = 1.5F})
        ->toBack();
    hint->setScale(0.5);
    scope().tween(hint,
                  {.y = kHint.y, .scale = 1, .time = 4000, .delay = 2000, .ease = Ease::OutBack});
}

// Empty names and names with a space are refused at once. The remaining rules are checked only
// after the player has confirmed, and a fault then leads back to the field by way of refuse.
void RegisterPage::confirmName() {
    const std::string name = field_->text();
    if (name.empty()) {
        refuse(words::kEnterName);
        return;
    }
    if (name.find(' ') != name.npos) {
        refuse(words::kHasSpace);
        return;
    }
    // The name is captured by value, so the one that is checked and registered is the one the
    // question showed, whatever the field holds by then.
    const Action confirmed = [this, name] {
        if (const auto fault = validateText(name, nameRules(), filter_)) {
            refuse(kMessages.of(*fault));
        } else {
            makeHero(name);
        }
    };
    game_.popups.confirm(scope(), game_.texts(words::kConfirmName, "[ " + name + " ]"), confirmed,
                         [this] { giveFieldBack(); });
}

TextRules RegisterPage::nameRules() const {
    return nicknameRules(game_.build.isPlatformMarket());
}

void RegisterPage::refuse(const Words& message) {
    game_.popups.notice(scope(), message, [this] { giveFieldBack(); });
}

void RegisterPage::giveFieldBack() {
    // The Windows simulator has skipped the panel, and needs it only after a failure.
    if (!panel_) {
        heroNameInputPopup();
    }
    field_->focus();
}

// wayOn returns to the field directly, while onFail shows a message first; both end in
// giveFieldBack, which also builds the panel if there is none.
void RegisterPage::makeHero(const std::string& name) {
    api::settingPersonal(game_, scope(), name, isWindowsSimulator(),
                         {[this, name] { showResult(name); },
                          {.wayOn = [this] { giveFieldBack(); },
                           .onFail = [this] { refuse(words::kRegisterFailed); }}});
}

void RegisterPage::showResult(const std::string& name) {
    panel_.remove();
    const bool guest = game_.session.isGuest;
    const std::vector lines{"[" + game_.texts(words::kWelcome, name),
                            game_.texts(guest ? words::kGuestResult1 : words::kMemberResult1),
                            game_.texts(guest ? words::kGuestResult2 : words::kMemberResult2)};
    // The recommender popup waits until the greeting has been read, and finish waits until that
    // popup closes, whether a name was accepted or the player passed.
    game_.popups.notice(scope(), lines,
                        [this] { view()->add<RecommenderPopup>(game_, [this] { finish(); }); });
}

void RegisterPage::finish() {
    // The account exists by now, so after a failed load the player can log in like any other.
    dataInit(
        game_, scope(), [this] { enterHome(game_, scope(), 100); },
        [this] { game_.lifecycle.leaveFor(route::LoginZell{}); });
}

}  // namespace brimhold::login
