/*
 * Runs a battle page from the stored start record to the way home. create reads the record and
 * starts the download, whose action builds the field; enter starts a loop over the frames, and
 * step does nothing until the field exists. Without monsters neither download nor loop starts, and
 * a notice leads home instead. Frame times pass through speed_, which the speed and pause switches
 * set, before they reach the field.
 */
#include "proto/scenes/field_page.h"

#include "common/widgets/press.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/home.h"
#include "shell/toolkit/fit.h"
#include "texts/battle.h"

namespace brimhold::proto {
namespace {

constexpr Point kTimeLabel{kContentCenter.x, 30};
constexpr float kTimeLabelSize = 30;
constexpr Size kExitSize{70, 70};     // Its middle is the screen's corner.
constexpr Point kExitSign{17, 17};    // The middle of what shows of it.
constexpr float kSwitchInset = 0.6F;  // Of a switch's width.
constexpr Millis kExitDelay = 1300;
constexpr Millis kFade = 200;

struct SwitchLook {
    std::string_view name;
    std::string_view on;
    std::string_view off;
};

constexpr SwitchLook kAutoSwitch{"auto", "images/button/battle_b_auto_on.png",
                                 "images/button/battle_b_auto_off.png"};
constexpr SwitchLook kSpeedSwitch{"x10", "images/button/button_skip.png",
                                  "images/button/button_x10_02.png"};
constexpr SwitchLook kPauseSwitch{"pause", "images/button/battle_b_pause.png",
                                  "images/button/battle_b_play.png"};

// The switches stand below one another at the left edge, from place 0 at half height. Each starts
// off, and says so.
void addToggleButton(const Canvas& layer, int place, const SwitchLook& look,
                     const std::function<void(bool)>& action) {
    const Canvas toggle = layer.group({}, std::string(look.name));
    // The action also runs at the first set(false), so whatever it touches must exist before the
    // switch is added.
    const auto set = [on = toggle.image(look.on), off = toggle.image(look.off), action](bool isOn) {
        on->visible = isOn;
        off->visible = !isOn;
        action(isOn);
    };
    const Screen& screen = layer.game().screen;
    // A toggle 50 wide is placed 30 inside the left edge, and place 1 lies one toggle height below
    // place 0.
    toggle->setPosition(
        {screen.sx + kSwitchInset * toggle->width(), screen.scy + place * toggle->height()});
    set(false);
    // The visibility of child 0, the image for on, is the only state that the switch keeps.
    onRelease(*toggle, [set, on = Handle<Node>(toggle->child(0))] { set(!on->visible); });
}

}  // namespace

void FieldPage::create() {
    const StartRecord record = readStartRecord(game_.data);
    hasMonsters_ = !record.monsters.empty();
    if (hasMonsters_) {
        // The action holds its own copy of the record, since the local one may be gone when the
        // download ends.
        downLoadImage(game_, scope(),
                      {.images = record.images,
                       .action = [this, record] { build(record); },
                       .bgImg = backgrounds(record).loading,
                       .gameLoad = true});
    }
}

void FieldPage::enter() {
    if (!hasMonsters_) {
        game_.popups.notice(scope(), text::battle::kBattleGone, [this] { goHome(); });
        return;
    }
    loop_ = scope().eachFrame([this] { step(); });
}

void FieldPage::build(const StartRecord& record) {
    canvas().serverImage(backgrounds(record).battle, game_.screen.center(),
                         {.size = bgWH(game_.screen)});
    const Canvas rows = canvas().group({}, "field");
    timeLabel_ = canvas().text(
        "TIME : 0", kTimeLabel,
        {.size = kTimeLabelSize, .bold = true, .outline = 2, .systemFont = true, .name = "time"});
    addExit(canvas());
    const Canvas skillBars = canvas().group();
    const Canvas switches = canvas().group();
    const Canvas hud = canvas().group();

    field_ = std::make_unique<Field>(game_, FieldLayers{rows, skillBars, canvas().group()});
    setUpSides(*field_, record, hud);
    // Has to come after the field and its sides: adding the auto switch calls setAuto(false) on
    // field_ at once, and that reaches only heroes already added.
    addSwitches(switches);
}

void FieldPage::addExit(const Canvas& layer) {
    const Canvas corner = layer.group({game_.screen.sx, game_.screen.sy}, "leave");
    // With its middle on the screen's corner, the square shows a quarter of itself, 35 by 35.
    corner.rect({}, kExitSize, palette::kPanel, {.strokeWidth = 2});
    corner.image("images/icon/sign_leave.png", kExitSign);
    onRelease(*corner, [this] { leave(); });
}

void FieldPage::addSwitches(const Canvas& layer) {
    addToggleButton(layer, 0, kAutoSwitch, [this](bool on) { field_->setAuto(on); });
    addToggleButton(layer, 1, kSpeedSwitch, [this](bool on) { speed_.fast = on; });
    addToggleButton(layer, 2, kPauseSwitch, [this](bool on) { speed_.paused = on; });
}

void FieldPage::step() {
    if (!field_) {
        return;
    }
    const Millis now = scope().clock().now();
    // The exchange hands over the time of the step before and stores the new one for the next.
    const Step step = speed_.stepAfter(now - std::exchange(lastFrameTime_, now));
    field_->step(step);
    // Until the clock has moved, the label keeps its first text.
    if (field_->turns().clock > 0) {
        timeLabel_->setText(timeLabel(field_->turns().clock));
    }
    afterStep(step, speed_);
}

void FieldPage::leave() {
    // A second tap finds the loop cancelled and does nothing. The battle stands still during the
    // delay before the page changes.
    if (loop_.active()) {
        loop_.cancel();
        scope().after(kExitDelay, [this] { goHome(); });
    }
}

void FieldPage::goHome() {
    game_.navigation.movePage(route::Base{}, fade(kFade));
}

}  // namespace brimhold::proto
