/*
 * Takes a guild name from the player and asks the server to found the guild for rubies. The
 * constructor lays out the name field, a scrolling guide and the button that runs confirm(). That
 * method ends typing, checks the name and the rubies, and asks once more before found() sends the
 * request. Success closes the popup and then tells the caller, while a refusal keeps it open for
 * another name.
 */
#include "guild/finder/creation_popup.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/widgets/name_field.h"
#include "data/player_data.h"
#include "guild/api.h"
#include "guild/typing.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/toolkit/sheets.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

// From the middle of the window.
constexpr Point kHeading{0, -170};
constexpr Point kField{0, -112};
constexpr Size kFieldSize{340, 50};
constexpr Box kGuide{-250, -68, 250, 122};
constexpr Point kGuideText{16, 10};
constexpr Point kCreateButton{0, 166};

}  // namespace

CreationPopup::CreationPopup(Game& game, int cost, std::function<void(bool)> onTyping,
                             Action onFounded)
    : Modal(game, {.frame = "images/layer/popup_guild_create.png",
                   .closeButton = true,
                   .name = "creation_popup"}),
      cost_(cost),
      onFounded_(std::move(onFounded)),
      check_(nameCheck(game)) {
    window().text(words::kEnterName, kHeading,
                  {.size = text_size::kHeading,
                   .bold = true,
                   .fill = palette::kGoldGradient,
                   .maxWidth = kFieldSize.width,
                   .outline = 2});
    window().image("images/menu/box_guild_field.png", kField, {.size = kFieldSize});
    field_ = addNameField(window(), {.position = kField,
                                     .size = kFieldSize,
                                     .placeholder = words::kNameHint,
                                     .rules = check_.rules(),
                                     .onFocus = onTyping,
                                     .name = "guild_name"});
    // Closing with the keyboard still up would otherwise leave the caller believing that typing
    // goes on.
    onClose = [onTyping] { onTyping(false); };
    addGuide();
    window().labelledButton({.face = "button_157x43_orange", .text = words::kFound}, kCreateButton,
                            [this] { confirm(); }, {.name = "found"});
}

void CreationPopup::addGuide() {
    const Texts& texts = game_.texts;
    const std::vector lines{
        texts(words::kGuideName),
        texts(words::kGuideNameStays),
        texts(words::kGuideCostBefore) + std::to_string(cost_) + texts(words::kGuideCostAfter),
        texts(words::kGuideMaster),
        texts(words::kGuideFlag),
        texts(words::kGuideStones)};
    window().image("images/layer/win_in.png", kGuide.center(), {.size = kGuide.grown(4).size()});
    const auto view = window().scrollView(
        {.area = kGuide, .padding = kGuideText.y, .scrollBar = scrollBarOption(game_)});
    // The text is inset by 16 on the left and right, so lines wrap at 500 - 2 * 16 = 468.
    window()
        .on(view->content())
        .text(lines, kGuideText,
              {.size = text_size::kBody,
               .align = Align::Left,
               .fill = palette::kCream,
               .width = kGuide.width() - 2 * kGuideText.x,
               .fromTop = true});
}

void CreationPopup::confirm() {
    if (!finishTyping(game_)) {
        return;
    }
    // In the simulator the name is made from p_idx, and the name check, the ruby comparison and
    // the question are passed over.
    if (isWindowsSimulator(game_)) {
        found(fmt::format("길드{}", game_.data.player->p_idx));
        return;
    }
    const std::string guildName = field_->text();
    if (!check_.checkGuildText(guildName)) {
        return;
    }
    // The empty name comes before the rubies, so a player who lacks both is first asked for a
    // name. A balance equal to the cost is enough: at a cost of 500, 500 rubies lead to the
    // question and 499 to the shop.
    if (guildName.empty()) {
        game_.popups.notice(words::kEnterName);
    } else if (game_.data.player->p_ruby < cost_) {
        offerRubies();
    } else {
        // The name goes into the action as a copy, because the action runs after this method has
        // returned.
        game_.popups.confirm(scope(), words::kReallyFound, [this, guildName] { found(guildName); });
    }
}

void CreationPopup::offerRubies() {
    game_.popups.notice(scope(), std::array{words::kNoRubies, words::kToShop}, [this] {
        close();
        openShop(game_, ShopTab::Rubies);
    });
}

void CreationPopup::found(const std::string& guildName) {
    const auto founded = [this] {
        close();
        onFounded_();
    };
    // The refused name is wiped at once, but the field takes the focus only after the message has
    // been dismissed.
    const auto refused = [this](const std::string& msg) {
        field_->setText({});
        game_.popups.notice(scope(), msg, [this] { field_->focus(); });
    };
    api::guildCreate(game_, scope(), guildName, {founded, {.onRefused = refused}});
}

}  // namespace brimhold::guild
