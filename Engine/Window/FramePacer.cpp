#include "Engine/Window/FramePacer.h"

#include <algorithm>
#include <thread>

namespace Corvalenta
{
void FramePacer::Wait(int framesPerSecond)
{
    using namespace std::chrono;
    const auto length = duration_cast<steady_clock::duration>(duration<double>(1.0 / std::max(framesPerSecond, 1)));
    const auto now = steady_clock::now();
    // A frame that came late is not made up for by shorter ones.
    _next = std::max(_next + length, now);
    // The display's pace is never exactly the wanted one. So short a wait could miss the display's next picture.
    if (_next - now > milliseconds(2))
    {
        std::this_thread::sleep_until(_next);
    }
}
}
