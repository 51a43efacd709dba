// What keeps a player from reading what stands on the screen, as far as the places of the widgets tell, and
// pictures that are not there.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/ui/Screen.h"

namespace Kd521 {

// What stands directly below the roots of the scenes and shows something now: the parts of the lobby,
// windows.
std::set<const SceneObject*> ShownParts(Screen& screen);

// A line for each label that is a message without its text, has words in foreign letters, is cut off, runs
// out of the screen, its window or its button, lies on another one of its window, or is too small to be read.
// Parts that are `behind` are left out.
std::vector<std::string> FindLabelFaults(Screen& screen, const std::set<const SceneObject*>& behind);

// A line for each sprite that is missing in its atlas, so that a player sees nothing in its place.
std::vector<std::string> FindMissingSprites(Screen& screen, const std::set<const SceneObject*>& behind);

}  // namespace Kd521
