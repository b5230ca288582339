/*
 * Maps the boost pass's progress to saved fields and answers questions about it. The answers are
 * worked out from those fields on each call, so no second copy has to be kept in step.
 */
#include "Application/Scripts/BoostPass/BoostPassSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/BoolListToString.h"
#include "Utils/Values/SavedCount.h"

#include <algorithm>
#include <functional>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
bool HasClaimedAllUpTo(const ClaimedFlags& flags, int index)
{
    // A negative index checks no steps, since `take` needs a count of at least 0. With the flags
    // true, false, index 1 gives true and index 2 false.
    return flags.Exists() && std::ranges::all_of(*flags | std::views::take(std::max(index, 0)), std::identity{});
}
}

FIELDS(BoostPassSaveState, Unknown, As<Utils::SavedCount>(Points), As<Utils::SavedCount>(CompletedPassesCount),
       As<Utils::BoolListToString>(FreeTierClaimedRewards), As<Utils::BoolListToString>(PremiumTierClaimedRewards),
       PurchaseTier)

bool BoostPassSaveState::HasClaimedAllFreeTierRewardsUpTo(int index) const
{
    return HasClaimedAllUpTo(FreeTierClaimedRewards, index);
}

bool BoostPassSaveState::HasClaimedAllPremiumTierRewardsUpTo(int index) const
{
    return HasClaimedAllUpTo(PremiumTierClaimedRewards, index);
}

BoostPassPurchaseTier BoostPassSaveState::GetPurchaseTier() const
{
    using enum BoostPassPurchaseTier;
    const auto tier = static_cast<BoostPassPurchaseTier>(PurchaseTier);
    // A saved 3 becomes `Free`, so it unlocks no premium reward.
    return tier == Premium || tier == PremiumPlus ? tier : Free;
}

BoostPassSaveState& BoostPassSaveState::In(ApplicationSaveState& state)
{
    return state.BoostPass.Edit();
}
}
