#pragma once

#include <functional>

namespace Corvalenta
{
class Engine;

// Runs frames at the pace of the real clock until the player closes the window or `isOver` says so.
void RunGameLoop(Engine& engine, const std::function<bool()>& isOver = [] { return false; });
}
