#pragma once

#include "Engine/Testing/TestSession.h"
#include "Shared/Testing/Pastime.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Corvalenta
{
class Player;
}

namespace Corvalenta::Shared
{
// What a game pays once for each step that its record counts: a level won, a match played.
struct Milestones
{
    std::string Game;
    std::vector<std::string> Steps;   // the way to their number or list in the game's record, by keys and indices
    std::vector<std::string> Stars{}; // the sources of those that each step brings
    std::string Mission{};            // the type of one that each step advances; empty for none
    PlayersFiles Files{};             // what the player begins with
    std::string File{};               // where the steps are counted, if not in the game's record
    // After each round of the game, such as claiming what it has brought.
    std::function<void(Player&)> AfterRound{};
    // The sums, such as "coins", that also grow by what chance puts into chests.
    std::vector<std::string> ByChance{};
    // What the player does in place of the game's `PASTIME`.
    Round (*Begin)(Player& player) = nullptr;
    // The game's own money and things.
    std::function<std::map<std::string, int>(const PlayersFiles&)> Goods{};
};

// A program may be killed after any frame, and the next one gets the files as they are then. So the game's `PASTIME` is
// played once, and each state of the files is kept. From a few of them, or with more JOLLIVAST_EFFORT from more, he
// plays on to the next step. There he must have what he has at that step without the interruption: money, chests,
// mission progress, and the payments of stars. Names every sum that differs, and each state from which he cannot go on.
//     EXPECT_EQ(CheckRestarts({.Game = "SlideRace", .Steps = {"Level"}, .Stars = {"sr_level"}}), "");
std::string CheckRestarts(const Milestones& game);

// For a game that keeps and pays nothing. Missions count the time that he plays it, and lose no more than a few seconds
// of it each time that the program ends.
std::string CheckPlayTimeRestarts(const std::string& game);

struct Lessons
{
    std::string Game;
    // Each round is one thing that the words, arrows and highlights ask for, or a short wait where they are silent.
    Round (*Begin)(Player& player);
    std::function<bool()> AreOver; // asked between two rounds
    PlayersFiles Files{};
};

// The same for a tutorial: from each state of the files a player who only does what he is told comes to its end.
std::string CheckTutorialRestarts(const Lessons& lessons);
}
