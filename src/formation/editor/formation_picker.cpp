#include "formation/editor/formation_picker.h"

#include <fmt/format.h>

#include "data/player_data.h"
#include "engine/input/touch.h"
#include "engine/screen.h"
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
constexpr Size kEntrySize{204, 44};
constexpr float kPanelMargin = 8;
constexpr float kLabelWidth = 150;
constexpr Millis kUpgradeSlide = 150;

// The first formation has a name of its own; those bought later are numbered with strokes.
std::string formationLabel(const Texts& texts, int number) {
    if (number == 1) {
        return texts(words::kBasicFormation);
    }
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
    button_ = canvas().imageButton("images/button/button_add_array.png", kButton,
                                   [this] { panel_ ? closePanel() : openPanel(); },
                                   {.name = "choose_formation"});

    hint_ = canvas().group(kHint, "picker_hint");
    hint_.rect({}, kHintSize, kBlack, {.alpha = kHintOpacity, .cornerRadius = kHintRounding});
    hint_.text(words::kChooseFormation, {},
               {.size = 18, .fill = palette::kCream, .maxWidth = kHintSize.width - kHintRounding});
    showHint(false);
}

void FormationPicker::openPanel() {
    showHint(false);
    panel_ = canvas().group({}, "formations");
    // The touch goes on to what lies below. The button is left to close the panel by itself.
    panel_.area(game_.screen.center(), game_.screen.size())->onTouch([this](const Touch& touch) {
        if (touch.began() && !button_->contentBounds().contains(touch.position)) {
            closePanel();
        }
        return false;
    });

    const FormationChoice choice = formationChoice(game_.data.formations);
    const int entries = choice.usable + (choice.canAdd ? 1 : 0);
    const Size size{kEntrySize.width + 2 * kPanelMargin,
                    kEntrySize.height * entries + 2 * kPanelMargin};
    panel_.image("images/layer/box_select.png", kPanelTop, {.size = size, .anchor = anchor::kTop});
    for (int number = 1; number <= choice.usable; ++number) {
        const Canvas entry = addEntry(number - 1, formationLabel(game_.texts, number),
                                      palette::kCream, [this, number] { choose(number); });
        if (number == current_) {
            entry.image("images/layer/image_select.png")->toBack();
        }
    }
    if (choice.canAdd) {
        addEntry(choice.usable, words::kAddFormation, palette::kOrange, [this] { offerAnother(); });
    }
}

void FormationPicker::closePanel() {
    panel_.remove();
    showHint(true);
}

Canvas FormationPicker::addEntry(int row, const Words& label, Fill fill, Action action) {
    const Canvas entry =
        panel_.group(kPanelTop + Point{0, kPanelMargin + kEntrySize.height * (row + 0.5)});
    entry.button(entry.area({}, kEntrySize), std::move(action),
                 {.bounce = false, .name = fmt::format("entry_{}", row + 1)});
    entry.text(label, {}, {.size = 21, .bold = true, .fill = fill, .maxWidth = kEntrySize.width});
    return entry;
}

void FormationPicker::show(int number) {
    current_ = number;
    caption_->setText(formationLabel(game_.texts, number));
}

void FormationPicker::choose(int number) {
    closePanel();
    show(number);
    onChoose_(number);
}

void FormationPicker::offerAnother() {
    closePanel();
    game_.popups.confirm(scope(), words::kOfferFormation, [this] {
        game_.navigation.openOverlay(route::PositionUpgrade{}, slideUp(kUpgradeSlide));
    });
}

}  // namespace brimhold::formation
