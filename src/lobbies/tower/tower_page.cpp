/*
 * Runs the tower lobby from a server reply: create() asks for it, build() turns it into tower_ and
 * the frame, and moveTo() sets the floor and redraws. From then on panel_ holds either the floors
 * or the checkpoints, and the frame is hidden during the latter. A reset goes from the checkpoint
 * list through a question and a price check to the server, and its reply ends in moveTo() again.
 */
#include "lobbies/tower/tower_page.h"

#include "common/flows/offer_shop.h"
#include "common/widgets/corner_buttons.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "lobbies/api.h"
#include "lobbies/lobby_parts.h"
#include "lobbies/tower/tower_panels.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "shell/time/server_clock.h"
#include "shell/tutorial/tutorial.h"
#include "texts/hero_tower.h"

namespace brimhold::lobbies {
namespace {

constexpr Point kResetPriceOffset{26, -28};
// Far above any real tower; it keeps a wild reply from building checkpoints without end.
constexpr int kMostFloors = 2000;

}  // namespace

void TowerPage::create() {
    canvas().serverBackground("BG_hero_tower.jpg");
    const auto turnBack = [this] {
        game_.tutorial.setAside(TutorialArea::HeroTower);
        goHome(game_);
    };
    api::myTop(game_, scope(),
               {[this](const TowerReply& reply) { build(reply); }, {.wayOn = turnBack}});
}

void TowerPage::enter() {
    game_.tutorial.check(TutorialArea::HeroTower);
}

// News that comes before build() has run is dropped: there is no frame yet, and with finalFloor
// still 0 moveTo() would hold any floor down to 1.
void TowerPage::hear(const route::TowerNews& news) {
    if (frame_) {
        moveTo(news.nextFloor, std::nullopt);
    }
}

void TowerPage::build(const TowerReply& reply) {
    // reply.reset is the time left, so adding the clock's present time gives a fixed moment to
    // compare with. resetPrice has to be set before addFrame(), which writes it on the button
    // once.
    tower_ = {.highestCleared = std::clamp(reply.clear, 0, kMostFloors),
              .finalFloor = std::clamp(reply.fanal_stage, 0, kMostFloors),
              .freeResetAt = game_.serverClock.t() + reply.reset,
              .resetPrice = reply.init_ruby};
    addFrame();
    moveTo(reply.stage, reply.use_ap);
    // Comes after addFrame(), which makes both faces. Checking each frame turns the button free
    // when the wait ends, without another request.
    scope().eachFrame([this] { showResetFace(); });
}

void TowerPage::addFrame() {
    frame_ = canvas().group();
    addCornerButtons(frame_, HelpTopic::HeroTower, kPageFade);

    const Action openCheckpoints = [this] { showCheckpoints(); };
    std::vector<MenuEntry> entries = lobbyMenu(game_);
    // The reset entry goes in first, so that menu.icons.front() is its icon.
    entries.insert(entries.begin(), {"images/icon/herotower_i_button_reset.png", openCheckpoints});
    const MenuRow menu = addMenuRow(frame_, entries);
    freeFace_ = menu.icons.front();
    freeFace_->name = "free_reset";

    // Takes the same place in the row as the free face; showResetFace() leaves one of the two
    // visible.
    const Canvas rubyFace = menu.group.group(freeFace_->position());
    rubyFace.image("images/icon/herotower_i_button_reset_ruby.png");
    rubyFace.text(tower_.resetPrice, kResetPriceOffset,
                  {.size = 26, .bold = true, .fill = {kWhite, palette::kOrange}, .outline = 2.5F});
    rubyFace.button(rubyFace, openCheckpoints, {.name = "ruby_reset"});
    rubyFace_ = rubyFace;
    showResetFace();
}

void TowerPage::moveTo(int floor, std::optional<int> use_ap) {
    // One past the last floor is allowed and marks the end: with 100 floors, 101 means all
    // cleared. The floor is set before its AP, because without a given use_ap the cost is looked
    // up for the clamped floor.
    tower_.floor = std::clamp(floor, 1, tower_.finalFloor + 1);
    tower_.floorAp = use_ap.value_or(game_.data.specs.floorAp(tower_.floor));
    showFloors();
}

bool TowerPage::resetCostsRubies() const {
    return tower_.freeResetAt > game_.serverClock.t();
}

void TowerPage::showResetFace() {
    rubyFace_->visible = resetCostsRubies();
    freeFace_->visible = !rubyFace_->visible;
}

void TowerPage::showFloors() {
    panel_.remove();
    frame_->visible = true;
    panel_ = addFloorView(canvas(), scope(), tower_, [this] {
        const route::TowerEntry entry{.towerFloor = tower_.floor,
                                      .towerAp = tower_.floorAp,
                                      .towerFinal = tower_.finalFloor,
                                      .tower_clear = tower_.highestCleared};
        game_.navigation.openOverlay(route::BattlePositionCommon{entry}, fade(kPageFade));
    });
}

void TowerPage::showCheckpoints() {
    panel_.remove();
    frame_->visible = false;
    const Action cancel = [this] { showFloors(); };
    panel_ = addCheckpointList(
        canvas(), tower_, [this](int floor) { askToReset(floor); }, cancel);
    // The back key gets the same action as the cancel button, so both bring back the floors and
    // the frame.
    game_.backKey.reserve(panel_, cancel);
}

void TowerPage::askToReset(int floor) {
    using namespace text::hero_tower;
    // A free reset goes the same way with a price of 0. The price is captured for the answer, so
    // the amount checked is the one asked about.
    const Price price{Currency::Ruby, resetCostsRubies() ? tower_.resetPrice : 0};
    std::vector<std::string> question{game_.texts(kResetTo, floor)};
    if (resetCostsRubies()) {
        question.insert(question.begin(), game_.texts(kUseRubies, price.amount));
    }
    game_.popups.confirm(scope(), question, [this, floor, price] {
        if (affordOrOfferShop(game_, scope(), price, std::array{kNoRubies, kGoToShop}, kPageFade)) {
            reset(floor);
        }
    });
}

void TowerPage::reset(int floor) {
    // highestCleared stays as it is, so floors won earlier keep their numbers after a reset.
    // moveTo() also replaces the checkpoint list with the floors.
    api::topReset(game_, scope(), floor, [this, floor](const TowerResetReply& reply) {
        tower_.freeResetAt = game_.serverClock.t() + reply.reset;
        moveTo(floor, reply.use_ap);
    });
}

}  // namespace brimhold::lobbies
