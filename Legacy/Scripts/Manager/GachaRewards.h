#pragma once

#include "Engine/Content/Asset.h"

#include <vector>

namespace Corvalenta::Legacy
{
// A reward that the player can draw from a machine or chest (a `Gacha`).
struct GachaReward
{
    Asset<Node> reward;
    float chance = 0; // weight compared to the other rewards

    void Fields(FieldVisitor& visit);
};

// The rewards of each `Gacha` that has no `RewardPallette` of its own.
struct GachaRewards
{
    std::vector<GachaReward> gRewards;

    void Fields(FieldVisitor& visit);
};
}
