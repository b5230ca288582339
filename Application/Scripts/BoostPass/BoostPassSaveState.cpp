#include "Application/Scripts/BoostPass/BoostPassSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/BoolListToString.h"

namespace Corvalenta::Application
{
void BoostPassSaveState::Fields(FieldVisitor& visit)
{
    visit.List("Unknown, Points, CompletedPassesCount", {Unknown, Points, CompletedPassesCount});
    visit("FreeTierClaimedRewards", As<Utils::BoolListToString>(FreeTierClaimedRewards));
    visit("PremiumTierClaimedRewards", As<Utils::BoolListToString>(PremiumTierClaimedRewards));
    visit("PurchaseTier", PurchaseTier);
}

BoostPassSaveState& BoostPassSaveState::In(ApplicationSaveState& state)
{
    return state.BoostPass.Edit();
}
}
