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

// The player's progress on the star pass.
struct MissionRoadSaveState
{
    UnknownFields Unknown;
    // All stars that the player has ever gained, by the id of the game that gave them. Stars that no game gave have an
    // empty key.
    Lazy<std::map<std::string, int>> StarsGained;
    // Stars gained on the current road that have not been spent on a step yet.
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
    // Empty for a game that has never given a star.
    std::optional<int> TryGetStarsGainedByGameId(const GameId& gameId) const;
    bool IsRewardClaimed(MissionRoadTier tier, int stepIndex) const;
    void MarkRewardClaimed(MissionRoadTier tier, int stepIndex);

    void Fields(FieldVisitor& visit);
    static MissionRoadSaveState& In(ApplicationSaveState& state);
};
}
