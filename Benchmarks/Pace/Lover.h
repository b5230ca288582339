#pragma once

#include <string>

namespace Corvalenta::Benchmarks
{
class Economy;
struct Earnings;

// How somebody gets on who plays one game only, and buys nothing.
struct Pace
{
    // In an hour, with all that missions, passes and chests add.
    double Stars = 0;
    double Coins = 0;
    double Gems = 0;
    double Tokens = 0;
    double Hats = 0;
    double Avatars = 0;
    // Minutes until he has completed the seventh step of the star pass, the whole star pass (a road), the next one, and
    // a boost pass; infinite where that is not within his ten hours.
    double SeventhStep = 0;
    double FirstRoad = 0;
    double SecondRoad = 0;
    double FirstBoostPass = 0;
};

// Follows a hundred such players for an hour on each of ten days, and gives the medians. They have played the first
// game for a while, and all games are open to them, so that many missions are of other games. Each claims what is due
// at once, takes the calendar's gift, spends a token a minute where his game takes any, and rolls a mission anew that
// does not advance, as long as he can pay for that.
Pace WorkOutPace(Economy& economy, const std::string& game, const Earnings& earnings);
}
