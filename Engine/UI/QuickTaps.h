#pragma once

namespace Corvalenta
{
// A row of quick taps has ended when the player has paused for this many seconds.
constexpr double PauseAfterTaps = 0.7;
// A menu waits for that pause for this many seconds at most, so that in the end it answers everybody.
constexpr double LongestRow = 3;
}
