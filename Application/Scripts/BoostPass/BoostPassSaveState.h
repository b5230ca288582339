#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"

#include <vector>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct BoostPassSaveState
{
    using Flags = Lazy<std::vector<bool>>; // by the steps' indices

    UnknownFields Unknown;
    // In the current pass.
    int Points = 0;
    int CompletedPassesCount = 0;
    Flags FreeTierClaimedRewards;
    Flags PremiumTierClaimedRewards;
    // 0 free, 1 premium, 2 premium plus; any other number also means free.
    int PurchaseTier = 0;

    void Fields(FieldVisitor& visit);
    static BoostPassSaveState& In(ApplicationSaveState& state);
};
}
