/*
 * Holds the changes that can be made to the saved boost pass record, each as a command whose
 * `Execute` alters that record. The commands check nothing, so whoever sends one must make sure
 * beforehand that the step is reached or the tier is paid for.
 */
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
    // `Game` and `Source` are not saved. Subscribers to the command report them to analytics.
    std::optional<GameId> Game{};
    Utils::BreadCrumb Source{};

    // The sum stops at the limit of `int` instead of wrapping round to negative points.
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

    // The tier is saved as its number, so the values of the enumeration must stay as they are. It
    // replaces the old tier even if that was higher.
    void Execute(BoostPassSaveState& record) const { record.PurchaseTier = static_cast<int>(Tier); }
};

// Starts the next pass. Points beyond the last step and the purchased tier are lost.
struct BoostPassCompleteCommand
{
    void Execute(BoostPassSaveState& record) const
    {
        record.Points = 0;
        // This count also serves as the index of the current pass, so raising it moves the player
        // on.
        record.CompletedPassesCount = Utils::AddSaturated(record.CompletedPassesCount, 1);
        record.FreeTierClaimedRewards.Reset();
        record.PremiumTierClaimedRewards.Reset();
        record.PurchaseTier = static_cast<int>(BoostPassPurchaseTier::Free);
    }
};
}
