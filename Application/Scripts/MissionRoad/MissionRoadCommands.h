#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"

#include <memory>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
class IMissionRoadStep;

// Adds points to the record, and spends them on the steps that they complete.
struct MissionRoadGainPointsCommand
{
    int Amount = 0;
    GameId Game; // the game that gave the points; without text if no game did
    std::string Source{};
    std::vector<std::shared_ptr<const IMissionRoadStep>> CompletedSteps{};

    void Execute(MissionRoadSaveState& record) const;
};

struct MissionRoadClaimRewardCommand
{
    std::shared_ptr<const IMissionRoadStep> Step;
    MissionRoadTier Tier = MissionRoadTier::Low;

    void Execute(MissionRoadSaveState& record) const;
    std::vector<SaveStateCommand> FollowUpCommands() const;
};

struct MissionRoadUnlockMidTierCommand
{
    void Execute(MissionRoadSaveState& record) const { record.IsMidTierUnlocked = true; }
};

struct MissionRoadUnlockHighTierCommand
{
    void Execute(MissionRoadSaveState& record) const { record.IsHighTierUnlocked = true; }
};

// Begins the next road. Leftover points and bought tiers are lost with the old one.
struct MissionRoadCompleteRoadCommand
{
    void Execute(MissionRoadSaveState& record) const;
};

struct MissionRoadMarkFirstRewardCollectedCommand
{
    void Execute(MissionRoadSaveState& record) const { record.HasCollectedFirstStepReward = true; }
};

struct MissionRoadMarkFirstGameUnlockRewardCollectedCommand
{
    void Execute(MissionRoadSaveState& record) const { record.HasCollectedFirstGameUnlockReward = true; }
};
}
