/*
 * Puts a flag together from two separate choices and sends the matching row of the flag specs. The
 * constructor sets choice_ to the present flag, takes the pictures from the spec table and makes
 * the two strips. A tap changes only choice_ and the place of the strip's frame. Nothing is sent
 * until the OK button calls send, which looks up the row for the chosen pair and closes the popup
 * once the request succeeds.
 */
#include "guild/popups/flag_editor.h"

#include <cmath>

#include "common/widgets/guild_flag.h"
#include "common/widgets/tap_list.h"
#include "data/player_data.h"
#include "guild/api.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

// From the middle of the window.
constexpr float kClothsY = -92;
constexpr float kPatternsY = 62;
constexpr float kLabelAboveStrip = 72;
constexpr Point kNote{0, 150};
constexpr Point kOkButton{0, 204};

constexpr float kEntryPitch = 110;
constexpr int kWholeEntriesInSight = 5;
// A part of the next entry shows that the strip goes on.
constexpr float kGlimpse = 66;
constexpr Size kStripSize{kWholeEntriesInSight * kEntryPitch + kGlimpse, 104};
constexpr float kWellMargin = 4;
constexpr Size kClothSize{60, 66};
constexpr Size kPatternSize{66, 66};
constexpr Size kTapArea{96, 96};

}  // namespace

FlagEditor::FlagEditor(Game& game, int scgf_idx, Action onFlagChanged)
    : HallPopup(game, "images/layer/popup_flag_modify.png", words::kGuildFlag, "guild_Popup_Flag"),
      onFlagChanged_(std::move(onFlagChanged)) {
    const std::vector<ConquerGuildFlagSpec>& flags = game_.data.specs.specConquerGuildFlag();
    // An index that matches no spec leaves the choice at the first cloth and the first pattern.
    if (const ConquerGuildFlagSpec* present = findGuildFlag(flags, scgf_idx)) {
        choice_ = {present->flag_type, present->pattern_type};
    }
    std::vector<std::string> cloths;
    std::vector<std::string> patterns;
    // The flags form a square: a block of rows for each cloth, and in it a row for each pattern.
    const std::size_t side = floorToInt(std::sqrt(flags.size()));
    // With 9 rows side is 3: the cloths come from rows 0, 3 and 6, the start of each block, and
    // the patterns from rows 6, 7 and 8, the last block. This rests on the order of the table.
    for (std::size_t place = 0; place < side; ++place) {
        cloths.push_back(guildFlagArt(flags[place * side]).cloth);
        patterns.push_back(guildFlagArt(flags[(side - 1) * side + place]).pattern);
    }
    addStrip({kClothsY, words::kCloth, cloths, kClothSize, &FlagChoice::fPoint, "cloths"});
    addStrip(
        {kPatternsY, words::kPattern, patterns, kPatternSize, &FlagChoice::pPoint, "patterns"});
    window().text(
        words::kFlagNote, kNote,
        {.size = text_size::kLabel, .fill = palette::kCream, .maxWidth = kStripSize.width});
    window().labelledButton({.text = words::kOk}, kOkButton, [this] { send(); }, {.name = "save"});
}

void FlagEditor::addStrip(const Strip& strip) {
    const Box area = Box::around({0, strip.y}, kStripSize);
    window().text(
        strip.label, {area.left, strip.y - kLabelAboveStrip},
        {.size = text_size::kBody, .bold = true, .align = Align::Left, .fill = palette::kGold});
    window().image("images/layer/win_in.png", area.center(),
                   {.size = area.grown(kWellMargin).size()});
    const auto list = window()->add<TapList>(game_, TapListOptions{.area = area,
                                                                   .axis = Axis::Horizontal,
                                                                   .pitch = {kEntryPitch, 0},
                                                                   .scrollBar = true,
                                                                   .name = strip.name});
    // `chosen` points to the half of choice_ that this strip sets, so one routine serves both
    // strips.
    const int start = choice_.*strip.chosen;
    // Choices count from 1 and cells from 0, hence start - 1.
    const auto frame =
        list->content().image("images/icon/frame_flag_select.png", list->cellCenter(start - 1));
    for (const std::string& picture : strip.pictures) {
        const Canvas cell = list->addCell();
        // An entry without a picture still gets its cell and tap area, which keeps the numbers of
        // later entries right.
        if (!picture.empty()) {
            cell.image(picture, {}, {.size = strip.pictureSize});
        }
        list->onTap(cell.area({}, kTapArea), "Menu_o",
                    [this, frame, cell, chosen = strip.chosen, number = list->cellCount()] {
                        choice_.*chosen = number;
                        frame->setPosition(cell->position());
                    });
    }
    // With 7 entries the content is 836 long against 616 in sight, leaving 220 to scroll, or two
    // entries. A start of 7 scrolls by just that and puts entry 7 in the last whole place; a start
    // up to 5 needs no scrolling.
    list->view()->setContentLength(kEntryPitch * list->cellCount() + kGlimpse);
    list->scrollTo(-kEntryPitch * std::max(start - kWholeEntriesInSight, 0));
}

void FlagEditor::send() {
    const std::vector<ConquerGuildFlagSpec>& flags = game_.data.specs.specConquerGuildFlag();
    const auto flag = std::ranges::find_if(flags, [this](const ConquerGuildFlagSpec& row) {
        return row.flag_type == choice_.fPoint && row.pattern_type == choice_.pPoint;
    });
    // The strips are set independently, so a pair may have no row. The popup then stays open for
    // another choice.
    if (flag == flags.end()) {
        tell(words::kNoSuchFlag);
        return;
    }
    const auto changed = [this] {
        // The callback belongs to this popup, so it runs before the popup is closed.
        onFlagChanged_();
        close();
    };
    api::guildFlag(game_, scope(), flag->scgf_idx, {changed, tellingRefusal()});
}

}  // namespace brimhold::guild
