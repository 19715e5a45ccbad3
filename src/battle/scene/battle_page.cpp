/*
 * Carries a battle from loading to its result. create() builds the layers and a paused engine;
 * enter() reads the record and fetches the art, after which setUpBattle() places both sides and
 * the mode's open() takes over. Once startFight() lifts the pause, each frame fills both delay
 * gauges, then steps the engine and the mode. The engine reports back through this page for info
 * boxes, banners, shakes and drops. checkBattle() settles the outcome, and finish() receives it
 * after a short wait.
 */
#include "battle/scene/battle_page.h"

#include <algorithm>

#include "battle/hud/banners.h"
#include "battle/hud/battle_controls.h"
#include "battle/hud/hero_panels.h"
#include "battle/hud/skill_info_box.h"
#include "battle/scene/drop_icons.h"
#include "combat/pets/pet_fighter.h"
#include "combat/units/unit.h"
#include "data/player_data.h"
#include "engine/display/preloader.h"
#include "engine/screen.h"
#include "shell/build.h"
#include "shell/game.h"
#include "shell/net/art_download.h"
#include "shell/popups/loading_panel.h"
#include "shell/popups/popups.h"
#include "shell/toolkit/sheets.h"
#include "texts/battle.h"
#include "texts/lib_battle.h"

