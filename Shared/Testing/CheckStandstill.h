#pragma once

#include <string>
#include <vector>

namespace Corvalenta::Shared
{
// Plays the game's play-through at the uneven frame times of a real window. Every now and then the player opens the
// list of games, leaves it open for a minute, and comes back with Continue: nothing in the game's world may have moved,
// and none of its screens may show another health, time or sum. Names what is not as it was, and what the game logs.
//     EXPECT_EQ(CheckStandstill("SlideRace"), "");
// What may move on lies below a node of one of these names: an ornament, or a timer that follows the real date.
std::string CheckStandstill(const std::string& start, const std::vector<std::string>& movingOn = {});
}
