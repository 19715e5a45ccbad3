/*
 * Fills a popup with the season's reward bands, one column for players and one for guilds.
 * openSeasonRewards makes the window and two scrolling lists, then hands every band of the specs
 * to drawBand as a new row in the column that isPersonal picks. A row shows its places, for
 * players a description, and the rubies earned. Nothing is sorted, so rows stand in the order of
 * the specs.
 */
#include "conquest/reports/season_rewards.h"

#include <fmt/core.h>

#include "common/widgets/tap_list.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::conquest {
namespace {

namespace words = text::guild;

// From the middle of the screen.
constexpr Size kWindowSize{890, 510};
// The two columns balance about the middle: this one runs from -415 to 115, the next from 135 to
// 415, which leaves 20 between them.
constexpr Box kPlayersColumn = Box::at({-415, -130}, {530, 265});
constexpr Box kGuildsColumn = Box::at({135, -130}, {280, 260});
constexpr float kHeadAbove = 24;
constexpr Point kNote{0, 158};
constexpr Point kOkButton{0, 208};

constexpr float kRowPitch = 50;
constexpr float kRowGap = 4;
// On either side of a row. The scroll bar stands in it.
constexpr float kRowMargin = 10;
// From a row's left edge, or from its right.
constexpr float kPlacesX = 66;
constexpr float kPlacesWidth = 116;
constexpr float kDescriptionX = 140;
constexpr float kDescriptionWidth = 260;
// Negative because it counts back from the right edge, which keeps the rubies in line there
// whatever the column's width.
constexpr float kRubyX = -104;
constexpr float kRubiesX = -82;
constexpr float kRubiesWidth = 74;

// Type 1 is for players; any other value counts as a guild's.
bool isPersonal(const ConquerRewardSpec& band) {
    return band.scr_type == 1;
}

void drawBand(const Canvas& row, float columnWidth, const ConquerRewardSpec& band) {
    // x counts from the row's middle, so `left` is negative and -left is the right edge. The guild
    // column of 280 gives a width of 260 and a left of -130: the ruby stands at 26 and its number
    // begins at 48.
    const float width = columnWidth - 2 * kRowMargin;
    const float left = -width / 2;
    const bool isFirst = band.min_rank == 1;
    row.image(isFirst ? "images/layer/list_war_reward_1st.png" : "images/layer/list_war_reward.png",
              {}, {.size = Size{width, kRowPitch - kRowGap}});
    if (isFirst) {
        row.image("images/icon/text_1st.png", {left + kPlacesX, 0});
    } else {
        row.text(rewardPlaces(row.game().texts, band), {left + kPlacesX, 0},
                 {.size = text_size::kBody,
                  .bold = true,
                  .fill = palette::kGold,
                  .maxWidth = kPlacesWidth});
    }
    // Guild rows go without: at 260 wide, a description that starts at 140 would run into the ruby
    // at 156.
    if (isPersonal(band)) {
        row.text(band.scr_text.empty() ? "-" : band.scr_text, {left + kDescriptionX, 0},
                 {.size = text_size::kBody,
                  .align = Align::Left,
                  .fill = palette::kCream,
                  .maxWidth = kDescriptionWidth});
    }
    row.image("images/icon/icon_giftbox_ruby.png", {-left + kRubyX, 0}, {.scale = 0.5F});
    row.text(band.scr_ruby, {-left + kRubiesX, 0},
             {.size = text_size::kLead,
              .bold = true,
              .align = Align::Left,
              .fill = palette::kRed,
              .maxWidth = kRubiesWidth});
}

Handle<TapList> addColumn(const Canvas& window, Box area, TextId head, std::string name) {
    window.text(head, {area.center().x, area.top - kHeadAbove},
                {.size = text_size::kLead, .bold = true, .fill = palette::kCream});
    return window->add<TapList>(
        window.game(),
        TapListOptions{
            .area = area, .pitch = {0, kRowPitch}, .scrollBar = true, .name = std::move(name)});
}

}  // namespace

std::string rewardPlaces(const Texts& texts, const ConquerRewardSpec& band) {
    // A max_rank of 0 leaves the band without an end.
    const bool isOpenEnded = band.max_rank == 0;
    if (isPersonal(band) && isOpenEnded) {
        return texts(words::kAllOtherPlaces);
    }
    // Guild bands of 2 to 2 and of 2 to 0 both read as 2 with the ending; 2 to 5 falls through to
    // "2~5".
    if (!isPersonal(band) && (isOpenEnded || band.min_rank == band.max_rank)) {
        return std::to_string(band.min_rank) + texts(words::kAfterPlaces);
    }
    return fmt::format("{}~{}{}", band.min_rank, band.max_rank, texts(words::kAfterPlaces));
}

void openSeasonRewards(Game& game) {
    const auto popup = openModal(game, {.frame = "images/layer/popup_war_reward.png",
                                        .size = kWindowSize,
                                        .title = words::kSeasonRewards,
                                        .dim = 0.2F,
                                        .name = "season_rewards"});
    const Canvas window = popup->window();
    const auto players = addColumn(window, kPlayersColumn, words::kPlayers, "players");
    const auto guilds = addColumn(window, kGuildsColumn, words::kGuild, "guilds");
    for (const ConquerRewardSpec& band : game.data.specs.varnConquerReward()) {
        if (isPersonal(band)) {
            // The width has to be that of the list that gave the cell, as drawBand works out both
            // edges from it.
            drawBand(players->addCell(), kPlayersColumn.width(), band);
        } else {
            drawBand(guilds->addCell(), kGuildsColumn.width(), band);
        }
    }
    window.text(
        words::kRewardsNote, kNote,
        {.size = text_size::kLabel, .fill = palette::kMuted, .maxWidth = kWindowSize.width - 60});
    window.labelledButton({.text = words::kCloseRewards}, kOkButton, popup->soleCloser(),
                          {.name = "ok"});
}

}  // namespace brimhold::conquest
