#pragma once

#include "Engine/Content/Asset.h"

#include <vector>

namespace Corvalenta::Legacy
{
// A list of rewards that are all equally likely.
struct RewardPallette
{
    std::vector<Asset<Node>> Rewards;

    void Fields(FieldVisitor& visit);
};
}
