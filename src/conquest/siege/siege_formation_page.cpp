/*
 * Lets the player edit one of the eight attack presets at a time and start the siege with it.
 * `presets_` is the page's own copy of them, and `shown_` says which one the editor holds. What
 * the editor reports through `onChange` goes by `store()` into that copy and then into the
 * conquest cache, while `turnPreset()` moves `shown_` and loads the next draft into the same
 * editor. `create()` has to run before `enter()`, which already uses the editor. `start()` hands
 * the editor's draft to `startSiege()`.
 */
#include "conquest/siege/siege_formation_page.h"

#include "conquest/siege/siege_rules.h"
#include "conquest/siege/siege_start.h"
#include "data/player_data.h"
#include "formation/editor/party_editor.h"
#include "formation/editor/start_button.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_styles.h"
#include "texts/battle_position.h"

namespace brimhold::conquest {
namespace {

namespace words = text::battle_position;
using formation::Draft;

constexpr Point kBackground{480, 345};
constexpr Point kSelector{312, 568};

// From the middle of the selector.
constexpr Point kSelectorTitle{0, -24};
constexpr float kSelectorTitleWidth = 170;
constexpr Point kPresetNumber{0, 14};
constexpr float kArrowX = 62;
constexpr Size kArrowTouch{70, 70};

constexpr Point kRestOnTile{0, -12};  // Between the stars and the eyes.
constexpr Point kRestOnSlot{0, -40};
constexpr float kRestLabelWidth = 76;

}  // namespace

SiegeFormationPage::SiegeFormationPage(Game& game, route::GuildBattlePosition params)
    : Page(game), params_(std::move(params)), rests_(game, scope()) {}

void SiegeFormationPage::create() {
    // Filled before `addEditor()`, because `shownDraft()` indexes into it. `siegePresets()`
    // returns exactly eight entries, so each `shown_` from 0 to 7 is a valid index.
    presets_ = siegePresets(game_.data.conquest);

    const Canvas window =
        addWindow({.help = HelpTopic::FormationUpgrade, .dim = 0.5F, .frame = ""});
    window.image("images/layer/bg.png", kBackground, {.swallow = true});
    addEditor(window);
    addPresetSelector(window);
    formation::addLargeStartButton(window, words::kStart, std::nullopt, [this] { start(); });
}

void SiegeFormationPage::enter() {
    // `shownDraft()` leaves out heroes and pets that the player no longer has, so the draft can
    // differ from the stored preset. Storing it first brings the cache in line with what the
    // editor shows.
    store(editor_->draft());
    editor_->open();
}

void SiegeFormationPage::addEditor(const Canvas& window) {
    // Makes one callback for tiles and one for slots, which differ only in where the label sits.
    // `at` is captured by copy, since the callbacks outlive this call.
    const auto restLabelAt = [this](Point at) {
        return [this, at](const Canvas& place, const Hero& hero) { addRestLabel(place, hero, at); };
    };
    // Evolution does not count in a siege.
    formation::EditorOptions options{
        .evolution = formation::Evolution::Hidden,
        .dropsSelection = true,
        .marks = {.onTile = restLabelAt(kRestOnTile),
                  .onSlot = restLabelAt(kRestOnSlot),
                  .listOrder = [this](const Hero& hero) { return restOf(hero); }},
        .pet = formation::fourSlotPetOptions(),
        .onChange = [this](const Draft& draft) { store(draft); }};
    // Set on its own because the other pet options are to stay as `fourSlotPetOptions()` gives
    // them.
    options.pet.locked = words::kPetsNotYet;
    editor_ = window->add<formation::PartyEditor>(game_, shownDraft(), std::move(options));
}

void SiegeFormationPage::addPresetSelector(const Canvas& window) {
    const Canvas box = window.group(kSelector, "presets");
    box.image("images/icon/box_arrange_admin.png", {}, {.swallow = true});
    box.text(words::kAttackPreset, kSelectorTitle,
             {.size = text_size::kLabel,
              .bold = true,
              .fill = palette::kCream,
              .maxWidth = kSelectorTitleWidth});
    // `shown_` counts from 0 and the player's number from 1, here as in `turnPreset()`.
    presetNumber_ = box.text(shown_ + 1, kPresetNumber,
                             {.size = text_size::kTitle,
                              .bold = true,
                              .fill = palette::kGoldGradient,
                              .name = "number"});

    // `step` is both the direction of the turn and the side of the number on which the arrow
    // stands: -1 puts it 62 to the left, 1 puts it 62 to the right.
    const auto addArrow = [&](std::string_view picture, int step, std::string name) {
        const Canvas arrow = box.group(kPresetNumber + Point{kArrowX * step, 0});
        arrow.area({}, kArrowTouch);
        arrow.image(picture);
        box.button(arrow, [this, step] { turnPreset(step); }, {.name = std::move(name)});
    };
    addArrow("images/button/button_arrow_01.png", -1, "previous");
    addArrow("images/button/button_arrow_02.png", 1, "next");
}

// Seconds of rest left by the server's clock, and 0 for a ready hero. The hero list takes its
// order from the same number, so labels and order agree.
std::int64_t SiegeFormationPage::restOf(const Hero& hero) const {
    return restLeft(params_.herocooldown, hero.unit_idx, game_.serverClock.t());
}

void SiegeFormationPage::addRestLabel(const Canvas& place, const Hero& hero, Point at) {
    const std::int64_t rest = restOf(hero);
    // A ready hero gets neither box nor countdown.
    if (rest == 0) {
        return;
    }
    const Canvas box = place.group(at, "rest");
    box.image("images/icon/box_time_orange.png");
    // With a rest of 125 the countdown ends 126 seconds from now, and the format takes the added
    // second off again: 126 left reads "2 : 05", and 1 left reads "0 : 00". Then the whole box is
    // hidden, not just its text.
    const auto label = box.text("", {},
                                {.size = text_size::kLabel,
                                 .bold = true,
                                 .fill = palette::kOrange,
                                 .maxWidth = kRestLabelWidth});
    // The label stays for one second more, in which it reads 0.
    rests_.add(
        {.end = game_.serverClock.t() + rest + 1,
         .label = label,
         .format = [](std::int64_t left) { return restLabel(std::max<std::int64_t>(left - 1, 0)); },
         .onExpiry = [box] { box->visible = false; }});
}

Draft SiegeFormationPage::shownDraft() const {
    const PlayerData& data = game_.data;
    const SiegePreset& preset = presets_[shown_];
    Draft draft{.formation =
                    formation::formationChoice(data.formations).orFirst(preset.positionNum)};
    // A missing hero becomes 0 instead of being skipped, so that the others keep their places: {5,
    // 9, 7} without hero 9 gives {5, 0, 7}.
    for (const Id unit_idx : preset.positionArr) {
        draft.heroes.push_back(data.heroes.find(unit_idx) ? unit_idx : 0);
    }
    // With the slot closed or the pet gone, the draft keeps its default pet.
    if (formation::isPetSlotOpen(data) && data.pets.find(preset.petIdx)) {
        draft.pet = preset.petIdx;
    }
    return draft;
}

// Changes only the shown preset, so `shown_` must already be the index that the draft belongs to.
void SiegeFormationPage::store(const Draft& draft) {
    SiegePreset& preset = presets_[shown_];
    preset.positionArr = draft.slots<PartySlots>();
    preset.positionNum = draft.formation;
    // With the slot closed, `shownDraft()` has left the pet out. Writing the draft's pet back
    // would then wipe the one that the preset remembers.
    if (formation::isPetSlotOpen(game_.data)) {
        preset.petIdx = draft.pet;
    }
    // The cache takes the presets as a whole, including the seven that did not change.
    game_.data.conquest.setGuildPosition(presets_);
}

void SiegeFormationPage::turnPreset(int step) {
    // Adding the count keeps the left side of `%` from going negative: from 0, a step of -1 gives
    // 7 % 8 = 7, and from 7, a step of 1 gives 16 % 8 = 0.
    shown_ = (shown_ + step + kSiegePresets) % kSiegePresets;
    presetNumber_->setText(std::to_string(shown_ + 1));
    // `shown_` has to change before this, as both `shownDraft()` and `store()` go by it. The store
    // then writes back the preset without its missing heroes, as in `enter()`.
    editor_->setDraft(shownDraft());
    store(editor_->draft());
}

void SiegeFormationPage::start() {
    // The party comes from the editor itself, so it is what the player sees at the press of the
    // button.
    const Draft& draft = editor_->draft();
    const route::SiegeParty party{
        .heroes = draft.slots<PartySlots>(), .pet = draft.pet, .position = draft.formation};
    startSiege(game_, scope(), party, params_);
}

}  // namespace brimhold::conquest
