/*
 * Turns touches on a node into clicks, bounces and actions. Each button is a Recogniser held by
 * the node's touch listener, and one of its three methods, chosen when the button is made, handles
 * every touch. A press takes the focus; later the node either acts on the release or hands the
 * touch to the scroll view around it. In all three methods the action runs last, so nothing of the
 * recogniser is used after it.
 */
#include "shell/toolkit/buttons.h"

#include <cmath>

#include "engine/engine.h"
#include "engine/widgets/scroll_view.h"
#include "shell/game.h"
#include "shell/sound/sound.h"

namespace brimhold {
namespace {

constexpr float kBounceScale = 1.2F;
constexpr Millis kBounceTime = 500;
constexpr float kReleaseMargin = 10;
constexpr float kListDragLimit = 10;
constexpr float kTileDragLimit = 8;
constexpr float kPressedTileAlpha = 0.8F;

// In the order in which they sound.
constexpr std::pair<Click, std::string_view> kClicks[] = {
    {Click::Purchase, "Purchase_menu"},
    {Click::Skill, "Hero_skilllist"},
    {Click::Raid, "World_boss_open"},
    {Click::Dungeon, "Dungeon"},
    {Click::DungeonOpen, "Dungeon_open"},
    {Click::Tap, "Tap"},
    {Click::Equip, "Equip"},
    {Click::Open, "Menu_o"},
    {Click::Out, "Menu_x"},
    {Click::OutClose, "Close"},
};

// The search starts at the parent, so a node is not its own list. Of nested scroll views the
// innermost is found.
ScrollView* scrollViewAround(const Node& node) {
    for (Group* group = node.parent(); group != nullptr; group = group->parent()) {
        if (auto* view = dynamic_cast<ScrollView*>(group)) {
            return view;
        }
    }
    return nullptr;
}

// What the three kinds of button have in common. The node's listener owns it.
class Recogniser {
public:
    Recogniser(Game& game, Node& node, Action action)
        : action(std::move(action)), game_(game), node_(node), scope_(game.engine.clock, node) {}

    // Sound and bounce answer the press, while the action waits for the release. A press that
    // slides off the node has therefore already clicked, but does not act.
    void standard(const Touch& touch, const ButtonOptions& options) {
        if (touch.began()) {
            touch.takeFocus(node_);
            respond(options);
        } else if (touch.over() && releasedOnNode(touch, kReleaseMargin)) {
            act();
        }
    }

    // Sound and bounce wait for the release too, because until then the touch may still turn into
    // a drag of the list.
    void inList(const Touch& touch, const ButtonOptions& options) {
        if (touch.began()) {
            touch.takeFocus(node_);
        } else if (touch.moved()) {
            handOver(touch, kListDragLimit);
        } else if (touch.ended()) {
            touch.releaseFocus();
            respond(options);
            act();
        }
    }

    void tile(const Touch& touch, const TileOptions& options) {
        const auto showPressed = [&](bool pressed) {
            if (!options.animate) {
                node_.alpha = pressed ? kPressedTileAlpha : 1;
            }
        };
        if (touch.began()) {
            touch.takeFocus(node_);
            showPressed(true);
            if (ScrollView* list = scrollViewAround(node_)) {
                list->stop();
            }
        } else if (touch.moved()) {
            // Once the list has the touch, no release will reach the branch below for this node,
            // so the pressed look is taken back here.
            if (handOver(touch, kTileDragLimit)) {
                showPressed(false);
            }
        } else if (touch.focusedOn(node_)) {
            showPressed(false);
            // releasedOnNode stands first because it also gives up the focus, which has to happen
            // even when the touch did not properly end.
            if (releasedOnNode(touch, 0) && touch.ended()) {
                click(options.animate ? Click::Silent : Click::Tap);
                act();
            }
        }
    }

