/*
 * Shows the season's ranking: a list with a tab each for players and guilds, the standings of the
 * player and their guild, and the time left. create builds all that needs no reply, and enter then
 * asks for the ranking. The reply is kept in ranking_, from which the list and the standings are
 * drawn, so switching tabs sends no further request. Until it has come, a tab changes only its
 * mark and the heading of the name column.
 */
#include "conquest/reports/ranking_page.h"

#include <fmt/core.h>

#include "common/widgets/countdowns.h"
#include "common/widgets/tap_list.h"
#include "conquest/reports/season_rewards.h"
#include "conquest/reports/territory_popup.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::conquest {
namespace {

namespace words = text::guild;

constexpr Point kPlayersTab{106, 156};
constexpr Point kGuildsTab{246, 156};
constexpr Point kListPanel{290, 393};
constexpr Point kHeading{54, 212};
constexpr float kHeadingWidth = 320;
constexpr Point kRewardsButton{468, 212};
constexpr Box kList = Box::at({44, 276}, {492, 318});
// The heads are centred on x 290, which is also the middle of the list (44 plus half of 492). That
// is why the column offsets below serve for the heads as well as for the rows; moving one without
// the other would put them out of line.
constexpr Point kColumnHeads{290, 256};
// At a height of 318 the list shows about five rows at once.
constexpr float kRowPitch = 62;
constexpr Point kMapButton{780, 93};

// From the middle of a row.
constexpr Point kPlace{-196, 0};
// The columns, from the middle of a row, follow each other without overlap: the place ends at
// -161, the name runs from -150 to 36, the castles from 42 to 122 and the points from 128 to 224.
// Widening one means moving its neighbours.
constexpr float kPlaceWidth = 70;
constexpr Point kName{-150, 0};
constexpr float kNameWidth = 186;
constexpr Point kCastles{82, 0};
constexpr float kCastlesWidth = 80;
constexpr Point kPoints{176, 0};
constexpr float kPointsWidth = 96;

constexpr Point kSeasonBox{746, 180};
constexpr Point kSeasonCaption{0, -24};
constexpr Point kSeasonLeft{0, 18};
constexpr float kSeasonWidth = 330;

constexpr Point kOwnBox{746, 326};
constexpr Point kGuildBox{746, 514};
// From the middle of either.
constexpr Point kBoxMark{-146, -60};
constexpr Point kBoxTitle{-116, -60};
constexpr float kBoxTitleWidth = 270;
constexpr Point kFirstFigure{0, -14};
// The three lines of a box lie at -14, 23 and 60.
constexpr float kFigurePitch = 37;
// Labels begin this far to the left of the middle and figures end as far to the right. With 150
// for each, a gap of 12 remains between them.
constexpr float kFigureEdge = 156;
constexpr float kFigureWidth = 150;

constexpr Millis kScrollToTop = 150;

// Indexed by place less one; the length also decides from which place on a number is written.
constexpr std::array<std::string_view, 3> kBadges{"images/icon/arena_i_text_1st.png",
                                                  "images/icon/arena_i_text_2nd.png",
                                                  "images/icon/arena_i_text_3rd.png"};

std::string placeText(const Texts& texts, int place) {
    return std::to_string(place) + texts(words::kAfterOwnPlace);
}

// Days, hours and minutes: "3d 4 : 15".
std::string seasonLeft(const Texts& texts, std::int64_t seconds) {
    // 274500 seconds part into 3 days, 4 hours and 15 minutes, and odd seconds are not shown. On
    // the last day the day part falls away: 900 seconds read "0 : 15".
    const TimeParts left = timeFormD(seconds);
    const std::string clock = fmt::format("{} : {}", left.h, left.min);
    return left.day == 0 ? clock
                         : fmt::format("{}{}  {}", left.day, texts(words::kAfterDays), clock);
}

// The common look of the texts in a row. It leaves the alignment at its default, which drawLeader
// changes for the name.
TextOptions figureStyle(Fill fill, float maxWidth, std::string name) {
    return {.size = text_size::kBody,
            .bold = true,
            .fill = fill,
            .maxWidth = maxWidth,
            .name = std::move(name)};
}

void drawLeader(const Canvas& row, int place, const Leader& leader) {
    row.image("images/layer/list_war_rank.png");
    // Places count from 1, so 1 to 3 take the badges 0 to 2, and place 4 is the first in digits. A
    // place of 0 would index before the array.
    if (place <= std::ssize(kBadges)) {
        row.image(kBadges[place - 1], kPlace);
    } else {
        row.text(placeText(row.game().texts, place), kPlace,
                 figureStyle(palette::kGold, kPlaceWidth, "place"));
    }
    TextOptions nameStyle = figureStyle(palette::kCream, kNameWidth, "name");
    nameStyle.align = Align::Left;
    nameStyle.systemFont = true;
    // An entry without a name still gets its row, as its place and figures count.
    row.text(leader.name.empty() ? "--" : leader.name, kName, nameStyle);
    row.text(leader.castle_cnt, kCastles, figureStyle(palette::kCream, kCastlesWidth, "castles"));
    row.text(leader.c_point, kPoints, figureStyle(palette::kRed, kPointsWidth, "points"));
}

// The figures are the place, the castles and the points.
void drawStanding(const Canvas& box, TextId title, std::string_view mark,
                  const std::array<std::string, 3>& figures) {
    // Matched to the figures by position, so a change of order here has to be made in both calls
    // in addStandings too.
    constexpr std::array kLabels{words::kRanking, words::kCastlesHead, words::kPointsHead};
    box.image("images/layer/box_war_standing.png");
    box.image(mark, kBoxMark);
    box.text(title, kBoxTitle,
             {.size = text_size::kHeading,
              .bold = true,
              .align = Align::Left,
              .fill = palette::kGoldGradient,
              .maxWidth = kBoxTitleWidth});
    for (std::size_t i = 0; i < kLabels.size(); ++i) {
        const Canvas line = box.group(kFirstFigure + Point{0, kFigurePitch * i});
        line.text(kLabels[i], {-kFigureEdge, 0},
                  {.size = text_size::kBody,
                   .align = Align::Left,
                   .fill = palette::kMuted,
                   .maxWidth = kFigureWidth});
        line.text(figures[i], {kFigureEdge, 0},
                  {.size = text_size::kLead,
                   .bold = true,
                   .align = Align::Right,
                   .fill = palette::kCream,
                   .maxWidth = kFigureWidth,
                   .name = fmt::format("figure_{}", i + 1)});
    }
}

}  // namespace

