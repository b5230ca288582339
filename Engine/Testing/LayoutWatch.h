#pragma once

#include "Engine/Math/Rect.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace Corvalenta
{
class Engine;

// Finds on the screens what a player would call badly laid out: texts that are cut off or covered, buttons that lie
// half over each other, and what hangs over its panel or the window's edge. What moves or fades is left alone until it
// has stood still for half a second, and what follows something in the world only counts where it covers a screen.
class LayoutWatch
{
public:
    // After each frame. Gives one line for each fault that it has not named before.
    std::vector<std::string> Look();

private:
    struct Suspicion
    {
        Rect Area;
        int Looks = 0; // one after the other
    };

    double _lastLook = -1;
    std::map<std::string, Suspicion> _suspicions;
    std::set<std::string> _known;
};

// Scripts/layout starts tests with a window's size in the environment: the engine takes it, and what is wrong there is
// printed, with a picture. All other tests go on as ever.
void WatchLayoutIfAsked(Engine& engine);
}
