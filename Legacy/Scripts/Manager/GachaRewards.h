#pragma once

#include "Engine/Content/Asset.h"

#include <vector>

namespace Corvalenta::Legacy
{
struct GachaReward
{
    Asset<Node> reward;
    float chance = 0; // beside those of the others

    void Fields(FieldVisitor& visit);
};

// What the player can draw.
struct GachaRewards
{
    std::vector<GachaReward> gRewards;

    void Fields(FieldVisitor& visit);
};
}
