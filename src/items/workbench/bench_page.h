// The frame of the forge's workbenches: the work on the left, the bag on the right.
#pragma once

#include "shell/page.h"

namespace brimhold::items {

inline constexpr float kWorkX = 243;  // The middle of the left half.

struct BenchLook {
    std::string workPanel;
    std::string titleImage;
    HelpTopic help = HelpTopic::Forge;
    float dim = 0.5F;
};

// A green button that can turn grey and deaf.
class WorkButton {
public:
    WorkButton() = default;
    WorkButton(const Canvas& parent, const Words& label, Point at, Action action);

    void enable(bool enabled) const;

private:
    Handle<Node> grey_;
};

class BenchPage : public Page {
public:
    using Page::Page;

protected:
    // Returns the canvas for both halves. The close button runs close().
    Canvas addBench(const BenchLook& look);
    virtual void close() = 0;
};

}  // namespace brimhold::items
