// A plain message box above everything. It needs no art and no language pack.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/display/group.h"

namespace brimhold {

class Engine;

struct Alert {
    std::string title;
    std::string message;
    std::vector<std::string> buttons{"OK"};
    // Gets the button's number, from 1, after the box has closed. The back key chooses the first.
    std::function<void(int)> onChoice;
};

Handle<Group> showAlert(Engine& engine, Alert alert);

}  // namespace brimhold
