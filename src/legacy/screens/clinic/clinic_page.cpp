/*
 * Shows the party's heroes as a scrolling row of cards between a header of pictures and a menu
 * bar. buildCards() is the centre: it clears ended cures, empties the row and makes it anew from
 * the stored heroes and cures. It runs on creation, when a countdown ends and after a cure
 * request. A tap on a card's cure button goes to askToCure(), which sends the request only once
 * the player has agreed.
 */
#include "legacy/screens/clinic/clinic_page.h"

#include <fmt/core.h>

#include "core/storage/data_folder.h"
#include "data/player_data.h"
#include "legacy/screens/api.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/heroes.h"
#include "shell/routes/items.h"
#include "shell/time/server_clock.h"

namespace brimhold::legacy {
namespace {

constexpr Point kBackground{480, 345};
constexpr Point kCardPanel{480, 342};
constexpr Point kTitle{140, 92};
constexpr Point kBottleButton{440, 92};
constexpr Point kGoldWindow{590, 92};
constexpr Point kHealAllButton{780, 92};
constexpr Point kCloseButton{916, 92};

constexpr Box kCardRow{24, 122, 936, 562};
constexpr float kCardGap = 4;

constexpr Point kMenuBar{480, 604};
constexpr Point kFirstTab{180, 604};
constexpr float kTabPitch = 200;
constexpr Millis kSlideTime = 500;

}  // namespace

ClinicPage::ClinicPage(Game& game) : Page(game), cures_(game.folder.player()) {}

void ClinicPage::create() {
    canvas().dim(0.01F);
    addHeader();
    // The cards get the scroll view's content as their own canvas, so that buildCards() can remove
    // all its children without touching the header or menu. It must be set before buildCards()
    // runs.
    cards_ =
        canvas().on(canvas().scrollView({.area = kCardRow, .axis = Axis::Horizontal})->content());
    buildCards();
    addMenu();
}

// Nothing in it acts.
void ClinicPage::addHeader() {
    const std::pair<const char*, Point> pictures[] = {{"bg", kBackground},
                                                      {"bg_02", kCardPanel},
                                                      {"title", kTitle},
                                                      {"button_heal_bottle", kBottleButton},
                                                      {"win_heal_gold", kGoldWindow},
                                                      {"button_heal_all", kHealAllButton}};
    for (const auto& [frame, at] : pictures) {
        art_.clinic.add(canvas(), frame, at);
    }
}

// The hall's other two windows are gone; hiring and the inventory have taken their places.
void ClinicPage::addMenu() {
    art_.menu.add(canvas(), "bar_menu_bottom", kMenuBar);
    // An entry without a route is drawn but gets no button. The places still advance for it: x
    // 180, 380, 580 and 780.
    const std::pair<std::string, std::optional<Route>> tabs[] = {
        {"01", route::HeroHire{}}, {"02", {}}, {"03_select", {}}, {"04", route::Inventory2{}}};
    Point at = kFirstTab;
    for (const auto& [number, window] : tabs) {
        const auto tab = art_.menu.add(canvas(), "button_menu_herohall_" + number, at);
        if (window) {
            // The route is copied, since the table of tabs is gone by the time of the tap.
            canvas().button(tab, [this, window = *window] {
                game_.navigation.openOverlay(window, slideUp(kSlideTime));
            });
        }
        at.x += kTabPitch;
    }
    canvas().button(art_.inventory.add(canvas(), "button_close", kCloseButton),
                    [this] { game_.navigation.hideOver(kSlideTime); }, {.sound = Click::Out});
}

// The countdowns end with their cards.
void ClinicPage::buildCards() {
    // Taken once, so that clearing the cures and choosing between countdown and buttons go by the
    // same moment.
    const ServerSeconds now = game_.serverClock.t();
    cures_.cureComplete(now);
    cards_->removeChildren();
    // A card's origin is the middle of its left edge, so half the row's height centres it.
    Point at{0, kCardRow.height() / 2};
    for (const Hero& hero : game_.data.heroes.all()) {
        // Heroes outside the party are passed over before `at` moves on, so they leave no gap.
        if (!hero.isbattle) {
            continue;
        }
        const auto card = cards_->add<PatientCard>(game_, art_, hero, at);
        // Counted after the card was added, so the names start at card_1.
        card->name = fmt::format("card_{}", cards_->numChildren());
        // A cure that could not be settled is over all the same.
        if (const std::optional<Cure> cure = cures_.of(hero.unit_idx);
            cure && cure->complete > now) {
            card->showCure(*cure, [this] { buildCards(); });
        } else {
            card->offerCures(
                [this, unit_idx = hero.unit_idx](CureType type) { askToCure(unit_idx, type); });
        }
        at.x += card->cardWidth() + kCardGap;
    }
}

// Any type but Free gets the question about quick treatment.
void ClinicPage::askToCure(Id unit_idx, CureType type) {
    const char* question =
        type == CureType::Free ? "무료로 치료하시겠습니까?" : "빠른치료를 하시겠습니까?";
    game_.popups.confirm(scope(), question, [this, unit_idx, type] {
        api::cure(game_, scope(), unit_idx, type, [this] { buildCards(); });
    });
}

}  // namespace brimhold::legacy
