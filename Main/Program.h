#pragma once

namespace Corvalenta::Main
{
struct CommandLine;

// Plays as the command line says and returns the exit code. Where no window can be opened, the scripted player plays
// offscreen and leaves pictures.
int RunProgram(const CommandLine& line);

// Ends the running program as if the player had closed the window. May be called from a signal handler.
void RequestEnd();
}
