#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Robustness checks for every game, each in one line of a test:
//     EXPECT_EQ(CheckRandomFingers("SlideRace"), "");
// Both checks do the same in every run. In the environment, JOLLIVAST_SEED=n chooses other random numbers, and
// JOLLIVAST_EFFORT=n makes the checks n times as thorough. The seed is printed first, so that even a crash can be
// repeated.
namespace Corvalenta
{
// Lets `RandomFingers` play the game: half of the time as a new player, and half with the files that the game's
// play-through leaves. Returns the first faults of each half: logged errors, what is left behind at the end, and input
// that stays blocked for good.
std::string CheckRandomFingers(const std::string& start, double seconds = 240);

// Damages one of the files that the play-through leaves: replaces each value in turn by a hostile one, starts the game,
// and lets random fingers play for some seconds. The game may warn that it uses a default instead. Errors count as
// faults, unless they name the file or contain one of the tolerated texts.
std::string CheckDamagedRecord(const std::string& start, const std::string& file,
                               const std::vector<std::string>& toleratedErrors = {});

// For other checks of this kind: prints and returns the seed.
std::uint64_t AnnounceSeed(std::string_view check);
// How many times as thorough checks should be, from JOLLIVAST_EFFORT.
std::uint64_t Effort();
}