// The route brings a remaining time, which would go stale while the page is open. Added to the
// server's clock it becomes a fixed moment: at 1000 with 600 to run, the season ends at 1600.
RankingPage::RankingPage(Game& game, const route::GuildRanking& params)
    : Page(game), seasonEnd_(game.serverClock.t() + params.remainTime) {}

void RankingPage::create() {
    window_ = addWindow({.title = words::kRanking, .help = HelpTopic::SeasonRanking, .dim = 0.2F});
    addTabs();
    addListPanel();
    addSeasonBox();
    // The territory map is not offered in this edition.
    const auto mapButton = window_.imageButton("images/icon/icon_force_map.png", kMapButton,
                                               [this] { openTerritoryMap(); });
    mapButton->visible = false;
}

void RankingPage::enter() {
    const auto show = [this](const RankingReply& reply) {
        // Has to come first, since showList and addStandings both read ranking_, the latter
        // without checking that it is there.
        ranking_ = reply;
        // Goes back to the players even if the other tab was tapped during the wait.
        showList(Tab::Players);
        addStandings();
    };
    // A refused request closes the page, which would otherwise have neither list nor standings.
    api::rank(game_, scope(), {show, {.wayOn = [this] { game_.navigation.hideOver(); }}});
}

void RankingPage::addTabs() {
    // Makes the function that draws a tab in its open or closed state. The label is captured by
    // value, as that function is used after faceOf has returned. The button inside gets no action
    // of its own; the choice of a tab is reported by the TabBar.
    const auto faceOf = [](TextId label) {
        return [label](const Canvas& face, bool open) {
            face.labelledButton(
                {.face = open ? "button_127x43_green" : "button_127x43", .text = label}, {});
        };
    };
    tabs_ = window_->add<TabBar<Tab>>(game_, [this](Tab tab) { showList(tab); });
    tabs_->addTab(Tab::Players, kPlayersTab, faceOf(words::kPlayers), "tab_players");
    tabs_->addTab(Tab::Guilds, kGuildsTab, faceOf(words::kGuild), "tab_guilds");
    // Only sets the mark; the list stays empty until the reply.
    tabs_->markOpen(Tab::Players);
}

