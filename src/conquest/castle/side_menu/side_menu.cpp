/*
 * Builds the sliding panel for one castle and passes that castle's data on to its parts. setData
 * keeps the castle's id and hands the record to the hero list, the name plate and the formation
 * controls, while the record itself stays in the war state and is looked up by id when needed. The
 * flag open_ holds the wanted state and the slide follows it, so visible can stay true for a while
 * after closing. The truce is read from the map's tile in each frame while the panel is open.
 */
#include "conquest/castle/side_menu/side_menu.h"

#include "conquest/castle/castle_rules.h"
#include "conquest/castle/side_menu/castle_list.h"
#include "conquest/castle/side_menu/hero_list.h"
#include "conquest/castle/side_menu/name_plate.h"
#include "conquest/castle/side_menu/position_info.h"
#include "conquest/castle/widgets/cycle_button.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_styles.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

// Measured from the panel's middle: on a screen 960 wide the open panel is centred at 760.
constexpr float kHalfWidth = 200;
constexpr float kBelowScreenCenter = 90;
constexpr float kClosedX = 1.5F * kContentSize.width;
constexpr Millis kSlideTime = 300;

// From the middle of the panel.
constexpr Point kListButton{-168, -189};
constexpr Point kNamePlate{-1, -189};
constexpr Point kCloseButton{168, -189};
constexpr float kCloseScale = 0.8F;
constexpr Point kCastleList{-352, -52};

constexpr Point kUpperHeading{-182, -148};
constexpr Point kTruceBox{104, -148};
constexpr Point kDove{-64, 0};
constexpr Size kDoveSize{28, 28};
constexpr Point kTruceLabel{-14, 0};
constexpr Point kTruceTime{48, 0};
constexpr float kTruceTextWidth = 60;

constexpr Point kHeroesLabel{CastleHeroList::kFirstColumn, -110};
constexpr Point kPetsLabel{CastleHeroList::kPetColumn, -110};
constexpr Box kFormationButton = Box::around({-2, -112}, {170, 34});
constexpr Point kBonuses{CastleHeroList::kFirstColumn, 2};
constexpr Point kNotice{0, 40};
constexpr float kNoticeWidth = 370;

constexpr Point kLowerHeading{-182, 73};
constexpr float kHeadingWidth = 130;
constexpr Box kKindButton = Box::around({12, 73}, {106, 34});
constexpr Box kFilterButton = Box::around({128, 73}, {116, 34});

// Only the first three formations are offered.
std::vector<std::string> formationNames(const Texts& texts, std::size_t owned) {
    // The place of a name in this list, counted from 1, is the number that chooseFormation gets.
    const std::string& stem = texts(words::kFormation);
    std::vector names{texts(words::kBasic) + stem, stem + " I", stem + " II"};
    // At least one name stays, because the cycle button shows the first one at once: 0 owned gives
    // 1 name, 2 give 2, and 5 give 3.
    names.resize(std::clamp<std::size_t>(owned, 1, names.size()));
    return names;
}

}  // namespace

// The order matters at the end: chooseFormation needs both the hero list and the bonuses, and
// refreshHerolist needs the hero list. The name plate's callback uses the castle list, which is
// added after it, but it runs only after a rename. The formations are a copy taken here.
SideMenu::SideMenu(Game& game, MapView& map)
    : Widget(game, {kClosedX, game.screen.scy + kBelowScreenCenter}),
      map_(map),
      formations_(game.data.formations.getPositionOption()) {
    name = "side_menu";
    visible = false;
    canvas().image("images/castle/panel_side.png", {}, {.swallow = true});
    canvas()
        .imageButton("images/icon/button_close.png", kCloseButton, [this] { dismiss(); },
                     {.sound = Click::Out, .name = "close"})
        ->setScale(kCloseScale);
    addLabels();
    addTruceBox();
    addFormationControls();
    addListControls();
    heroList_ = add<CastleHeroList>(game_, map_, *this);
    namePlate_ = add<NamePlate>(game_, kNamePlate, map_.war(), [this] { refreshCastleList(); });
    addCastleList();

    // Matches the phase 1 with which the formation button starts.
    chooseFormation(1);
    refreshHerolist();
    scope().eachFrame([this] { showTruce(); });
}

void SideMenu::addLabels() {
    const TextOptions heading{.size = text_size::kLabel,
                              .bold = true,
                              .align = Align::Left,
                              .fill = palette::kGoldGradient,
                              .maxWidth = kHeadingWidth};
    newShadowText(canvas(), words::kDefenders, kUpperHeading, heading);
    newShadowText(canvas(), words::kRoster, kLowerHeading, heading);
    const TextOptions label{
        .size = text_size::kNote, .fill = palette::kCream, .maxWidth = HeroButton::kSize};
    newShadowText(canvas(), words::kHeroes, kHeroesLabel, label);
    newShadowText(canvas(), words::kPets, kPetsLabel, label);
}

void SideMenu::addTruceBox() {
    truceBox_ = canvas().group(kTruceBox, "truce");
    truceBox_.image("images/castle/box_truce.png");
    truceBox_.image("images/button/icon_dove.png", kDove, {.size = kDoveSize});
    TextOptions style{
        .size = text_size::kNote, .bold = true, .fill = palette::kRed, .maxWidth = kTruceTextWidth};
    newShadowText(truceBox_, words::kTruce, kTruceLabel, style);
    // Set after the caption is made, so that the name goes to the countdown alone.
    style.name = "countdown";
    truce_ = newShadowText(truceBox_, "0", kTruceTime, style);
}

