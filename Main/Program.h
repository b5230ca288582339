#pragma once

#include <filesystem>
#include <optional>

namespace Corvalenta::Main
{
struct CommandLine;

// Where the player's files are kept. Unless the command line names a folder the scripted player has none, and begins in
// an empty one: his scripts are those of a newcomer, and what he buys and spends must not be a person's.
std::optional<std::filesystem::path> LastingDataFolder(const CommandLine& line, bool hasWindow);

// Plays as the command line says and returns the exit code. Where no window can be opened, the scripted player plays
// offscreen and leaves pictures.
int RunProgram(const CommandLine& line);

// Ends the running program as if the player had closed the window. May be called from a signal handler.
void RequestEnd();
}
