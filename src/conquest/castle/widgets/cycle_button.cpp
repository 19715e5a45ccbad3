/*
 * Steps through its texts on each tap and asks the handler whether the new one may show. Phases
 * count from 1, while the texts are indexed from 0.
 */
#include "conquest/castle/widgets/cycle_button.h"

#include "shell/toolkit/text_styles.h"

namespace brimhold::conquest {
namespace {

constexpr float kTextMargin = 8;

}  // namespace

// The box's centre is read before the options are moved, since the base is initialised ahead of
// the members.
CycleButton::CycleButton(Game& game, CycleButtonOptions options)
    : Widget(game, options.box.center()), options_(std::move(options)) {
    canvas().image("images/castle/button_cycle.png", {}, {.size = options_.box.size()});
    label_ = newShadowText(canvas(), options_.texts.front(), {},
                           {.size = text_size::kNote,
                            .bold = true,
                            .maxWidth = options_.box.width() - 2 * kTextMargin,
                            .name = "label"});
    canvas().button(*this, [this] { togglefunction(); }, {.name = options_.name});
}

void CycleButton::setPhase(int phase) {
    phase_ = phase;
    if (phase >= 1 && phase <= std::ssize(options_.texts)) {
        label_->setText(options_.texts[phase - 1]);
    }
}

void CycleButton::togglefunction() {
    // With three texts the phases run 1, 2, 3, 1; a phase beyond the last also goes back to 1.
    phase_ = phase_ < std::ssize(options_.texts) ? phase_ + 1 : 1;
    if (options_.onChange(phase_)) {
        setPhase(phase_);
    }
}

}  // namespace brimhold::conquest
