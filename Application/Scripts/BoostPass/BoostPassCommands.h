#pragma once

#include "Application/Scripts/BoostPass/BoostPassSaveState.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/BreadCrumb.h"

#include <optional>

namespace Corvalenta::Application
{
struct BoostPassGainPointsCommand
{
    int Points = 0;
    // These two are for those who report the gain.
    std::optional<GameId> Game{};
    Utils::BreadCrumb Source{};

    void Execute(BoostPassSaveState& record) const { record.Points = Utils::AddSaturated(record.Points, Points); }
};

struct BoostPassClaimFreeTierRewardCommand
{
    int StepIndex = 0;

    void Execute(BoostPassSaveState& record) const { MarkClaimed(record.FreeTierClaimedRewards, StepIndex); }
};

struct BoostPassClaimPremiumTierRewardCommand
{
    int StepIndex = 0;

    void Execute(BoostPassSaveState& record) const { MarkClaimed(record.PremiumTierClaimedRewards, StepIndex); }
};

struct BoostPassUnlockPremiumTierCommand
{
    BoostPassPurchaseTier Tier = BoostPassPurchaseTier::Free;

    void Execute(BoostPassSaveState& record) const { record.PurchaseTier = static_cast<int>(Tier); }
};

// Nothing carries over to the next pass: no points beyond the last step, and no tier.
struct BoostPassCompleteCommand
{
    void Execute(BoostPassSaveState& record) const
    {
        record.Points = 0;
        record.CompletedPassesCount = Utils::AddSaturated(record.CompletedPassesCount, 1);
        record.FreeTierClaimedRewards.Reset();
        record.PremiumTierClaimedRewards.Reset();
        record.PurchaseTier = static_cast<int>(BoostPassPurchaseTier::Free);
    }
};
}
