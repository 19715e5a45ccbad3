/*
 * Shows the current formation and lets the player choose another from a drop list. The button
 * opens and closes the list, whose entries are built afresh at each opening. A tap on a formation
 * goes through choose() to the owner's callback, while the extra last entry leads to the offer of
 * one more formation. The hint and the list take turns: opening hides the hint and closing shows
 * it.
 */
#include "formation/editor/formation_picker.h"

#include <fmt/format.h>

#include "data/player_data.h"
#include "formation/rules/party_rules.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "texts/battle_position.h"

namespace brimhold::formation {
namespace {

namespace words = text::battle_position;

constexpr Point kButton{234, 96};
constexpr Point kCaption{346, 96};
constexpr Point kHint{320, 140};
constexpr Size kHintSize{220, 28};
constexpr float kHintRounding = 10;
constexpr float kHintOpacity = 0.65F;
constexpr Point kPanelTop{320, 124};
constexpr float kLabelWidth = 150;
constexpr Millis kUpgradeSlide = 150;

// The first formation has a name of its own; those bought later are numbered with strokes.
std::string formationLabel(const Texts& texts, int number) {
    if (number == 1) {
        return texts(words::kBasicFormation);
    }
    // Formation 3 gets the stem and "II". The number must be at least 1, because number - 1 is the
    // length of the string.
    return texts(words::kFormationStem) + std::string(number - 1, 'I');
}

}  // namespace

FormationPicker::FormationPicker(Game& game, int current, std::function<void(int)> onChoose)
    : Widget(game), current_(current), onChoose_(std::move(onChoose)) {
    name = "picker";
    canvas().image("images/icon/button_blue.png", kCaption);
    caption_ = canvas().text(
        formationLabel(game_.texts, current_), kCaption,
        {.size = 21, .bold = true, .maxWidth = kLabelWidth, .outline = 1.5F, .name = "formation"});
    // A second tap closes the list. openPanel() names this button among the spared ones, so that
    // the tap reaches it while the list is open.
    button_ = canvas().imageButton("images/button/button_add_array.png", kButton,
                                   [this] { panel_ ? panel_->close() : openPanel(); },
                                   {.name = "choose_formation"});

    hint_ = canvas().group(kHint, "picker_hint");
    hint_.rect({}, kHintSize, kBlack, {.alpha = kHintOpacity, .cornerRadius = kHintRounding});
    hint_.text(words::kChooseFormation, {},
               {.size = 18, .fill = palette::kCream, .maxWidth = kHintSize.width - kHintRounding});
    showHint(false);
}

void FormationPicker::openPanel() {
    showHint(false);
    // Read at each opening, so that a formation gained since the last one is listed.
    const FormationChoice choice = formationChoice(game_.data.formations);
    std::vector<DropEntry> entries;
    for (int number = 1; number <= choice.usable; ++number) {
        entries.push_back({formationLabel(game_.texts, number)});
    }
    if (choice.canAdd) {
        entries.push_back({words::kAddFormation, palette::kOrange});
    }
    // Entries count from 0 and formations from 1. With three usable, entries 0 to 2 choose
    // formations 1 to 3, and entry 3 is the offer added above. The count is copied because choice
    // is gone by the time of the tap.
    const auto chosen = [this, usable = choice.usable](int entry) {
        entry < usable ? choose(entry + 1) : offerAnother();
    };
    // A current formation beyond the usable ones has no entry, so nothing is marked.
    const auto marked = current_ <= choice.usable ? std::optional(current_ - 1) : std::nullopt;
    panel_ = openDropList(canvas(), {.top = kPanelTop,
                                     .entries = entries,
                                     .marked = marked,
                                     .frame = "images/layer/box_select.png",
                                     .highlight = "images/layer/image_select.png",
                                     .modal = false,
                                     .spared = {button_},
                                     .onChoose = chosen,
                                     .onClose = [this] { showHint(true); },
                                     .name = "formations"});
}

// Changes the caption and the current number without calling onChoose_, which suits an owner that
// already knows the number. choose() is the path that reports it.
void FormationPicker::show(int number) {
    current_ = number;
    caption_->setText(formationLabel(game_.texts, number));
}

void FormationPicker::choose(int number) {
    show(number);
    onChoose_(number);
}

// Nothing is chosen here: a yes opens the upgrade page, and the current formation stays as it is.
void FormationPicker::offerAnother() {
    game_.popups.confirm(scope(), words::kOfferFormation, [this] {
        game_.navigation.openOverlay(route::PositionUpgrade{}, slideUp(kUpgradeSlide));
    });
}

}  // namespace brimhold::formation
