#pragma once

#include "Engine/Content/Asset.h"

#include <vector>

namespace Corvalenta::Legacy
{
// Rewards of which each is drawn as often as any other.
struct RewardPallette
{
    std::vector<Asset<Node>> Rewards;

    void Fields(FieldVisitor& visit);
};
}
