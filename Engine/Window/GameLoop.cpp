/*
 * Runs engine frames one after another, each with the real seconds since the previous one began.
 */
#include "Engine/Window/GameLoop.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Window/Screen.h"

#include <chrono>

namespace Corvalenta
{
void RunGameLoop(Engine& engine, const std::function<bool()>& isOver)
{
    using Clock = std::chrono::steady_clock;
    engine.Get<Drawing>(); // opens the window
    // Read after the window has opened, so that this does not lengthen the first frame.
    auto last = Clock::now();
    while (!engine.Get<Screen>().IsClosed && !isOver())
    {
        const auto now = Clock::now();
        engine.RunFrame(std::chrono::duration<double>(now - last).count());
        last = now;
    }
}
}
