/*
 * Takes the popup from an empty map to the finished one. The constructor puts the bare world into
 * the view and asks for the territories; show() then takes the reply, fills the legend and either
 * loads the picture saved for that date or lets drawPicture plot it in timed steps, after which
 * finishPicture saves it. world_ is shared with the view, so the plotting happens on the picture
 * that is on the screen. Whichever way it goes, windowButtons_ with the close button appear at the
 * end.
 */
#include "conquest/reports/territory_popup.h"

#include <fmt/core.h>

#include <algorithm>

#include "conquest/reports/territory_picture.h"
#include "conquest/reports/territory_view.h"
#include "conquest/war/war_rules.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "engine/render/picture_file.h"
#include "shell/language/texts.h"
#include "shell/popups/help_popup.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::conquest {
namespace {

namespace words = text::guild;

constexpr Point kWindow{480, 345};
constexpr Point kTitle{48, 98};
constexpr Point kHelpButton{848, 93};
constexpr Point kCloseButton{916, 93};
constexpr Point kMap{300, 370};
constexpr Point kZoomButton{512, 560};
constexpr Point kOwnToggle{756, 160};
constexpr Point kOwnCheck{-136, 0};  // From the toggle's middle, as is the next.
constexpr Point kOwnLabel{-108, 0};
constexpr float kOwnLabelWidth = 250;

constexpr Point kFirstEntry{606, 228};
constexpr Size kEntryPitch{180, 60};
constexpr int kEntriesInColumn = 5;
// From the middle of an entry's square.
constexpr Size kSwatch{30, 30};
constexpr Point kEntryPlace{24, -12};
constexpr Point kEntryName{24, 11};
constexpr float kEntryWidth = 130;

constexpr std::array<Point, 2> kNotes{{{590, 530}, {590, 582}}};
constexpr Size kNoteSize{340, 48};
constexpr Color kNoteGrey = Color::hex(0x9a9a9a);

constexpr float kWaitTextSize = 30;
constexpr Point kSecondWaitLine{0, 40};
constexpr Millis kPlotStep = 50;

constexpr int kUsualWorldSide = 984;
constexpr int kLargestWorldSide = 4096;

// Takes the side from the war settings, or 984 when they are missing or hold no positive value.
// The cap bounds the memory: at four bytes a pixel, 4096 squared is already 64 MiB.
int worldSide(const Specs& specs) {
    const ConquerSetInfoSpec* settings = warSettings(specs.getConquerSetInfo());
    return settings != nullptr && settings->grid_max > 0
               ? std::min(settings->grid_max, kLargestWorldSide)
               : kUsualWorldSide;
}

}  // namespace

TerritoryPopup::TerritoryPopup(Game& game, std::string currentDate, std::vector<Leader> g_top_rank)
    : Modal(game, {.dim = 0.2F, .name = "territory_map"}),
      currentDate_(std::move(currentDate)),
      g_top_rank_(std::move(g_top_rank)),
      world_(std::make_shared<Texture>(bareWorld(worldSide(game.data.specs)))) {
    addFrame();
    // The view must exist before addControls and the request, since the buttons and show() work on
    // it. Its side is the picture's width, one pixel to a cell.
    view_ = add<TerritoryView>(game_, kMap, world_->pixels().width);
    view_->show(world_);
    addControls();
    api::territoriesOf(
        game_, scope(), currentDate_, [this](const Territories& reply) { show(reply); }, closer());
}

void TerritoryPopup::addFrame() {
    canvas().image("images/layer/bg.png", kWindow);
    canvas().image("images/layer/bg_xxl.png", kWindow);
    canvas().text(words::kTerritories, kTitle,
                  {.size = text_size::kTitle,
                   .bold = true,
                   .align = Align::Left,
                   .fill = palette::kGoldGradient,
                   .outline = 2});
    canvas().image("images/layer/frame_force_map.png", kMap);

    windowButtons_ = canvas().group();
    // Stays so through the request and the drawing; show() or finishPicture() turns the whole
    // group on.
    windowButtons_->visible = false;
    windowButtons_.imageButton("images/icon/button_info.png", kHelpButton,
                               [this] { helpInfofcn(game_, HelpTopic::TerritoryMap); });
    windowButtons_.imageButton("images/icon/button_close.png", kCloseButton, closer(),
                               {.sound = Click::Out});
}

