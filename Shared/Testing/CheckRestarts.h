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
// Describes what a game pays for each step of its progress, such as a won level or a played match.
struct Milestones
{
    std::string Game;
    // Keys and indices that lead to the number (or list) of steps in the game's saved record.
    std::vector<std::string> Steps;
    std::vector<std::string> Stars{}; // under which sources the game reports the stars that it gives for a step
    std::string Mission{};            // type of a mission that each step advances; may be empty
    PlayersFiles Files{};             // the player's saved files at the beginning
    std::string File{};               // the file that counts the steps, if that is not the game's record
    // Called after each round of the game, for example to claim what the round has brought.
    std::function<void(Player&)> AfterRound{};
    // Sums, such as "coins", that may differ because chests with random contents add to them.
    std::vector<std::string> ByChance{};
    // Replaces the game's `PASTIME`.
    Round (*Begin)(Player& player) = nullptr;
    // Reads the game's own money and goods from the saved files.
    std::function<std::map<std::string, int>(const PlayersFiles&)> Goods{};
};

// Checks that a player who is interrupted is paid exactly once. The program may be killed after any frame, and starts
// again with the files as they are then. The check plays the game's `PASTIME` once and keeps a copy of the files after
// each save. From some of these copies (more of them with a higher JOLLIVAST_EFFORT) the scripted player then goes on
// to the next step. There the money, chests, mission progress and star payments must be the same as without the
// interruption. Returns a text that names each sum that differs and each copy from which the player cannot go on. The
// text is empty if all is well.
//     EXPECT_EQ(CheckRestarts({.Game = "SlideRace", .Steps = {"Level"}, .Stars = {"sr_level"}}), "");
std::string CheckRestarts(const Milestones& game);

// For a game that saves and pays nothing itself: checks that missions which count the playing time lose only a few
// seconds each time the program is killed. Returns an empty text if all is well.
std::string CheckPlayTimeRestarts(const std::string& game);

// Describes a tutorial for `CheckTutorialRestarts`.
struct Lessons
{
    std::string Game;
    // Each round does one thing that the tutorial's texts, arrows and highlights ask for, or waits for a moment if they
    // ask for nothing.
    Round (*Begin)(Player& player);
    std::function<bool()> AreOver; // whether the tutorial has been completed; called between two rounds
    PlayersFiles Files{};
};

// Checks that a tutorial can be completed after an interruption, by a player who only follows the instructions. Tries
// some of the states that the saved files go through, and more of them with a higher JOLLIVAST_EFFORT. Returns an empty
// text if all is well.
std::string CheckTutorialRestarts(const Lessons& lessons);
}
