#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/BoolListToString.h"

namespace Corvalenta::Application
{
void MissionRoadSaveState::Fields(FieldVisitor& visit)
{
    visit.List("Unknown, StarsGained, StarCount", {Unknown, StarsGained, StarCount});
    visit.List("CompletedStepsCount, CompletedRoadsCount", {CompletedStepsCount, CompletedRoadsCount});
    visit.List("IsMidTierUnlocked, IsHighTierUnlocked", {IsMidTierUnlocked, IsHighTierUnlocked});
    visit("LowTierClaimedRewards", As<Utils::BoolListToString>(LowTierClaimedRewards));
    visit("MidTierClaimedRewards", As<Utils::BoolListToString>(MidTierClaimedRewards));
    visit("HighTierClaimedRewards", As<Utils::BoolListToString>(HighTierClaimedRewards));
    visit("HasCollectedFirstStepReward", HasCollectedFirstStepReward);
    visit("HasCollectedFirstGameUnlockReward", HasCollectedFirstGameUnlockReward);
}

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