void TerritoryPopup::addControls() {
    const Canvas toggle = canvas().group(kOwnToggle);
    toggle.image("images/menu/box_my_castle_info.png");
    toggle.image("images/icon/box_war_tick.png", kOwnCheck);
    toggle.text(words::kShowOwnCastles, kOwnLabel,
                {.size = text_size::kBody,
                 .bold = true,
                 .align = Align::Left,
                 .fill = palette::kCream,
                 .maxWidth = kOwnLabelWidth});
    const auto check = toggle.image("images/icon/icon_war_tick.png", kOwnCheck, {.name = "tick"});
    check->visible = false;
    // The tick is read back from the view after the switch, so it follows the view's state and
    // keeps none of its own.
    const auto blink = [this, check] {
        view_->toggleBlinking();
        check->visible = view_->isBlinking();
    };
    canvas().button(toggle, blink, {.bounce = false, .name = "own_toggle"});

    const auto zoom =
        canvas().labelledButton({.face = "button_force_zoom", .text = "X 1"}, kZoomButton);
    const auto toggleZoom = [this, zoom] {
        view_->toggleZoom();
        zoom->text->setText(view_->isZoomed() ? "X 2" : "X 1");
    };
    canvas().button(zoom, toggleZoom, {.name = "zoom"});
}

// The territories name guilds by id alone, so the name comes from the ranking that the popup was
// opened with. The dashes stand for a place that no guild fills, a guild missing from that
// ranking, or an empty name.
std::string TerritoryPopup::guildName(std::size_t index) const {
    if (index >= territories_.guilds.size()) {
        return "--";
    }
    const auto guild =
        std::ranges::find(g_top_rank_, territories_.guilds[index].ucg_idx, &Leader::ucg_idx);
    return guild == g_top_rank_.end() || guild->name.empty() ? "--" : guild->name;
}

void TerritoryPopup::addLegend() {
    for (int i = 0; i < kLeadingGuilds; ++i) {
        // Fills the first column downwards, then the second: an i of 7 gives column 1 and row 2,
        // an offset of 180 and 120, so the entry's square is at 786, 348.
        const int column = i / kEntriesInColumn;
        const Point offset{kEntryPitch.width * column, kEntryPitch.height * (i % kEntriesInColumn)};
        const Canvas entry = canvas().group(kFirstEntry + offset, fmt::format("legend_{}", i + 1));
        // The same index picks the colour in drawPicture, which ties the square to the castles on
        // the map.
        entry.rect({}, kSwatch, kGuildColours[i], {.cornerRadius = 4, .strokeWidth = 1});
        entry.text(std::to_string(i + 1) + game_.texts(words::kAfterLegendPlace), kEntryPlace,
                   {.size = text_size::kNote, .align = Align::Left, .fill = palette::kMuted});
        entry.text(guildName(i), kEntryName,
                   {.size = text_size::kLabel,
                    .bold = true,
                    .align = Align::Left,
                    .fill = palette::kCream,
                    .maxWidth = kEntryWidth,
                    .systemFont = true,
                    .name = "name"});
    }
    const std::array notes{words::kTerritoriesNote, words::kTerritoriesAge};
    for (std::size_t i = 0; i < notes.size(); ++i) {
        const auto note = canvas().text(notes[i], kNotes[i],
                                        {.size = text_size::kNote,
                                         .align = Align::Left,
                                         .fill = kNoteGrey,
                                         .width = kNoteSize.width});
        limitHeight(*note, kNoteSize.height);
    }
}

void TerritoryPopup::show(const Territories& territories) {
    // Stored before anything else, because addLegend, by way of guildName, and later drawPicture
    // read it from the member.
    territories_ = territories;
    addLegend();
    view_->setOwnCastles(territories_.own);
    const auto file = territoryFile(game_, currentDate_);
    // A file counts only if pictureSize finds a size in it; otherwise the picture is plotted
    // afresh. With neither a file nor guilds the bare world stays.
    if (file && pictureSize(*file)) {
        view_->show(game_.engine.textures.load(*file));
    } else if (!territories_.guilds.empty()) {
        drawPicture();
        // The buttons wait for finishPicture, so the line at the end must not run on this path.
        return;
    }
    windowButtons_->visible = true;
}

// Guild by guild, so that the player sees the map fill.
void TerritoryPopup::drawPicture() {
    waitLayer_ = canvas().group(game_.screen.center(), "drawing");
    waitLayer_.dim(0.5F);
    const TextOptions style{.size = kWaitTextSize, .bold = true, .outline = 2};
    waitLayer_.text(words::kDrawingMap, {}, style);
    waitLayer_.text(words::kWaitForMap, kSecondWaitLine, style);

    // `next` lives in the closure and moves on by one guild a step; ten guilds take about half a
    // second. The list must not be empty, since the first step reads entry 0 without asking;
    // show() sees to that.
    const auto plotNext = [this, next = std::size_t{0}]() mutable {
        plotCastles(world_->edit(), territories_.guilds[next].xy, kGuildColours[next]);
        if (++next == territories_.guilds.size()) {
            finishPicture();
        }
    };
    // There are as many runs as guilds, so the run that finishes the picture is also the last.
    scope().every(kPlotStep, plotNext, static_cast<int>(territories_.guilds.size()));
}

// A picture that cannot be saved is drawn again the next time.
void TerritoryPopup::finishPicture() {
    if (const auto file = territoryFile(game_, currentDate_)) {
        writePng(world_->pixels(), *file);
    }
    waitLayer_.remove();
    windowButtons_->visible = true;
}

}  // namespace brimhold::conquest
