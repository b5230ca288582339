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
    std::string Name; // the scene or game to start; if empty, the program starts as for a player
    std::optional<std::filesystem::path> DataFolder;
    std::optional<std::filesystem::path> PicturesFolder;
    std::optional<double> Seconds; // seconds of game time after which the program ends by itself
    std::optional<std::uint64_t> Seed;
    std::optional<Vector2Int> ScreenSize;
    bool IsOffscreen = false;
    bool IsWatched = false; // a scripted player plays in the window
    bool HasDeveloperTools = false;
    bool WantsHelp = false;
};

// Its message is one line that says which argument is wrong and what is expected.
class CommandLineError final : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// `arguments` does not include the program's name.
CommandLine ParseCommandLine(std::span<const char* const> arguments);

std::string DescribeOptions();
}
