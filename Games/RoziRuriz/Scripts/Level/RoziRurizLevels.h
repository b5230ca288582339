#pragma once

#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Games/RoziRuriz/Scripts/Level/LevelSetting.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RoziRuriz
{
struct LevelLayout
{
    std::string Name;
    // Seen from above, the far row first. "o" is a floe that sinks, "r" one with a rival, "s" one with a spawn point
    // and "m" one with a snowman; their capitals never sink. "|" is a walkway, "p" a raft of penguins, "." the sea.
    std::vector<std::string> Rows;
    float DropInterval = 5;         // seconds between two choices of a floe
    bool DropInRandomOrder = false; // else from the rim inwards
    Template<LevelSetting> Setting; // without one the scene stays as it is

    void Fields(FieldVisitor& visit);
    // How many cells have one of these signs.
    int Count(std::string_view signs) const;
};

struct RoziRurizLevels : ICheckedAsset
{
    std::vector<LevelLayout> Levels;
    std::vector<std::string> OpponentNames;

    void Fields(FieldVisitor& visit);
    void Check() const override;
};
}
