#pragma once

#include "Application/Scripts/MissionRoad/IMissionRoadReward.h"
#include "Application/Scripts/Rewards/ClaimedFlags.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"

#include <map>
#include <optional>
#include <string>

namespace Corvalenta::Application
{
class GameId;
struct ApplicationSaveState;

struct MissionRoadSaveState
{
    UnknownFields Unknown;
    // Ever, by the text form of the games' ids; empty for points that no game gave.
    Lazy<std::map<std::string, int>> StarsGained;
    // Of the current road, and not yet used for a step.
    int StarCount = 0;
    int CompletedStepsCount = 0;
    int CompletedRoadsCount = 0;
    bool IsMidTierUnlocked = false;
    bool IsHighTierUnlocked = false;
    ClaimedFlags LowTierClaimedRewards;
    ClaimedFlags MidTierClaimedRewards;
    ClaimedFlags HighTierClaimedRewards;
    bool HasCollectedFirstStepReward = false;
    bool HasCollectedFirstGameUnlockReward = false;

    int TotalStarsGained() const;
    // Nothing for a game that never gave any.
    std::optional<int> TryGetStarsGainedByGameId(const GameId& gameId) const;
    bool IsRewardClaimed(MissionRoadTier tier, int stepIndex) const;
    void MarkRewardClaimed(MissionRoadTier tier, int stepIndex);

    void Fields(FieldVisitor& visit);
    static MissionRoadSaveState& In(ApplicationSaveState& state);
};
}
