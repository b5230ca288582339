#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::RiviRuzozu
{
class IHomeIsland;
class IRaft;
class LevelState;
class ObjectiveController;

// Wins the level: when the player's raft reaches the island with all people who are still needed, they jump ashore.
class HomeDelivery final : public Service
{
public:
    HomeDelivery(LevelState& level, ObjectiveController& objective, Application::IUIBlockerController& uiBlocker,
                 Application::IUIController& ui, Shared::ICameraController& cameras)
        : _level(level), _objective(objective), _uiBlocker(uiBlocker), _ui(ui), _cameras(cameras)
    {
    }

    // From now on, sets people ashore each time the raft enters the home zone outside a battle.
    void DeliverOnArrival(IRaft& raft, const CancellationToken& ct);
    // Waits until all enemies have sunk and enough people are aboard, then shows the player the island. Returns when
    // the player has seen it.
    Task<> WaitAndFocusHomeWhenReadyToDeliver(Ref<IHomeIsland> homeIsland, CancellationToken ct);

private:
    Task<> WatchForIdleRaft(Ref<IRaft> raft, CancellationToken ct);
    bool LiesIdleAtHome(const Ref<IRaft>& raft) const;
    Task<> StartDeliveringCharacters(Ref<IRaft> raft, CancellationToken ct);
    bool HasEnoughCharactersToDeliver(const Ref<IRaft>& raft) const;

    LevelState& _level;
    ObjectiveController& _objective;
    Application::IUIBlockerController& _uiBlocker;
    Application::IUIController& _ui;
    Shared::ICameraController& _cameras;
    int _deliveries = 0; // how many deliveries are running
};
}
