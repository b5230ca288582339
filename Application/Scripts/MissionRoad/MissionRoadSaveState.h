#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"

#include <map>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct MissionRoadSaveState
{
    using Flags = Lazy<std::vector<bool>>; // by the steps' indices

    UnknownFields Unknown;
    // Ever, by the text form of the games' ids; empty for points that no game gave.
    Lazy<std::map<std::string, int>> StarsGained;
    // Of the current road, and not yet used for a step.
    int StarCount = 0;
    int CompletedStepsCount = 0;
    int CompletedRoadsCount = 0;
    bool IsMidTierUnlocked = false;
    bool IsHighTierUnlocked = false;
    Flags LowTierClaimedRewards;
    Flags MidTierClaimedRewards;
    Flags HighTierClaimedRewards;
    bool HasCollectedFirstStepReward = false;
    bool HasCollectedFirstGameUnlockReward = false;

    int TotalStarsGained() const;

    void Fields(FieldVisitor& visit);
    static MissionRoadSaveState& In(ApplicationSaveState& state);
};
}