    Action action;

private:
    // More than a question: it releases the focus if the node holds it, whether or not the
    // position lies within the margin. Call it once per touch.
    bool releasedOnNode(const Touch& touch, float margin) const {
        if (!touch.focusedOn(node_)) {
            return false;
        }
        touch.releaseFocus();
        return node_.contentBounds().grown(margin).contains(touch.position);
    }

    // Gives the touch to the list once it has been dragged far enough along the list's axis.
    bool handOver(const Touch& touch, float limit) const {
        ScrollView* list = scrollViewAround(node_);
        if (list == nullptr) {
            return false;
        }
        const Point travel = touch.travel();
        // Only travel along the list's axis counts, and it must exceed the limit: with a limit of
        // 8, a vertical list takes over at 9 pixels but not at 8. A sideways drag stays with the
        // button.
        if (std::abs(list->axis() == Axis::Vertical ? travel.y : travel.x) <= limit) {
            return false;
        }
        list->takeFocus(touch);
        return true;
    }

    void respond(const ButtonOptions& options) {
        if (options.bounce) {
            bounce();
        }
        click(options.sound);
    }

    void bounce() {
        // The resting scale is read only while no bounce runs. Read in the middle of one, a
        // swollen scale would pass for the resting one, and quick presses would make the node grow
        // from 1 to 1.2 to 1.44.
        if (!bounce_.active()) {
            restScale_ = {node_.xScale, node_.yScale};
        }
        bounce_.cancel();
        node_.xScale = restScale_.x * kBounceScale;
        node_.yScale = restScale_.y * kBounceScale;
        bounce_ = scope_.tween(node_, {.xScale = restScale_.x,
                                       .yScale = restScale_.y,
                                       .time = kBounceTime,
                                       .ease = Ease::OutBack});
    }

    void click(Click sound) const {
        for (const auto& [flag, key] : kClicks) {
            // True when the flag is already contained in sound. Tap | Equip plays both, in the
            // table's order, and Silent plays none because each flag in the table has a bit of its
            // own.
            if ((sound | flag) == sound) {
                game_.sound.ePlay(key);
            }
        }
    }

    // On a copy, because the action may give its button another one.
    void act() const {
        if (const Action now = action) {
            now();
        }
    }

    Game& game_;
    Node& node_;
    Scope scope_;
    Task bounce_;
    Point restScale_;
};

// Replaces what the node listened with before.
template <class Options>
std::shared_ptr<Recogniser> listen(Game& game, Node& node, Action action, Options options,
                                   void (Recogniser::*recognise)(const Touch&, const Options&)) {
    auto recogniser = std::make_shared<Recogniser>(game, node, std::move(action));
    // The old listeners go first, so making a button of the same node twice leaves just the later
    // behaviour.
    node.clearTouchListeners();
    // The options are captured by value, since the caller's may be a temporary that is gone before
    // the first touch.
    node.onTouch([recogniser, options, recognise](const Touch& touch) {
        ((*recogniser).*recognise)(touch, options);
        return true;
    });
    return recogniser;
}

}  // namespace

void button(Game& game, const Handle<Node>& node, Action action, const ButtonOptions& options) {
    if (!options.name.empty()) {
        node->name = options.name;
    }
    listen(game, *node, std::move(action), options,
           options.inList ? &Recogniser::inList : &Recogniser::standard);
}

void TileButton::changeOnTouch(Action onTouch) const {
    // An empty new action is ignored as well, so this cannot be used to switch a tile off.
    if (*onTouch_ && onTouch) {
        *onTouch_ = std::move(onTouch);
    }
}

TileButton makeButton(Game& game, const Handle<Node>& face, Action onTouch, TileOptions options) {
    const auto recogniser = listen(game, *face, std::move(onTouch), options, &Recogniser::tile);
    // The pointer aims at the action inside the recogniser but shares ownership of the whole
    // recogniser. A later changeOnTouch thus writes to the very place that act reads, and the
    // pointer stays valid even after the node has dropped its listener.
    return TileButton({recogniser, &recogniser->action});
}

}  // namespace brimhold
