#pragma once

#include "Application/Scripts/MissionSystem/Mission.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// The player's current mission with its progress, and the previews that are shown beside it.
struct MissionSystemSaveState
{
    // A mission that is shown beside the current one.
    struct RolledMission
    {
        std::optional<std::string> Item1; // the game's id as it was written, or "application" for a mission of no game
        int Item2 = 0;                    // the mission's index

        void Fields(FieldVisitor& visit);
    };

    UnknownFields Unknown;
    int CurrentMissionIndex = 0;
    // The id of the game as text. Empty if the mission belongs to no game.
    std::optional<std::string> CurrentMissionGameId;
    Lazy<std::vector<RolledMission>> CurrentOtherRolledMissions;
    // The progress of the current mission. Only the value that belongs to the type of its goal counts.
    int IntValue = 0;
    float FloatValue = 0;
    TimeSpan TimeSpanValue;
    int RerollCountForToday = 0;
    // When `RerollCountForToday` was last reset, in local time.
    DateTime CurrentDay;
    bool HasClaimedCurrentMissionReward = false;
    bool HasShownClaimTutorial = false; // saved, but never read
    bool HasCompletedAllPresetMissions = false;
    int CompletedMissionsCount = 0;

    MissionConfigId CurrentMissionConfigId() const;
    std::vector<MissionConfigId> OtherRolledMissionIds() const;

    void Fields(FieldVisitor& visit);
    static MissionSystemSaveState& In(ApplicationSaveState& state);
};
}
