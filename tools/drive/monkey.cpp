// Driver::monkey: a player who presses anything, to find what crashes or hangs.
#include <array>

#include "engine/engine.h"
#include "shell/game.h"
#include "shell/popups/popups.h"
#include "tools/drive/driver.h"
#include "tools/drive/rig.h"
#include "tools/drive/scene_search.h"

namespace brimhold::drive {
namespace {

enum class Prank { TapButton, TapAnywhere, Drag, Back };

// Each as often as it stands here.
constexpr std::array kPranks{
    Prank::TapButton, Prank::TapButton,   Prank::TapButton,   Prank::TapButton, Prank::TapButton,
    Prank::TapButton, Prank::TapAnywhere, Prank::TapAnywhere, Prank::Drag,      Prank::Back};
// The short pauses hit screens in the middle of their transitions.
constexpr std::array<Millis, 6> kPauses{0, 0, 50, 150, 400, 900};
constexpr std::array kTypedTexts{"Mira", "42", "영웅", "%s&'\"", "\n"};

Point anyPoint(const Engine& engine, Random& random) {
    const Box area = engine.screen.area();
    return {random.real(area.left, area.right), random.real(area.top, area.bottom)};
}

Point anyButton(Engine& engine, Random& random) {
    std::vector<Node*> nodes = shownNodes(engine.stage);
    std::erase_if(nodes, [](const Node* node) { return !node->listensToTouches(); });
    random.shuffle(nodes);
    for (Node* node : nodes) {
        if (const auto point = touchPoint(engine, *node)) {
            return *point;
        }
    }
    return anyPoint(engine, random);
}

}  // namespace

void Driver::monkey(int moves) {
    Random& random = rig_->random();
    for (int i = 0; i < moves; ++i) {
        switch (random.pick(kPranks)) {
            case Prank::TapButton:
                tapAt(anyButton(engine(), random));
                break;
            case Prank::TapAnywhere:
                tapAt(anyPoint(engine(), random));
                break;
            case Prank::Drag: {
                const Point from = anyPoint(engine(), random);
                drag(from, anyPoint(engine(), random));
                break;
            }
            case Prank::Back:
                engine().input.back();
                break;
        }
        if (engine().input.editor() != nullptr) {
            type(random.pick(kTypedTexts));
        }
        wait(random.pick(kPauses));
        // Quitting would end the run long before its moves are made.
        game().popups.closeExitPopup();
    }
}

}  // namespace brimhold::drive