void SideMenu::addFormationControls() {
    formationControls_ = canvas().group();
    formationButton_ = formationControls_->add<CycleButton>(
        game_,
        CycleButtonOptions{.box = kFormationButton,
                           .texts = formationNames(game_.texts, formations_.size()),
                           .onChange = [this](int number) { return chooseFormation(number); },
                           .name = "formation"});
    bonuses_ = formationControls_->add<PositionInfo>(game_, kBonuses, CastleHeroList::kColumnPitch);
    newShadowText(formationControls_, words::kDeployNotice, kNotice,
                  {.size = 16, .bold = true, .fill = palette::kRed, .maxWidth = kNoticeWidth});
}

void SideMenu::addListControls() {
    // The phase becomes the enum value directly, so the order of the texts below has to match the
    // values of ListKind. The same holds for the filter and ListFilter.
    const auto showKind = [this](int phase) {
        heroList_->showList(ListKind{phase});
        return true;
    };
    add<CycleButton>(game_, CycleButtonOptions{
                                .box = kKindButton,
                                .texts = game_.texts.list(std::array{words::kHeroes, words::kPets}),
                                .onChange = showKind,
                                .name = "kind"});
    const auto filter = [this](int phase) {
        heroList_->align(ListFilter{phase});
        return true;
    };
    filterButton_ = add<CycleButton>(
        game_,
        CycleButtonOptions{.box = kFilterButton,
                           .texts = game_.texts.list(std::array{words::kAll, words::kNotDeployed}),
                           .onChange = filter,
                           .name = "filter"});
}

void SideMenu::addCastleList() {
    // Picking a castle moves the map to it and closes the panel, which hides this list as well.
    castleList_ = add<CastleList>(game_, kCastleList, [this](GridPoint castle) {
        map_.setFocus(castle);
        close();
    });
    castleList_->visible = false;
    const auto toggle = [this] {
        showCastleList(!castleList_->visible);
        map_.closePopup();
        map_.releaseObjectColors();
    };
    canvas().imageButton("images/castle/button_list.png", kListButton, toggle, {.name = "castles"});
}

void SideMenu::open() {
    // The exchange sets the flag and yields its old value, so a second call starts no new slide.
    if (!std::exchange(open_, true)) {
        slideTo(game_.screen.sw - kHalfWidth);
    }
}

void SideMenu::close() {
    if (std::exchange(open_, false)) {
        slideTo(kClosedX);
        showCastleList(false);
    }
}

// close() alone leaves the map's popup and colours in place, which the map relies on when it
// closes the panel while showing a range. The close button ends those too.
void SideMenu::dismiss() {
    map_.closePopup();
    map_.releaseObjectColors();
    close();
}

void SideMenu::slideTo(float target) {
    // Must be set before the tween, or a panel that was hidden would slide in unseen.
    visible = true;
    // Stops a slide that is still running, so that opening during a close does not leave two
    // tweens pulling at x.
    scope().cancelTweens(*this);
    // The flag is read when the slide ends, not when it starts: an opened panel stays visible and
    // a closed one is hidden.
    scope().tween(*this,
                  {.x = target, .time = kSlideTime, .onComplete = [this] { visible = open_; }});
}

// The id is kept even when no castle has it. The parts then go on showing the earlier castle,
// while getCastleData answers null.
void SideMenu::setData(Id ucc_idx) {
    ucc_idx_ = ucc_idx;
    const Castle* castle = getCastleData();
    if (castle == nullptr) {
        return;
    }
    // A deployment without a formation, position 0, is shown as formation 1.
    const int formation = std::max(castle->deployment.position, 1);
    // Setting the phase changes the button alone, so the formation has to be chosen separately in
    // the next line.
    formationButton_->setPhase(formation);
    chooseFormation(formation);
    heroList_->setData(*castle);
    // The filter button keeps its phase from castle to castle, so its choice is applied again to
    // the new data.
    heroList_->align(ListFilter{filterButton_->getPhase()});
    namePlate_->setData(*castle);
    refreshCastleList();
    // Has an effect only while the panel is open, so a caller that opens it first gets the new
    // castle's truce at once instead of in the next frame.
    showTruce();
}

const Castle* SideMenu::getCastleData() const {
    // No pointer is kept between calls, because a castle can leave the war state.
    return map_.war().castle(ucc_idx_);
}

void SideMenu::refreshHerolist() {
    heroList_->refreshData();
}

void SideMenu::positionView(bool show) {
    formationControls_->visible = show;
}

// The hero list gets the number in either case. If no owned formation has it, the bonuses stay as
// they were, and the false answer makes the cycle button keep its text.
bool SideMenu::chooseFormation(int number) {
    heroList_->setPositionIndex(number);
    const auto formation = std::ranges::find(formations_, number, &Formation::idx);
    if (formation == formations_.end()) {
        return false;
    }
    bonuses_->setPositionInfo(formation->position);
    return true;
}

void SideMenu::showCastleList(bool show) {
    castleList_->visible = show;
    if (show) {
        // While the list shows, the back key hides it and leaves the panel open.
        game_.backKey.reserve(castleList_, [this] { showCastleList(false); });
    }
}

void SideMenu::refreshCastleList() {
    castleList_->refresh(map_.war().userCastleArray, ucc_idx_);
}

void SideMenu::showTruce() {
    // A closed panel skips the search for the tile. Without a tile the box keeps its last state.
    if (const TileRef tile = open_ ? map_.findTile(ucc_idx_) : nullptr) {
        const std::int64_t left = secondsLeft(tile->truce_end_time, game_.serverClock.t());
        truce_->setText(minutesAndSeconds(left));
        // With 90 seconds left the box shows; from 0 on it is hidden.
        truceBox_->visible = left > 0;
    }
}

}  // namespace brimhold::conquest
