#pragma once

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/UIElement.h"
#include "Games/Home/Scripts/Cameras/TransitionController.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Games/Home/Scripts/HomeController.h"
#include "Games/Home/Scripts/Portal/PortalItemUI.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Utils/Values/ShortGuid.h"

#include <optional>
#include <vector>

namespace Corvalenta::Home
{
// The way to the other games: an item on the plot, and the list that opens when the player walks into it.
class PortalItemsController final : public Service,
                                    public IInitializable,
                                    private IItemPlayerColliderTriggerHandler,
                                    private PortalItemUIHandle::ICallbacks
{
public:
    PortalItemsController(GridController& grid, ItemPlacement& placement, HomeController& home,
                          TransitionController& transitions, Application::ISaveStateController& saveState,
                          Application::IUIController& ui, Shared::IJoystickController& joystick,
                          Application::IHighlightController& highlights,
                          Shared::IWaypointGuideController& waypointGuide,
                          Application::IGameUnlockingController& gameUnlocking,
                          Application::IRemoteConfigController& remoteConfig, Application::IGameInfoProvider& gameInfos)
        : _grid(grid),
          _placement(placement),
          _home(home),
          _transitions(transitions),
          _saveState(saveState),
          _ui(ui),
          _joystick(joystick),
          _highlights(highlights),
          _waypointGuide(waypointGuide),
          _gameUnlocking(gameUnlocking),
          _remoteConfig(remoteConfig),
          _gameInfos(gameInfos)
    {
    }

    void Initialize() override;

    // If several portals are saved, the first one counts.
    std::optional<Utils::ShortGuid> Portal() const;
    // Moves the portal to its place for a new player. Must be called once the grid shows its items.
    void TrySetupPortalForFTUE();
    void ActivatePortalWaypoint(const Stream<bool>& portalWaypointVisible);
    // Returns when the list has closed. Does nothing while it is open already, or the camera still flies back from it.
    Task<> ShowPortalItemsUI(CancellationToken ct);

private:
    Task<> OnTriggerEnter(Utils::ShortGuid guid, CancellationToken ct) override;
    void OnEnterButton(const Application::GameId& gameToExitTo) override { _home.ExitToGame(gameToExitTo); }
    void OnCloseButton() override { FlyBack(); }
    void OnRequestHighlight(std::vector<Ref<UIElement>> areas) override;

    void OnPresetItemAdded(const Utils::ShortGuid& guid);
    void FlyBack();
    std::vector<PortalUIGameData> ListGames() const;
    std::optional<Application::GameId> FindForcedGame() const;
    bool IsNewGameInPortal(const Application::GameId& gameId) const;

    GridController& _grid;
    ItemPlacement& _placement;
    HomeController& _home;
    TransitionController& _transitions;
    Application::ISaveStateController& _saveState;
    Application::IUIController& _ui;
    Shared::IJoystickController& _joystick;
    Application::IHighlightController& _highlights;
    Shared::IWaypointGuideController& _waypointGuide;
    Application::IGameUnlockingController& _gameUnlocking;
    Application::IRemoteConfigController& _remoteConfig;
    Application::IGameInfoProvider& _gameInfos;

    bool _isUp = false; // true while the camera is at the list or on its way there
};
}
