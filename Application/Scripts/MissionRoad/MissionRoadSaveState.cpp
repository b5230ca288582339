#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/BoolListToString.h"

namespace Corvalenta::Application
{
FIELDS(MissionRoadSaveState, Unknown, StarsGained, StarCount, CompletedStepsCount, CompletedRoadsCount,
       IsMidTierUnlocked, IsHighTierUnlocked, As<Utils::BoolListToString>(LowTierClaimedRewards),
       As<Utils::BoolListToString>(MidTierClaimedRewards), As<Utils::BoolListToString>(HighTierClaimedRewards),
       HasCollectedFirstStepReward, HasCollectedFirstGameUnlockReward)

int MissionRoadSaveState::TotalStarsGained() const
{
    int total = 0;
    for (const auto& [game, stars] : *StarsGained)
    {
        total = Utils::AddSaturated(total, stars);
    }
    return total;
}

MissionRoadSaveState& MissionRoadSaveState::In(ApplicationSaveState& state)
{
    auto& record = state.MissionRoadSaveState.Edit();
    record.StarsGained.Edit();
    return record;
}
}
