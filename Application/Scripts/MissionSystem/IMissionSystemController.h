#pragma once

#include "Application/Scripts/MissionSystem/Mission.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <memory>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class IMissionState;

// Values for the parameter `shouldSerialize`. Progress that comes many times a minute is saved later, all at once.
constexpr bool SaveNow = true;
constexpr bool SaveLater = false;

// Gives the player one mission at a time, such as to complete five levels, and a reward for each finished mission.
class IMissionSystemController
{
public:
    // Null while the player has no mission.
    virtual const ReadOnlyProperty<std::shared_ptr<const IMissionState>>& CurrentMission() const = 0;
    virtual bool HasClaimeableReward() const = 0;

    virtual Task<> ShowWindow(CancellationToken ct) = 0;
    virtual Task<> Setup(CancellationToken ct) = 0;

    // Reports progress for a mission that belongs to the running game. Missions that belong to no game ignore it.
    virtual void AdvanceMission(const MissionTypeId& type, MissionProgress amount, bool shouldSerialize) = 0;
    // Reports progress for a mission that belongs to the running game or to no game.
    virtual void AdvanceGlobalMission(const MissionTypeId& type, MissionProgress amount, bool shouldSerialize) = 0;
    // Saves progress that was reported with `SaveLater`.
    virtual void FlushMissionState() = 0;

    virtual Task<> ClaimRewardAndRollNewMission(Utils::BreadCrumb source, CancellationToken ct) = 0;
    // If the mission is complete, leads the player to the button that claims its reward, and waits for the next
    // mission. Only tests call this function.
    virtual Task<> ShowClaimingTutorial(CancellationToken ct) = 0;

protected:
    ~IMissionSystemController() = default;
};
}
