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
// One level, as Levels.json describes it.
struct LevelLayout
{
    std::string Name;
    std::string Promise; // what is special here, for the menu
    // The map of the level as seen from above, the farthest row first. "o" is a floe that sinks, "r" one with a rival,
    // "s" one with a spawn point, and "m" one with a snowman. With a capital letter, the floe never sinks. "|" is a
    // walkway, "p" a raft with penguins, and "." the sea.
    std::vector<std::string> Rows;
    float DropInterval = 5;         // seconds after which the next floe is chosen to sink
    bool DropInRandomOrder = false; // if false, floes sink from the border to the middle
    float TravelRange = 8;          // a rival walks to floes whose middle is this near, or else to the nearest
    Template<LevelSetting> Setting; // if missing, the scene keeps its own light and scenery
    int Strength = 0;               // of the rivals in the first round: an index in `RoziRurizLevels::Rivals`
    // Whether low walls of snow stand at the sea, also where a floe begins to sink. They hold who walks or is hit by a
    // small ball. Without them, the shore is dark and jagged, and whoever walks on falls.
    bool HasBanks = false;

    void Fields(FieldVisitor& visit);
    // The number of cells that have one of these characters.
    int Count(std::string_view signs) const;
};

struct RoziRurizLevels : ICheckedAsset
{
    std::vector<LevelLayout> Levels;
    std::vector<std::string> OpponentNames;
    std::vector<Template<Node>> Rivals; // the weakest first

    // Whenever all levels have been played, the next round begins, in which the rivals are a step stronger, up to the
    // strongest. `round` is 1 for the first.
    const Template<Node>& RivalIn(const LevelLayout& level, int round) const;

    void Fields(FieldVisitor& visit);
    void Check() const override;
};
}
