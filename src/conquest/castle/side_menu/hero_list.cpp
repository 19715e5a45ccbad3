/*
 * Edits a line-up in the slots and writes it to the war state only when the reply to the deploy
 * request arrives. A tap in a row sets selection_, and a press on a fitting slot then puts that
 * defender there; with no selection, the press empties the slot. deploy collects the slots' ids
 * and send passes them on, then renews rows and slots. Ids tie the slots to the rows' buttons.
 * While monsters hold the castle, stopsAtMonsters turns most changes into an offer to withdraw
 * them.
 */
#include "conquest/castle/side_menu/hero_list.h"

#include <fmt/core.h>

#include "common/widgets/press.h"
#include "conquest/castle/api.h"
#include "conquest/castle/castle_rules.h"
#include "conquest/castle/side_menu/side_menu.h"
#include "data/player_data.h"
#include "shell/popups/popups.h"
#include "shell/toolkit/text_styles.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

constexpr float kSlotRow = -56;
constexpr Point kDeployButton{CastleHeroList::kPetColumn, 6};
constexpr Point kRow{0, 151};

std::vector<Defender> allHeroes(const PlayerData& data) {
    std::vector<Defender> defenders;
    for (const Hero& hero : sortedForDeployment(data.heroes.all())) {
        // The upgrade stays at 0, so heroes carry no plus mark.
        defenders.push_back({hero.unit_idx, "S_" + hero.s_img, hero.u_lev, hero.s_class});
    }
    return defenders;
}

std::vector<Defender> allPets(const PlayerData& data) {
    std::vector<Defender> defenders;
    for (const Pet& pet : data.pets.all()) {
        // The picture's name comes from the specs, so a pet without an entry there is left out of
        // the row.
        if (const PetSpec* kind = data.specs.getPetInfo(pet.pet_index)) {
            defenders.push_back(
                {pet.up_index, "S_" + kind->img, pet.pet_lv, pet.pet_class, pet.upgrade});
        }
    }
    return defenders;
}

// One whom the player no longer owns leaves the slot empty.
void fillSlot(HeroButton& slot, const HeroRow& from, Id id) {
    if (const HeroButton* button = from.buttonOf(id)) {
        slot.setData(button->defender());
    } else {
        slot.setEmpty();
    }
}

}  // namespace

CastleHeroList::CastleHeroList(Game& game, MapView& map, SideMenu& sideMenu)
    : Widget(game), map_(map), sideMenu_(sideMenu) {
    addSlots();
    addRows();
    canvas().labelledButton(
        {.face = "button_75x43_green", .text = words::kDeploy, .size = text_size::kLabel},
        kDeployButton, [this] { deploy(); }, {.name = "deploy"});
    // The rows and slots must exist by now, since this aligns a row and switches the arrows of the
    // slots.
    showList(ListKind::Heroes);
}

void CastleHeroList::addSlots() {
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        // The four columns come out at -148, -75, -2 and 71.
        const Point at{kFirstColumn + kColumnPitch * i, kSlotRow};
        slots_[i] = add<HeroButton>(game_, at, fmt::format("slot_{}", i + 1));
        onPress(*slots_[i], [this, i] { pressHeroSlot(*slots_[i]); });
    }
    petSlot_ = add<HeroButton>(game_, Point{kPetColumn, kSlotRow}, "slot_pet");
    onPress(*petSlot_, [this] { pressPetSlot(); });
}

void CastleHeroList::addRows() {
    canvas().image("images/castle/box_heroes.png", kRow);
    heroes_ = add<HeroRow>(game_, kRow, allHeroes(game_.data), "hero");
    heroes_->onTap = [this](HeroButton& button) {
        if (!stopsAtMonsters()) {
            toggle(button);
        }
    };
    pets_ = add<HeroRow>(game_, kRow, allPets(game_.data), "pet");
    // The pet row asks as soon as a button is touched, and a true answer keeps that touch from
    // dragging the row. The hero row asks only on a tap, so it can still be dragged while monsters
    // hold the castle.
    pets_->onPress = [this] { return stopsAtMonsters(); };
    pets_->onTap = [this](HeroButton& button) { toggle(button); };
}

void CastleHeroList::showList(ListKind kind) {
    // align works on the row of kind_, so this is set first. The filter is kept from one list to
    // the other.
    kind_ = kind;
    heroes_->visible = kind == ListKind::Heroes;
    pets_->visible = kind == ListKind::Pets;
    align(filter_);
}

void CastleHeroList::align(ListFilter filter) {
    filter_ = filter;
    row(kind_).align(filter);
    select(nullptr);
}

// The old button is unmarked before selection_ changes, as nothing else records which one has the
// mark. Arrows then point at the slots that can take the new selection: the four for a hero, the
// one for a pet.
void CastleHeroList::select(const Handle<HeroButton>& button) {
    if (selection_) {
        selection_->setSelected(false);
    }
    selection_ = button;
    if (selection_) {
        selection_->setSelected(true);
    }
    for (const Handle<HeroButton>& slot : slots_) {
        slot->setArrowVisible(selection_ && kind_ == ListKind::Heroes);
    }
    petSlot_->setArrowVisible(selection_ && kind_ == ListKind::Pets);
}

