/*
 * Applies the mission road's changes to its save record: gaining points, claiming a reward and
 * starting the next road. The steps that a gain completes are chosen by whoever builds the
 * command; Execute only checks that each can be paid for. A claim also yields follow-up commands
 * that set the first-reward flags.
 */
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"

#include "Application/Scripts/MissionRoad/IMissionRoadStep.h"
#include "Engine/Core/Log.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Application
{
void MissionRoadGainPointsCommand::Execute(MissionRoadSaveState& record) const
{
    if (Amount < 1)
    {
        LogWarning("MissionRoadGainPointsCommand: Tried to add {} to the save state. Ignoring.", Amount);
    }
    else
    {
        record.StarCount = Utils::AddSaturated(record.StarCount, Amount);
        // This total per game is not reduced when steps are paid for below.
        int& ofGame = record.StarsGained.Edit()[Game.ToString()];
        ofGame = Utils::AddSaturated(ofGame, Amount);
    }
    for (const auto& step : CompletedSteps)
    {
        // With 5 stars saved and 7 gained, steps costing 4 and 6 leave 2 stars and raise
        // CompletedStepsCount by 2. A step that costs more than is left is skipped.
        const int cost = step->Config().RequiredPoints();
        if (record.StarCount < cost)
        {
            LogWarning("MissionRoadGainPointsCommand: Tried to claim goal with insufficient star count. Ignoring.");
            continue;
        }
        record.StarCount -= cost;
        ++record.CompletedStepsCount;
    }
}

void MissionRoadClaimRewardCommand::Execute(MissionRoadSaveState& record) const
{
    record.MarkRewardClaimed(Tier, Step->Index());
}

std::vector<SaveStateCommand> MissionRoadClaimRewardCommand::FollowUpCommands() const
{
    std::vector<SaveStateCommand> commands{MissionRoadMarkFirstRewardCollectedCommand{}};
    if (Step->Config().UnlocksGame(Tier))
    {
        commands.emplace_back(MissionRoadMarkFirstGameUnlockRewardCollectedCommand{});
    }
    return commands;
}

void MissionRoadCompleteRoadCommand::Execute(MissionRoadSaveState& record) const
{
    // StarsGained and the first-reward flags are left alone, as they outlive a road.
    record.StarCount = 0;
    record.CompletedStepsCount = 0;
    record.CompletedRoadsCount = Utils::AddSaturated(record.CompletedRoadsCount, 1);
    record.LowTierClaimedRewards.Reset();
    record.MidTierClaimedRewards.Reset();
    record.HighTierClaimedRewards.Reset();
    record.IsMidTierUnlocked = false;
    record.IsHighTierUnlocked = false;
}
}
