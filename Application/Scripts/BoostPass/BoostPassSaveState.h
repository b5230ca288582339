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
    // Points gained in the current pass.
    int Points = 0;
    // How many passes the player has completed, which is also the index of the current one.
    int CompletedPassesCount = 0;
    ClaimedFlags FreeTierClaimedRewards;
    ClaimedFlags PremiumTierClaimedRewards;
    // A `BoostPassPurchaseTier`. Unknown numbers count as `Free`.
    int PurchaseTier = 0;

    bool IsFreeTierRewardClaimed(int index) const { return IsClaimed(FreeTierClaimedRewards, index); }
    bool IsPremiumTierRewardClaimed(int index) const { return IsClaimed(PremiumTierClaimedRewards, index); }
    // True if the rewards of all steps before `index` are claimed. The saved list ends with the last claimed step, and
    // steps after it are not checked. False before the first claim. The program does not ask this at present.
    bool HasClaimedAllFreeTierRewardsUpTo(int index) const;
    bool HasClaimedAllPremiumTierRewardsUpTo(int index) const;
    BoostPassPurchaseTier GetPurchaseTier() const;

    void Fields(FieldVisitor& visit);
    static BoostPassSaveState& In(ApplicationSaveState& state);
};
}
