#pragma once

namespace Corvalenta
{
// A row of quick taps has ended when the player has paused for this many seconds.
constexpr double PauseAfterTaps = 0.7;
// Menus, and controls near a click that has closed a screen, wait for that pause for this many seconds at most, so that
// in the end they answer everybody.
constexpr double LongestRow = 3;
}
