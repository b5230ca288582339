#pragma once

#include "Engine/Math/Rect.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace Corvalenta
{
class Engine;

// Finds faults in the layout of screens that a player would notice: texts that are cut off or covered, buttons that
// half cover each other, and things that reach beyond their panel or the window. Whatever moves or fades is only
// checked after it has stood still for half a second. An element that follows something in the world only counts if it
// covers a part of a screen.
class LayoutWatch
{
public:
    // Call this after each frame. Returns one line for each new fault.
    std::vector<std::string> Look();

private:
    struct Suspicion
    {
        Rect Area;
        int Looks = 0; // how many checks in a row have found this fault
    };

    double _lastLook = -1;
    std::map<std::string, Suspicion> _suspicions;
    std::set<std::string> _known;
};

// Watches the layout if the test was started by Scripts/layout, which puts a window size into the environment. The
// engine then uses that size, and faults are printed with a picture. All other test runs are not affected.
void WatchLayoutIfAsked(Engine& engine);
}
