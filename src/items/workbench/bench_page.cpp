/*
 * Draws the frame that the workbenches share and the button that starts their work. addBench()
 * lays down the ground, the two panels and the title, then returns the canvas for the page to add
 * its parts on top. WorkButton is two buttons at one point, and enable() only hides or shows the
 * grey one.
 */
#include "items/workbench/bench_page.h"

namespace brimhold::items {
namespace {

constexpr Point kGround{480, 345};
constexpr Point kWorkPanel{kWorkX, 345};
constexpr Point kBagPanel{717, 345};
constexpr Point kTitle{48, 98};
constexpr Color kDisabledLabel{0.7F, 0.7F, 0.7F};

}  // namespace

WorkButton::WorkButton(const Canvas& parent, const Words& label, Point at, Action action) {
    parent.labelledButton({.text = label}, at, std::move(action), {.name = "work"});
    grey_ = parent.labelledButton({.face = "button_127x43", .text = label, .fill = kDisabledLabel},
                                  at, {}, {.name = "work_disabled"});
    // Keeps a press from reaching the green button, which stays active underneath.
    grey_->swallowTouches();
}

void WorkButton::enable(bool enabled) const {
    grey_->visible = !enabled;
}

Canvas BenchPage::addBench(const BenchLook& look) {
    const Canvas bench = addWindow(
        {.help = look.help, .onClose = [this] { close(); }, .dim = look.dim, .frame = ""});
    bench.image("images/layer/bg.png", kGround);
    bench.image(look.workPanel, kWorkPanel);
    bench.image("images/layer/bg_l.png", kBagPanel);
    bench.image(look.titleImage, kTitle, {.anchor = anchor::kLeft});
    return bench;
}

}  // namespace brimhold::items
