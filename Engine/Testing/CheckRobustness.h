#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What every game must stand, in one line of a test each:
//     EXPECT_EQ(CheckRandomFingers("SlideRace"), "");
// Both play the same in every run. JOLLIVAST_SEED=n in the environment chooses another way, and JOLLIVAST_EFFORT=n
// makes them n times as thorough. The seed is printed first, so that a crash can be repeated too.
namespace Corvalenta
{
// Lets `RandomFingers` loose on the game: half of the time as a new player, half with the files that its play-through
// leaves. Names every error that is logged, what is left behind at the end, and input that is blocked for good.
std::string CheckRandomFingers(const std::string& start, double seconds = 240);

// Replaces each value in a file that the play-through leaves by a hostile one, starts the game, and lets random fingers
// play for some seconds. A game that falls back on something may warn of it; errors are faults, unless they name the
// file or hold one of the tolerated texts.
std::string CheckDamagedRecord(const std::string& start, const std::string& file,
                               const std::vector<std::string>& toleratedErrors = {});

// For other checks of this kind: the seed, which it prints, and the effort.
std::uint64_t AnnounceSeed(std::string_view check);
std::uint64_t Effort();
}
