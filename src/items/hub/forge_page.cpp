/*
 * Builds the forge page: a smith who says a random remark, a row of icons that open the item
 * screens as overlays, and corner buttons for help and for the way back to the base. The crafting
 * icon and the close button are also handed to the tutorial, which is checked when the page is
 * entered and again when an overlay closes.
 */
#include "items/hub/forge_page.h"

#include "common/widgets/menu_row.h"
#include "core/random.h"
#include "engine/screen.h"
#include "shell/build.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/help_popup.h"
#include "shell/routes/home.h"
#include "shell/routes/items.h"
#include "shell/tutorial/tutorial.h"
#include "texts/forge_setting.h"

namespace brimhold::items {
namespace {

constexpr Point kBubble{690, 200};
constexpr Size kBubbleSize{250, 132};
constexpr Point kRemark{690, 190};
constexpr float kRemarkWidth = 200;
constexpr Size kSmithArea{350, 300};
// Where the workbenches have theirs, which cover these on a screen of any shape.
constexpr Point kBackButton{916, 93};
constexpr Point kHelpButton{848, 93};

constexpr float kIconPitch = 115;
// The place of the ItemCreate entry in addMenu(), counted from 0. It must follow that entry if the
// list is reordered, or the tutorial will be given another icon.
constexpr int kCraftingIcon = 1;
constexpr Millis kQuickSlide = 150;
constexpr Millis kSlowSlide = 500;

}  // namespace

void ForgePage::create() {
    canvas().serverBackground("BG_forge.jpg");
    addSmith();
    addMenu();
    addCornerButtons();
}

void ForgePage::enter() {
    game_.tutorial.check(TutorialArea::Forge);
}

// The menu opens its screens above this page, so the player's return from one is caught here and
// not only in enter().
void ForgePage::overlayClosed() {
    game_.tutorial.check(TutorialArea::Forge);
}

void ForgePage::addSmith() {
    const Canvas page = canvas();
    page.image("images/layer/ment_box.png", kBubble, {.size = kBubbleSize});
    // Created empty and kept in remark_, because changeRemark() writes into it: once below for the
    // first remark, then again for each tap on the smith.
    remark_ = page.text(
        "", kRemark,
        {.size = 20, .fill = kBlack, .width = kRemarkWidth, .fixedAlign = true, .name = "remark"});
    page.button(page.area(kContentCenter, kSmithArea, "smith"), [this] { changeRemark(); });
    changeRemark();
}

void ForgePage::changeRemark() {
    remark_->setText(game_.texts(game_.random.pick(text::forge_setting::kBlackSmithMentArray)));
}

void ForgePage::addMenu() {
    // Makes the action for one icon. The inner function copies the route and the time, since it
    // runs on a tap, long after this call has returned.
    const auto opens = [this](const Route& route, Millis time) {
        return [this, route, time] { game_.navigation.openOverlay(route, slideUp(time)); };
    };
    std::vector<MenuEntry> entries{
        {"images/icon/icon_menu_forge_03.png", opens(route::ItemUpgrade{}, kQuickSlide)},
        {"images/icon/icon_menu_forge_02.png", opens(route::ItemCreate{}, kQuickSlide)},
        {"images/icon/icon_menu_forge_01.png", opens(route::ItemDismantle{}, kQuickSlide)},
        {"images/icon/icon_inventory.png", opens(route::Inventory2{}, kQuickSlide)},
        {"images/icon/icon_guide.png", opens(route::Collection{}, kQuickSlide)},
        {"images/icon/icon_menu_jewel_inforce.png", opens(route::JewelUpgrade{}, kSlowSlide)}};
    if (!game_.build.gachaVisible) {
        // Goes at the end, so that the entries before it, crafting among them, keep their places.
        entries.push_back(
            {"images/icon/icon_menu_making_heroitem.png", opens(route::ItemGacha{}, kSlowSlide)});
    }
    // The number of plates comes from the list, so it fits with six entries as well as seven.
    const MenuRow row = addMenuRow(
        canvas(), entries, {.pitch = kIconPitch, .plates = static_cast<int>(entries.size())});
    game_.tutorial.getTarget("Icon_make", row.icons[kCraftingIcon]);
}

void ForgePage::addCornerButtons() {
    canvas().imageButton("images/icon/bg_Btn_1.png", kHelpButton,
                         [this] { helpInfofcn(game_, HelpTopic::Forge); });
    // Unlike the menu, this leaves the page by moving to another one instead of opening something
    // above it.
    const auto close =
        canvas().imageButton("images/icon/bg_Btn_2.png", kBackButton,
                             [this] { game_.navigation.movePage(route::Base{}, fade(100)); },
                             {.sound = Click::OutClose});
    game_.tutorial.getTarget("close_button", close);
}

}  // namespace brimhold::items
