#pragma once

namespace Corvalenta
{
// A row of quick taps has ended when the player has paused for this many seconds.
constexpr double PauseAfterTaps = 0.7;
}
