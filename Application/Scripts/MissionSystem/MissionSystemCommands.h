/*
 * Declares the changes to the saved mission data as small structs that are passed to
 * `ModifyState`. What a command needs to know is in its fields; those without fields set a flag or
 * raise a count.
 */
#pragma once

#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
class IMissionState;

struct RecordCurrentMissionSaveStateCommand
{
    // The counters are read from the mission when `Execute` runs, not when the command is made.
    // Shared ownership keeps the mission alive until then.
    std::shared_ptr<const IMissionState> Mission;
    bool IsNewMission = false; // the reward of a new mission is not claimed yet

    void Execute(MissionSystemSaveState& record) const;
};

struct RecordOtherRolledMissionsSaveStateCommand
{
    std::vector<MissionConfigId> Ids;

    void Execute(MissionSystemSaveState& record) const;
};

struct IncreaseDailyRollCountSaveStateCommand
{
    void Execute(MissionSystemSaveState& record) const;
};

struct ResetRollsCountSaveStateCommand
{
    // Stored whole, though `MissionSystemController::Setup` compares only the date.
    DateTime Today; // local date and time

    void Execute(MissionSystemSaveState& record) const;
};

struct MarkCurrentMissionRewardClaimedSaveStateCommand
{
    void Execute(MissionSystemSaveState& record) const;
};

struct MarkClaimTutorialShownSaveStateCommand
{
    void Execute(MissionSystemSaveState& record) const { record.HasShownClaimTutorial = true; }
};

struct MarkPresetMissionsFinishedSaveStateCommand
{
    void Execute(MissionSystemSaveState& record) const { record.HasCompletedAllPresetMissions = true; }
};
}
