#include "Main/PictureAlbum.h"

#include "Engine/Drawing/Drawing.h"

#include <cmath>
#include <fmt/format.h>

namespace Corvalenta::Main
{
void PictureAlbum::TakeAfter(double seconds)
{
    const double now = Engine::Current().GetClock().Now(TimeBase::Unscaled);
    // Absolute, because a restart of the game sets the clock back.
    if (std::abs(now - _lastTime) < seconds)
    {
        return;
    }
    _lastTime = now;
    std::filesystem::create_directories(_folder);
    Drawing::Current().Screenshot(_folder / fmt::format("{:03}.png", ++_count));
}
}