void CastleHeroList::toggle(const Handle<HeroButton>& button) {
    select(button == selection_ ? nullptr : button);
}

void CastleHeroList::setData(const Castle& castle) {
    // The slots are about to be overwritten, so the marks of placements that were not sent go too.
    for (const Handle<HeroRow>& list : {heroes_, pets_}) {
        for (const Handle<HeroButton>& button : list->buttons()) {
            button->setSlotted(false);
        }
    }
    const auto* monsters = monsterParty(game_.data.specs.getConquerMonsterDepoly(), castle.md_idx);
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        if (monsters != nullptr) {
            // The id stays 0, so a monster's slot leads back to no hero of the row.
            slots_[i]->setData({.portrait = monsters->images[i], .level = monsters->m_lv});
        } else {
            fillSlot(*slots_[i], *heroes_, castle.deployment.unit[i]);
        }
    }
    fillSlot(*petSlot_, *pets_, castle.deployment.pet);
    sideMenu_.positionView(castle.md_idx <= 0);
}

// A hero without a rest entry is left as he is, and a countdown that is running ends by itself.
// Who is in view does not change here, as that is up to align.
void CastleHeroList::refreshData() {
    const WarState& war = map_.war();
    for (const Handle<HeroButton>& hero : heroes_->buttons()) {
        hero->setDeployed(isHeroDeployed(war.userCastleArray, hero->id()));
        if (const auto rest = war.userCooltimeArray.find(hero->id());
            rest != war.userCooltimeArray.end()) {
            hero->setRestEnd(rest->second);
        }
    }
    for (const Handle<HeroButton>& pet : pets_->buttons()) {
        pet->setDeployed(isPetDeployed(war.userCastleArray, pet->id()));
    }
}

void CastleHeroList::pressHeroSlot(HeroButton& slot) {
    if (stopsAtMonsters()) {
        return;
    }
    if (!selection_) {
        vacate(slot, *heroes_);
    } else if (kind_ == ListKind::Heroes) {
        // A hero may stand in one slot only: moving him from the first to the third empties the
        // first. His slotted mark can stay on, since placeSelection sets it again anyway.
        for (const Handle<HeroButton>& other : slots_) {
            if (other->id() == selection_->id()) {
                other->setEmpty();
            }
        }
        placeSelection(slot);
    }
}

void CastleHeroList::pressPetSlot() {
    if (!selection_) {
        // The pet is looked up before vacate resets the slot's id. Its deployed mark goes off
        // ahead of any reply, and the next refreshData sets it from the war state again.
        if (HeroButton* pet = pets_->buttonOf(petSlot_->id())) {
            pet->setDeployed(false);
        }
        vacate(*petSlot_, *pets_);
    } else if (kind_ == ListKind::Pets) {
        placeSelection(*petSlot_);
    }
}

// Needs a selection. The old occupant is vacated while the slot still has his id, and the
// selection is dropped last because the lines before read it.
void CastleHeroList::placeSelection(HeroButton& slot) {
    vacate(slot, row(kind_));
    slot.setData(selection_->defender());
    selection_->setSlotted(true);
    select(nullptr);
}

void CastleHeroList::vacate(HeroButton& slot, const HeroRow& from) {
    if (HeroButton* occupant = from.buttonOf(slot.id())) {
        occupant->setSlotted(false);
    }
    slot.setEmpty();
}

void CastleHeroList::deploy() {
    const Castle* castle = sideMenu_.getCastleData();
    if (castle == nullptr || stopsAtMonsters()) {
        return;
    }
    Deployment lineUp{.pet = petSlot_->id(), .position = formation_};
    // Slots with hero 12, nobody, hero 7 and nobody give the ids 12, 0, 7, 0.
    std::ranges::transform(slots_, lineUp.unit.begin(), &HeroButton::id);
    send(castle->ucc_idx, lineUp);
}

void CastleHeroList::send(Id ucc_idx, const Deployment& lineUp) {
    // The castle's id and the line-up are captured, since the side menu may show another castle
    // when the reply comes. They are stationed first because refreshData reads the war state; the
    // slots then follow whichever castle is on show.
    api::deploy(game_, scope(), ucc_idx, lineUp, [this, ucc_idx, lineUp] {
        stationIn(map_.war().userCastleArray, ucc_idx, lineUp);
        refreshData();
        if (const Castle* castle = sideMenu_.getCastleData()) {
            setData(*castle);
        }
    });
}

bool CastleHeroList::stopsAtMonsters() {
    const Castle* castle = sideMenu_.getCastleData();
    if (castle == nullptr || castle->md_idx <= 0) {
        return false;
    }
    // To withdraw is to send a line-up with only its position set, for the castle that was on show
    // when the question was asked.
    game_.popups.confirm(scope(),
                         std::array{words::kWithdraw1, words::kWithdraw2, words::kWithdraw3},
                         [this, ucc_idx = castle->ucc_idx] { send(ucc_idx, {.position = 1}); });
    return true;
}

}  // namespace brimhold::conquest