void RankingPage::addListPanel() {
    window_.image("images/layer/box_war_rank.png", kListPanel);
    window_.text(words::kTopList, kHeading,
                 {.size = text_size::kHeading,
                  .bold = true,
                  .align = Align::Left,
                  .fill = palette::kGoldGradient,
                  .maxWidth = kHeadingWidth});
    window_.labelledButton({.face = "button_127x43_orange", .text = words::kRewards},
                           kRewardsButton, [this] { openSeasonRewards(game_); },
                           {.name = "rewards"});

    const Canvas heads = window_.group(kColumnHeads);
    const auto addHead = [&heads](TextId label, Point at, float width, Align align) {
        return heads.text(label, at,
                          {.size = text_size::kLabel,
                           .align = align,
                           .fill = palette::kMuted,
                           .maxWidth = width});
    };
    addHead(words::kPlaceHead, kPlace, kPlaceWidth, Align::Center);
    // The one head that is kept, because showList changes its text with the tab.
    nameHead_ = addHead(words::kPlayerHead, kName, kNameWidth, Align::Left);
    addHead(words::kCastlesHead, kCastles, kCastlesWidth, Align::Center);
    addHead(words::kPointsHead, kPoints, kPointsWidth, Align::Center);
    list_ = window_->add<TapList>(
        game_, TapListOptions{.area = kList, .pitch = {0, kRowPitch}, .scrollBar = true});
}

void RankingPage::addSeasonBox() {
    const Canvas box = window_.group(kSeasonBox);
    box.image("images/layer/box_war_season.png");
    box.text(words::kSeasonEndsIn, kSeasonCaption,
             {.size = text_size::kBody, .fill = palette::kCream, .maxWidth = kSeasonWidth});
    const auto label = box.text(
        "", kSeasonLeft,
        {.size = text_size::kTitle, .bold = true, .fill = palette::kRed, .name = "season_left"});
    // The label starts out empty and gets its text from the countdown, by way of seasonLeft.
    addCountdown(box, {.end = seasonEnd_, .label = label, .format = [this](std::int64_t seconds) {
                           return seasonLeft(game_.texts, seconds);
                       }});
}

void RankingPage::addStandings() {
    // The player's own figures are written as they are, zeros included, unlike those of the guild
    // below.
    const Standing& own = ranking_->my_rank;
    drawStanding(window_.group(kOwnBox, "own_standing"), words::kOwnStanding,
                 "images/icon/icon_war_lord.png",
                 {placeText(game_.texts, own.rank), std::to_string(own.castle_cnt),
                  std::to_string(own.c_point)});

    const Standing& guild = ranking_->guild_rank;
    // A guild figure of 0 means no standing and becomes a dash, without its unit; a rank of 4
    // gives the 4 followed by the unit.
    const auto orDash = [](std::int64_t figure, const std::string& unit = {}) {
        return figure == 0 ? "-" : std::to_string(figure) + unit;
    };
    drawStanding(window_.group(kGuildBox, "guild_standing"), words::kGuild,
                 "images/icon/icon_war_guild.png",
                 {orDash(guild.rank, game_.texts(words::kAfterGuildPlace)),
                  orDash(guild.castle_cnt), orDash(guild.c_point)});
}

void RankingPage::showList(Tab tab) {
    tabs_->markOpen(tab);
    nameHead_->setText(game_.texts(tab == Tab::Players ? words::kPlayerHead : words::kGuildName));
    // Tabs can be tapped before the reply. The mark and the heading are already right by then, and
    // enter calls this again once there is something to list.
    if (!ranking_) {
        return;
    }
    const std::vector<Leader>& leaders =
        tab == Tab::Players ? ranking_->top_rank : ranking_->g_top_rank;
    // The lists come with the best first, so the place is simply the index plus one.
    list_->fill(static_cast<int>(leaders.size()), [&leaders](const Canvas& row, int index) {
        drawLeader(row, index + 1, leaders[index]);
    });
    // A list scrolled down under one tab would otherwise open part of the way down under the
    // other.
    list_->view()->scrollTo(0, kScrollToTop);
}

void RankingPage::openTerritoryMap() {
    // The popup needs the server's date and the top guilds, both of which come with the ranking,
    // so a tap before the reply does nothing.
    if (ranking_) {
        canvas()->add<TerritoryPopup>(game_, ranking_->currentDate, ranking_->g_top_rank);
    }
}

}  // namespace brimhold::conquest
