#pragma once

#include <string>
#include <vector>

namespace Corvalenta::Main
{
struct GameTitle
{
    std::string Name;  // that starts it
    std::string Title; // that players know it by; empty for a scene that runs without the shell
};

// Everything that can be started by name: first the games of the shell, then the scenes. It runs an engine of its own,
// so no other may be running.
std::vector<GameTitle> FindGameTitles();
}
