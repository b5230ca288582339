#pragma once

#include <filesystem>
#include <optional>

namespace Corvalenta::Main
{
struct CommandLine;

// The folder of the player's files. Empty for the scripted player, unless the command line names a folder: scripts
// start as a new player in an empty folder, and must not spend the progress of a real person.
std::optional<std::filesystem::path> LastingDataFolder(const CommandLine& line, bool hasWindow);

// Runs the program as the command line says, and returns the exit code. If no window can be opened, the scripted player
// plays offscreen and leaves pictures.
int RunProgram(const CommandLine& line);

// Ends the running program as if the player had closed the window. May be called from a signal handler.
void RequestEnd();
}
