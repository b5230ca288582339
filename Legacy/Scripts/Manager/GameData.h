#pragma once

#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Legacy
{
// What the `Manager` saves.
struct GameData
{
    static constexpr const char* File = "GameData";

    int gems = 0;
    int supply = 0;
    std::vector<std::string> companions; // keys of their templates

    void Fields(FieldVisitor& visit);
};
}
