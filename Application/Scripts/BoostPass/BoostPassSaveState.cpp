#include "Application/Scripts/BoostPass/BoostPassSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/BoolListToString.h"

namespace Corvalenta::Application
{
FIELDS(BoostPassSaveState, Unknown, Points, CompletedPassesCount, As<Utils::BoolListToString>(FreeTierClaimedRewards),
       As<Utils::BoolListToString>(PremiumTierClaimedRewards), PurchaseTier)

BoostPassSaveState& BoostPassSaveState::In(ApplicationSaveState& state)
{
    return state.BoostPass.Edit();
}
}
