// How the guide takes the player from the home page to the screen of a step.
#pragma once

#include "shell/tutorial/area.h"

namespace brimhold {

class Navigation;

// False, and nothing happens, for an area that the player has to find alone.
bool goToArea(Navigation& navigation, TutorialArea area);

}  // namespace brimhold
