#pragma once

#include <string>
#include <vector>

namespace Corvalenta::Shared
{
// Checks that a game stands still below the screens of the shell. Plays the game's play-through with the uneven frame
// times of a real window. Now and then the scripted player opens the list of games, leaves it open for a minute, and
// returns with Continue. Nothing in the game's world may have moved by then, and none of its screens may show another
// health, time or sum. Returns a text that names what has changed and what the game has logged. The text is empty if
// all is well. The list is opened only while the script waits for something (`Await`, `AdvanceUntil`) or walks, never
// in `Advance`. A script that plays its rounds only by `Advance` and `Slide` would therefore not be checked during
// play.
//     EXPECT_EQ(CheckStandstill("SlideRace"), "");
// `movingOn` names nodes below which things may change, such as an ornament or a timer that follows the real date.
std::string CheckStandstill(const std::string& start, const std::vector<std::string>& movingOn = {});
}
