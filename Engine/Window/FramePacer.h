#pragma once

#include <chrono>

namespace Corvalenta
{
// Limits the frame rate where the display itself does not.
class FramePacer
{
public:
    // Sleeps until the next frame is due.
    void Wait(int framesPerSecond);

private:
    std::chrono::steady_clock::time_point _next;
};
}
