/*
 * Writes changes of the mission system into its part of the save state. The commands touch
 * separate groups of fields, so that progress, previews, the roll count and the claim can be saved
 * independently of one another.
 */
#include "Application/Scripts/MissionSystem/MissionSystemCommands.h"

#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Application
{
void RecordCurrentMissionSaveStateCommand::Execute(MissionSystemSaveState& record) const
{
    record.CurrentMissionIndex = Mission->ConfigId().MissionIndex;
    record.CurrentMissionGameId = Mission->Game().transform([](const GameId& game) { return game.ToString(); });
    // All three values are written, though only one belongs to the type of the goal, so nothing of
    // the previous mission's progress stays behind.
    record.IntValue = Mission->IntValue();
    record.FloatValue = Mission->FloatValue();
    record.TimeSpanValue = Mission->TimeSpanValue();
    // A mere save of progress must leave the flag alone. Cleared between the payment and the next
    // roll, it would let the same reward be paid twice.
    if (IsNewMission)
    {
        record.HasClaimedCurrentMissionReward = false;
    }
}

void RecordOtherRolledMissionsSaveStateCommand::Execute(MissionSystemSaveState& record) const
{
    auto& missions = record.CurrentOtherRolledMissions.Edit();
    missions.clear();
    for (const MissionConfigId& id : Ids)
    {
        missions.push_back({id.Game ? id.Game->Value() : MissionConfigId::NoGame, id.MissionIndex});
    }
}

void IncreaseDailyRollCountSaveStateCommand::Execute(MissionSystemSaveState& record) const
{
    record.RerollCountForToday = Utils::AddSaturated(record.RerollCountForToday, 1);
}

void ResetRollsCountSaveStateCommand::Execute(MissionSystemSaveState& record) const
{
    record.RerollCountForToday = 0;
    record.CurrentDay = Today;
}

void MarkCurrentMissionRewardClaimedSaveStateCommand::Execute(MissionSystemSaveState& record) const
{
    record.HasClaimedCurrentMissionReward = true;
    record.CompletedMissionsCount = Utils::AddSaturated(record.CompletedMissionsCount, 1);
}
}
