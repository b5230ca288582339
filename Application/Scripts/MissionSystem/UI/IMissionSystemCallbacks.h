#pragma once

#include "Application/Scripts/MissionSystem/MissionCandidate.h"
#include "Application/Scripts/MissionSystem/RerollPrice.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <memory>
#include <string>

namespace Corvalenta::Application
{
class IMissionState;

// What the mission cards and their buttons need from the mission system.
class IMissionSystemCallbacks
{
public:
    // Takes the price and replaces the missions. Returns false if the missions have stayed the same.
    virtual Task<bool> OnRollClicked(CancellationToken ct) = 0;
    // Leads to the game of the current mission in the list of games.
    virtual void OnShowGameClicked() = 0;
    // Null while the player has no mission.
    virtual std::shared_ptr<const IMissionState> GetCurrentMission() const = 0;
    virtual Task<MissionCandidates> GetOtherMissions(CancellationToken ct) = 0;
    // The price of the next roll.
    virtual RerollPrice GetRerollCost() const = 0;
    // The title of the mission's card.
    virtual std::string GetDisplayText(const MissionConfigId& id) const = 0;

protected:
    ~IMissionSystemCallbacks() = default;
};

// All that a screen needs to host a `MissionSystemGameSelectionUI`.
class IMissionSystemGameSelectionCallbacks : public IMissionSystemCallbacks
{
public:
    // False until the player has finished the preset missions for new players.
    virtual const ReadOnlyProperty<bool>& IsRerollAllowed() const = 0;

protected:
    ~IMissionSystemGameSelectionCallbacks() = default;
};
}
