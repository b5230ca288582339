#pragma once

#include <string>
#include <vector>

namespace Corvalenta::Shared
{
// Plays the game's play-through at the uneven frame times of a real window. Every now and then the player opens the
// list of games, leaves it open for a minute, and comes back with Continue: nothing in the game's world may have moved,
// and none of its screens may show another health, time or sum. Names what is not as it was, and what the game logs.
// He opens it only while the script waits for something (`Await`, `AdvanceUntil`) or walks, and never in `Advance`: a
// script that plays its rounds by `Advance` and `Slide` alone would leave the play itself unvisited.
//     EXPECT_EQ(CheckStandstill("SlideRace"), "");
// What may move on lies below a node of one of these names: an ornament, or a timer that follows the real date.
std::string CheckStandstill(const std::string& start, const std::vector<std::string>& movingOn = {});
}
