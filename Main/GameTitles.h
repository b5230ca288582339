#pragma once

#include <string>
#include <vector>

namespace Corvalenta::Main
{
struct GameTitle
{
    std::string Name;  // the name by which it is started
    std::string Title; // the name that players see; empty for a scene that runs without the shell
};

// Returns everything that can be started by name: first the games of the shell, then the scenes. Runs an engine of its
// own, so no other engine may be running.
std::vector<GameTitle> FindGameTitles();
}
