// The China publisher's video, with which that edition starts.
#pragma once

#include "shell/page.h"

namespace brimhold::login {

class ChinaVideoPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;
    void exit() override;

private:
    Handle<Node> movie_;
};

}  // namespace brimhold::login
