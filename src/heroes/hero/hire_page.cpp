/*
 * Lets the player choose a kind of hero from a list, see its terms and pay for it. create() takes
 * the kinds once; refresh() rebuilds the list from the player's present data and ends in select(),
 * which redraws the panel. The panel reports the wanted offer to offer(), and a successful hire
 * leads back to refresh(). Cells, selection and panel all share one index into kinds_, so that
 * list must keep its order and size while the page lives.
 */
#include "heroes/hero/hire_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/heroes/hero_info.h"
#include "common/heroes/hero_tile.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "heroes/hero/api.h"
#include "heroes/hero/hire_panel.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/banners.h"
#include "shell/popups/popups.h"
#include "shell/tutorial/tutorial.h"
#include "texts/hero_hire.h"
#include "texts/lib_battle.h"

namespace brimhold::heroes {
namespace {

namespace words = text::hero_hire;

constexpr Point kListWindow{256, 371};
constexpr Point kPanelWindow{710, 371};
constexpr Box kList = Box::at({36, 176}, {440, 430});
constexpr Size kCellPitch{130, 140};
constexpr Point kHonorCaption{52, 154};
constexpr Point kHonorIcon{330, 154};
constexpr Point kHonorEnd{456, 154};
constexpr Point kSlogan{710, 154};
constexpr Point kSloganShadow{2, 2};
constexpr float kSloganWidth = 410;
constexpr Point kPortrait{0, -10};
constexpr Point kCellStars{0, 54};
constexpr Point kHireTag{0, 24};
constexpr float kHireTagWidth = 84;
constexpr Point kStory{294, 135};  // Within the panel.
// An index into the sorted list, so this is the third cell.
constexpr int kTutorialCell = 2;
constexpr Millis kCloseTime = 300;
constexpr Millis kShopSlide = 200;

Words shortageOf(Currency currency) {
    switch (currency) {
        case Currency::Honor:
            return words::kTooLittleHonor;
        case Currency::Ruby:
            return words::kNotEnoughRuby;
        default:
            return words::kNotEnoughGold;
    }
}

// "100 Honour + 6,000 Gold"
std::string priceList(const Texts& texts, const std::vector<Price>& prices) {
    // Amounts of zero are left out before joining, so 100 honour and no gold reads as the honour
    // alone, without a dangling plus sign. Currency codes count from 1 and the table of texts from
    // 0, hence the subtraction.
    std::vector<std::string> parts;
    for (const Price& price : prices) {
        if (price.amount > 0) {
            parts.push_back(texts(text::lib_battle::kRText[codeOf(price.currency) - 1],
                                  numberFormat(price.amount)));
        }
    }
    return join(parts, " + ");
}

}  // namespace

void HirePage::create() {
    kinds_ = game_.data.specs.specUnitInfo();
    // Stable, so kinds with an equal sort value keep the order in which the game data lists them.
    std::ranges::stable_sort(kinds_, {}, &UnitSpec::sort);
    // Without kinds there is nothing to select, and select() would read past the end of the list.
    // The page therefore stops before the frame is built, and the notice closes it.
    if (kinds_.empty()) {
        game_.popups.notice(scope(), words::kNobodyForHire,
                            [this] { game_.navigation.hideOver(kCloseTime); });
        return;
    }
    addFrame();
    refresh();
    game_.tutorial.check(TutorialArea::HeroHire);
}

void HirePage::addFrame() {
    window_ = addWindow({.titleImage = "images/menu/heroadmin_m_title.png",
                         .help = HelpTopic::HeroHire,
                         .closeTime = kCloseTime});
    window_.image("images/layer/win_hire_list.png", kListWindow);
    window_.image("images/layer/win_hire_panel.png", kPanelWindow);
    window_.image("images/menu/text_honor_now.png", kHonorCaption, {.anchor = anchor::kLeft});
    window_.image("images/icon/item_5_honor.png", kHonorIcon, {.scale = 0.7F});
    honor_ = window_.text("", kHonorEnd,
                          {.size = 24, .bold = true, .align = Align::Right, .name = "honor"});

    // The slogan is drawn twice with the same options except for the fill. The black copy goes
    // first, two units off, and serves as the shadow of the golden one.
    TextOptions slogan{.size = 22, .bold = true, .fill = kBlack, .maxWidth = kSloganWidth};
    window_.text(words::kSlogan, kSlogan + kSloganShadow, slogan);
    slogan.fill = palette::kGoldGradient;
    window_.text(words::kSlogan, kSlogan, slogan);

    list_ = window_->add<TapList>(
        game_, TapListOptions{.area = kList, .pitch = kCellPitch, .lanes = 3, .scrollBar = true});
}

// Rebuilds all cells, because a hire changes the honor, who is owned and what can still be paid
// for. The scroll offset and the selection survive the rebuild.
void HirePage::refresh() {
    honor_->setText(numberFormat(game_.data.player->p_f_point));
    const float offset = list_->offset();
    list_->clear();
    // Cells are added in the order of kinds_, since select() asks the list for the cell's center
    // by the same index.
    for (int index = 0; index < std::ssize(kinds_); ++index) {
        addCell(index);
    }
    list_->scrollTo(offset);
    select(selected_);
}

void HirePage::addCell(int index) {
    const UnitSpec& kind = kinds_[index];
    const Canvas cell = list_->addCell(fmt::format("kind_{}", kind.s_idx));
    cell.image("images/icon/box_hero.png", kPortrait);
    const auto portrait = addPortrait(cell, kind.s_img, kPortrait);
    // A kind that the player does not own yet is dimmed by a dark sheet of the portrait's own
    // size. The stars and the hire tag are added after it.
    if (!game_.data.heroes.findKind(kind.s_idx)) {
        cell.rect(kPortrait, portrait->size(), kBlack,
                  {.alpha = 0.6F, .cornerRadius = 8, .name = "not_owned"});
    }
    addClassStars(cell, kind.s_class, kCellStars);
    if (canHireNow(game_.data, kind)) {
        cell.image("images/icon/text_hire_possible.png", kHireTag);
        cell.text(words::kCanHire, kHireTag,
                  {.size = 18, .bold = true, .fill = palette::kYellow, .maxWidth = kHireTagWidth});
    }
    list_->onTap(portrait, "Menu_o", [this, index] {
        select(index);
        game_.tutorial.goNext("select_mira");
    });
    if (index == kTutorialCell) {
        game_.tutorial.getTarget("select_mira", portrait);
    }
}

// The old frame and panel are removed before new ones are made, so that one of each remains. The
// story button belongs to the panel and goes with it at the next choice. The index must lie within
// kinds_.
void HirePage::select(int index) {
    selected_ = index;
    selectionFrame_.remove();
    selectionFrame_ = list_->content().image("images/icon/frame_character_arrange.png",
                                             list_->cellCenter(index) + kPortrait);
    panel_.remove();
    panel_ = addHirePanel(window_, kinds_[index], [this](HireOffer chosen) { offer(chosen); });
    panel_.imageButton("images/icon/button_info2.png", kStory,
                       [this] { heroStory(canvas(), kinds_[selected_].s_idx); }, {.name = "story"});
}

void HirePage::offer(HireOffer offer) {
    // The confirmation below keeps this reference after the function has returned. That holds
    // because kinds_ is not touched again once create() has filled it.
    const UnitSpec& kind = kinds_[selected_];
    const std::vector<Price> prices = hirePrices(kind, offer);
    // Prices are tested in the order of hirePrices(), and the first that fails ends the attempt. A
    // player short of both honor and gold thus hears about the honor first, and the question is
    // asked only when every price can be met.
    for (const Price& price : prices) {
        if (!affordOrOfferShop(game_, scope(), price, shortageOf(price.currency), kShopSlide)) {
            return;
        }
    }
    const std::vector question{game_.texts(words::kReallyHire), priceList(game_.texts, prices)};
    game_.popups.confirm(scope(), question, [this, &kind, offer] {
        // The follow-up steps wait for the callback of the request. refresh() replaces the whole
        // panel, including the button that started the hire.
        api::heroEmploy(game_, scope(), kind, offer, [this] {
            completeMsg(game_, Success::Hired);
            game_.tutorial.goNext("hire_button");
            refresh();
            game_.tutorial.check(TutorialArea::HeroHire);
        });
    });
}

}  // namespace brimhold::heroes
