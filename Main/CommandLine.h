#pragma once

#include "Engine/Math/Vector.h"

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>

namespace Corvalenta::Main
{
struct CommandLine
{
    std::string Name; // the scene or game to start with; empty is the game's own beginning
    std::optional<std::filesystem::path> DataFolder;
    std::optional<std::filesystem::path> PicturesFolder;
    std::optional<double> Seconds; // of game time until the program ends by itself
    std::optional<std::uint64_t> Seed;
    std::optional<Vector2Int> ScreenSize;
    bool IsOffscreen = false;
    bool IsWatched = false; // the scripted player plays in the window
    bool HasDeveloperTools = false;
    bool WantsHelp = false;
};

// One line that says which argument is wrong and what it should be.
class CommandLineError final : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// The arguments after the program's name.
CommandLine ParseCommandLine(std::span<const char* const> arguments);

std::string DescribeOptions();
}
