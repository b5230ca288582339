#pragma once

#include <chrono>

namespace Corvalenta
{
// Keeps frames from coming faster than wanted, where the display does not set the pace.
class FramePacer
{
public:
    // Sleeps until the next frame is due.
    void Wait(int framesPerSecond);

private:
    std::chrono::steady_clock::time_point _next;
};
}
