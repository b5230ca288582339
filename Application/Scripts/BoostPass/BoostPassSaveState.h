#pragma once

#include "Application/Scripts/BoostPass/BoostPassPurchaseTier.h"
#include "Application/Scripts/Rewards/ClaimedFlags.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct BoostPassSaveState
{
    UnknownFields Unknown;
    // In the current pass.
    int Points = 0;
    // Also the index of the current pass.
    int CompletedPassesCount = 0;
    ClaimedFlags FreeTierClaimedRewards;
    ClaimedFlags PremiumTierClaimedRewards;
    // 0 free, 1 premium, 2 premium plus; any other number also means free.
    int PurchaseTier = 0;

    bool IsFreeTierRewardClaimed(int index) const { return IsClaimed(FreeTierClaimedRewards, index); }
    bool IsPremiumTierRewardClaimed(int index) const { return IsClaimed(PremiumTierClaimedRewards, index); }
    // Of the steps before `index`, as far as the list goes. False before the first claim.
    bool HasClaimedAllFreeTierRewardsUpTo(int index) const;
    bool HasClaimedAllPremiumTierRewardsUpTo(int index) const;
    BoostPassPurchaseTier GetPurchaseTier() const;

    void Fields(FieldVisitor& visit);
    static BoostPassSaveState& In(ApplicationSaveState& state);
};
}