namespace brimhold::battle {
namespace {

using combat::Side;
using combat::Unit;

constexpr Millis kShortestLoading = 2500;
constexpr Millis kWaitAfterArt = 1000;
constexpr Millis kEndDelay = 1500;
// Enemies are numbered 100, 200 and so on by place, heroes from 1, which keeps the two sides
// apart.
constexpr int kEnemyNumberStep = 100;
constexpr int kShakeFrames = 30;
constexpr double kShakePixels = 0.1;  // For each frame left and each point of strength.
constexpr float kMirrorOverlap = 1;   // Else rounding may leave a hairline between them.
constexpr std::string_view kLargeResultArt[]{
    "images/layer/battle_l_winbg.png", "images/layer/battle_l_losebg.png",
    "images/layer/battle_l_bg_take.png", "images/layer/battle_l_arena_take.png"};
constexpr Size kTestButtonSize{100, 100};
constexpr float kTestButtonY = 10;
constexpr float kTestLabelY = 15;

// A shake moves the field right and down. Mirror images continue it without a seam where it parts
// from the edges of the screen.
void addBattlefield(const Canvas& ground, const std::string& picture) {
    for (const Point side : {Point{1, 1}, Point{-1, 1}, Point{1, -1}, Point{-1, -1}}) {
        const auto image = ground.serverBackground(picture);
        // Each mirror image is shifted by one pixel less than its size, so it overlaps its
        // neighbour by that pixel.
        const Size overlapping{image->width() - kMirrorOverlap, image->height() - kMirrorOverlap};
        image->moveBy({side.x < 0 ? -overlapping.width : 0, side.y < 0 ? -overlapping.height : 0});
        image->xScale = side.x;
        image->yScale = side.y;
    }
}

// What every battle shows sooner or later, and is too large to decode within a frame.
void preloadCommonArt(Game& game, combat::CombatArt& art, Preloader& preloader) {
    for (const SheetRef& sheet : combat::impactSheets(art)) {
        preloader.add<Image>(sheet, 1);
    }
    preloader.add<Image>(art.sheet(combat::kSkillSelectSheet), 1);
    for (const std::string_view path : kLargeResultArt) {
        art.image(preloader, path);
    }
    // Damage figures swell as they rise.
    for (const float scale : {1.0F, 2.0F}) {
        preloader.add<Image>(imageNumberSheet(game), 1)->setScale(scale);
    }
    preloader.keepReady(preloader);
}

}  // namespace

BattlePage::BattlePage(Game& game, BattleSettings settings)
    : Page(game),
      settings_(std::move(settings)),
      delays_{settings_.playerDelay, settings_.enemyDelay} {}

void BattlePage::create() {
    // setUpBattle() measures the shortest loading time from here, so downloading counts towards
    // it.
    createdAt_ = scope().clock().now();
    buildLayers();
    if (settings_.loadingPanel) {
        loadingPanel_ =
            gameLoading(game_, {.bg = settings_.loadingBackground, .pick = settings_.loading});
        // The panel's choice is kept so that the download in enter() is given the same one.
        settings_.loading = loadingPanel_->pick();
    }
}

void BattlePage::buildLayers() {
    // What hangs under `field_` moves with a shake. The controls and banners live in `hud_` and
    // `front_`, which stay still.
    field_ = canvas().group({}, "field");
    ground_ = field_.group();
    const combat::BattleLayers layers{field_.group(), field_.group(), field_.group(),
                                      field_.group(), field_.group()};
    engine_ = std::make_unique<combat::CombatEngine>(game_, *this, layers, settings_.battleType);
    // While paused, step() does nothing, so the frame callback below can be registered before any
    // unit exists.
    engine_->phase = combat::Phase::Paused;
    hud_ = canvas().group({}, "hud");
    infoBox_ = hud_->add<SkillInfoBox>(game_, settings_.infoBox);
    dropIcons_ = hud_->add<DropIcons>(game_, settings_.drops);
    panels_ = hud_->add<HeroPanels>(game_, *this, settings_.panelCoverTakesTaps);
    panels_->touchable = !settings_.playsByItself;
    front_ = canvas().group();
    preloader_ = canvas()->add<Preloader>();
    preloader_->touchable = false;
    preloadCommonArt(game_, engine_->art(), *preloader_);
    scope().eachFrame([this] { step(); });
}

void BattlePage::enter() {
    // The record must be read before the images are asked for. If it is unusable, the loading
    // panel has to go first, as nothing later on this path would remove it before the notice.
    if (!readRecord()) {
        loadingPanel_.remove();
        onMissingRecord();
        return;
    }
    std::vector<ArtFile> art;
    for (const UnitImage& image : unitImages()) {
        art.push_back({image.filename, "unit/" + image.ifolder});
    }
    downLoadImage(game_, scope(),
                  {.images = std::move(art),
                   .action = [this] { setUpBattle(); },
                   .bgImg = settings_.loadingBackground + ".jpg",
                   .gameLoad = true,
                   .pick = settings_.loading});
}

void BattlePage::exit() {
    loadingPanel_.remove();
    // Closes the engine's own scope along with the page, so that work scheduled there does not run
    // on after it.
    engine_->scope().close();
}

std::vector<UnitImage> BattlePage::unitImages() const {
    return storedUnitImages(game_.data);
}

void BattlePage::setUpBattle() {
    addBattlefield(ground_, settings_.battlefield + ".jpg");
    setUpSides();
    engine_->unitSort();
    if (!settings_.loadingPanel) {
        endLoading();
        return;
    }
    // The wait is the longer of the time left and one second. Art that is ready 800 ms after
    // creation waits 1700 ms more; at 2000 ms only 500 are left, so it waits 1000.
    const Millis loadingLeft = createdAt_ + kShortestLoading - scope().clock().now();
    scope().after(std::max(kWaitAfterArt, loadingLeft), [this] { endLoading(); });
}

void BattlePage::endLoading() {
    loadingPanel_.remove();
    scope().after(settings_.openingDelay, [this] { open(); });
    // With early controls the player can make choices during the opening; otherwise
    // showReadyBanner() adds them once the fight has started.
    if (settings_.earlyControls) {
        setUpControls();
    }
}

void BattlePage::onMissingRecord() {
    giveUp(text::battle::kBattleGone);
}

void BattlePage::giveUp(TextId reason) {
    game_.popups.notice(scope(), reason, [this] { leaveForLobby(); });
}

Lineup BattlePage::partyLineup() const {
    const Lineup heroes = battleUnitSet(game_.data, game_.data.formations.party().heroes);
    const bool hasHero =
        std::ranges::any_of(heroes, [](const auto& hero) { return hero.has_value(); });
    // A party of empty slots becomes an empty lineup, so callers can test for emptiness alone.
    return hasHero ? heroes : Lineup{};
}

void BattlePage::addHeroes(const Lineup& heroes, std::span<const Point> slots, float scale) {
    // The previous heroes and their panels go first, so this can be called again for another
    // lineup. Slots beyond the shorter of the two lists are ignored.
    engine_->dismissUnits(Side::Player);
    panels_->clear();
    for (std::size_t i = 0; i < std::min(heroes.size(), slots.size()); ++i) {
        if (!heroes[i]) {
            continue;
        }
        CombatStats stats = *heroes[i];
        // Works on a copy of the stats, so each hero enters with full HP and MP whatever the
        // lineup held.
        stats.s_hp.current = stats.s_hp.maximum;
        stats.s_mp.current = stats.s_mp.maximum;
        for (const auto& skill : stats.skillU) {
            if (skill) {
                skill->s_copy_delay = skill->s_copy_delay2;
            }
        }
        Unit& hero = engine_->set({.data = std::move(stats),
                                   .side = Side::Player,
                                   .num = static_cast<int>(i) + 1,
                                   .home = slots[i],
                                   .scale = scale});
        preloader_->keepReady(hero.view());
        if (settings_.heroPanels) {
            panels_->addPanel(hero);
        }
    }
}

Unit& BattlePage::addEnemy(const Enemy& enemy, const EnemyPlace& place) {
    Unit& unit = engine_->set({.data = enemy.stats,
                               .side = Side::Enemy,
                               .num = kEnemyNumberStep * place.place,
                               .statType = place.statType,
                               .home = place.home,
                               .scale = place.scale,
                               .isAuto = true,
                               .drop_gold = enemy.drop_gold,
                               .hp = place.hp});
    preloader_->keepReady(unit.view());
    // Drops are kept by the unit's address, by which dropItem() finds them when the unit falls.
    drops_[&unit] = enemy.drops;
    return unit;
}

void BattlePage::addOpponents(std::span<const Enemy> opponents,
                              std::span<const Point, kPartySize> slots) {
    int place = 0;
    for (const std::optional<int> slot : slotsOf(opponents)) {
        // `place` advances even for an opponent without a slot, and is 1 or more when passed on.
        // The third opponent is thus number 300 wherever it stands.
        const Enemy& opponent = opponents[place++];
        if (slot) {
            addEnemy(opponent, {.place = place, .home = slots[*slot]});
        }
    }
}

void BattlePage::addPet(const std::optional<Pet>& pet, Side side) {
    // No pet, or one whose kind the specs do not know, adds nothing.
    if (const PetSpec* kind = pet ? game_.data.specs.getPetInfo(pet->pet_index) : nullptr) {
        const combat::PetFighter& fighter = engine_->petSet({.petspec = *kind,
                                                             .pet = *pet,
                                                             .side = side,
                                                             .home = kPetSlot,
                                                             .isAuto = side == Side::Enemy});
        fighter.button().touchable = !settings_.playsByItself;
        preloader_->keepReady(fighter.view());
    }
}

void BattlePage::addPartyPet() {
    // The old pet is dismissed even if the party now has none, so that it cannot linger.
    engine_->dismissPet(Side::Player);
    addPet(game_.data.pets.find(game_.data.formations.party().pet), Side::Player);
}

combat::PetFighter* BattlePage::ownPet() const {
    const auto pet = std::ranges::find(engine_->pets(), Side::Player, &combat::PetFighter::side);
    return pet == engine_->pets().end() ? nullptr : *pet;
}

void BattlePage::slideIn(Side side, float distance, Millis time) {
    for (Unit* unit : engine_->living(side)) {
        // The start is offset along the unit's facing, so one positive distance works for both
        // sides; the tween ends at home.
        unit->view().x = unit->home.x + unit->facing() * distance;
        scope().tween(unit->view(), {.x = unit->home.x, .time = time, .ease = Ease::OutExpo});
    }
}

void BattlePage::showReadyBanner() {
    if (isDecided()) {
        return;
    }
    // The banner's handle moves into the callback, which removes it before the fight starts. Modes
    // that start in another way override awaitStart().
    awaitStart(kReadyBannerTime, [this, banner = addReadyBanner(front_, scope())]() mutable {
        banner.remove();
        startFight();
        if (!settings_.earlyControls) {
            setUpControls();
        }
    });
}

void BattlePage::awaitStart(Millis bannerTime, Action start) {
    scope().after(bannerTime, std::move(start));
}

void BattlePage::setUpControls() {
    // The controls are built once; later calls only apply the choices again, which newly added
    // heroes need.
    if (!controls_) {
        controls_ = hud_->add<BattleControls>(
            game_, *engine_, settings_.controlsLift,
            [this](bool on) { applyAuto(on || settings_.playsByItself); });
        controls_->visible = !settings_.playsByItself;
        addTestButton();
    }
    controls_->applyChoices();
}

void BattlePage::addTestButton() {
    if (!settings_.testButton || !game_.build.showSkipButton) {
        return;
    }
    const Canvas group = hud_.group({game_.screen.scx, 0});
    group.button(group.rect({0, kTestButtonY}, kTestButtonSize), [this] {
        // Skips checkBattle() and its wait: the win is handed over at once, unless a result is
        // already on its way.
        if (!isDecided()) {
            endFight();
            finish(Outcome::Win);
        }
    });
    group.text(text::lib_battle::kTestWin, {0, kTestLabelY}, {.size = 16, .fill = kBlack});
}

void BattlePage::applyAuto(bool on) {
    // Only living heroes are switched, and enemies keep the auto play they were created with.
    for (Unit* hero : engine_->living(Side::Player)) {
        hero->isAuto = on;
    }
    if (combat::PetFighter* pet = ownPet()) {
        pet->setAuto(on);
    }
}

void BattlePage::startFight() {
    if (isDecided()) {
        return;
    }
    engine_->phase = combat::Phase::Fighting;
    // A late hit may have felled the last of a side while the engine stood still.
    checkBattle();
}

void BattlePage::endFight() {
    // The phase changes before anything else, so that no further result can be decided while this
    // one is shown.
    engine_->phase = combat::Phase::Decided;
    // What the result plays once is not to be followed by that of the fight.
    fightMusic_ = surroundings().music;
    changeMusic({});
}

void BattlePage::reopenFight() {
    // Undoes endFight() for a further round: the phase leaves Decided and the saved music returns.
    // The fight itself resumes only with startFight().
    engine_->phase = combat::Phase::Regrouping;
    changeMusic(fightMusic_);
    engine_->skillWaitReset();
}

double BattlePage::delayStep() const {
    return engine_->getSpeed();
}

void BattlePage::step() {
    if (engine_->phase == combat::Phase::Paused) {
        return;
    }
    for (combat::SideDelay& delay : delays_) {
        // The gauge is not capped at its maximum. Skill offers rely on this, as they come due at a
        // ratio above 2.
        delay.current += delayStep();
    }
    engine_->step();
    stepMode();
}

combat::SideDelay BattlePage::getDelay(Side side) const {
    // The comparison serves as the index: false is 0 for the player, true is 1 for the enemy, in
    // the order that the constructor fills `delays_`.
    return delays_[side == Side::Enemy];
}

void BattlePage::set_delay(Side side) {
    delays_[side == Side::Enemy].current = 0;
}

void BattlePage::skillWaitView(const SkillSpec& skill, combat::SkillOwner kind) {
    infoBox_->show(skill.s_content, kind);
}

void BattlePage::skillInfo(const SkillSpec& skill) {
    playCastBanner(hud_, scope(), skill.s_name);
}

void BattlePage::skillBar(Unit& unit) {
    panels_->refresh(unit);
}

void BattlePage::shake(combat::Shake shake) {
    const auto jolt = [this, strength = shake.s, left = kShakeFrames]() mutable {
        // The reach shrinks with each frame: at strength 2 it starts at 0.1 * 30 * 2 = 6 pixels
        // and falls by 0.2 each time.
        const double reach = kShakePixels * left * strength;
        Random& random = engine_->random();
        field_->setPosition({reach * random.unit(), reach * random.unit()});
        --left;
    };
    // The one extra call runs with `left` at 0 and puts the field back at its origin; without it
    // the field would stay slightly off.
    scope().every(0, jolt, kShakeFrames + 1);
}

void BattlePage::dropItem(Unit& unit) {
    int number = 0;
    for (const Drop& drop : drops_[&unit]) {
        // The number counts from 1 within this unit's drops, so that each icon of one unit gets
        // its own.
        dropIcons_->toss(drop.item_image, unit.position(), ++number);
    }
}

void BattlePage::checkBattle() {
    // The player's side is asked first, so a battle in which both sides fall together is a loss.
    const bool lost = engine_->living(Side::Player).empty();
    if (isDecided() || (!lost && !engine_->living(Side::Enemy).empty())) {
        return;
    }
    endFight();
    onDecided();
    // `lost` is captured by value: the outcome is the one at the moment of decision, even if units
    // change during the wait.
    scope().after(kEndDelay, [this, lost] {
        infoBox_->clear();
        finish(lost ? Outcome::Loss : Outcome::Win);
    });
}

void BattlePage::reportResult(const Action& send) {
    // Each hero on the field must still be among the stored ones at the same level. One mismatch
    // withholds the whole result and leads to the lobby instead; enemies are not compared.
    const auto isAsStored = [this](const Unit* unit) {
        if (unit->side != Side::Player) {
            return true;
        }
        const std::optional<Hero> stored = game_.data.heroes.find(unit->data.unit_idx);
        return stored && stored->u_lev == unit->data.u_lev;
    };
    if (std::ranges::all_of(engine_->units(), isAsStored)) {
        send();
    } else {
        giveUp(text::battle::kResultNotValid);
    }
}

Setbacks BattlePage::orLeave() {
    // For requests whose failure should lead out of the battle: the way on is the lobby.
    return {.wayOn = [this] { leaveForLobby(); }};
}

}  // namespace brimhold::battle
