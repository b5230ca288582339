/*
 * Declares the service that reacts to the player's steps into the zones of a level. It plays two
 * roles: the rest of the game drives it through ITriggerZonesController, and the upgrade screen
 * calls it through the ICallbacks of its handle. SetupAfterSceneLoad binds it to the zones of the
 * present scene, while its properties live on across scenes and carry the state that waypoints and
 * screen watch. It owns none of the services it refers to, so they have to outlive it.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/ITriggerZonesController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/UI/UpgradeUI.h"

#include <vector>

namespace Corvalenta::Application
{
class IHapticsController;
class ISaveStateController;
class ITweenedIconsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IJoystickController;
class ISceneEnginesController;
class IWaypointGuideController;
class IWaypointGuideTarget;
}

namespace Corvalenta::RaraDuvavad
{
class ILevelController;
class IPlayerCharacterController;
class IPremiumCurrencyConversionController;
class IRaraDuvavadAnalyticsController;
struct RaraDuvavadSaveState;
class SellingController;
class TriggerZonesEngine;

class TriggerZonesController final : public Service, public ITriggerZonesController, public UpgradeUIHandle::ICallbacks
{
public:
    TriggerZonesController(Shared::ISceneEnginesController& sceneEngines, Application::IUIController& ui,
                           IPlayerCharacterController& player, SellingController& selling,
                           Application::ISaveStateController& saveState, IEconomyController& economy,
                           ILevelController& level, Shared::IWaypointGuideController& waypoints,
                           Application::IHapticsController& haptics, IRaraDuvavadAnalyticsController& analytics,
                           IPremiumCurrencyConversionController& conversion,
                           Application::ITweenedIconsController& tweenedIcons, Shared::IJoystickController& joystick,
                           CancellationToken lifetime);

    void SetupAfterSceneLoad() override;
    Task<> WaitUntilPlayerEnteredNextLevelZone(CancellationToken ct) override;
    // May be called at any time, also before a scene is set up, because the value stays in the
    // property and the waypoints are combined with it.
    void SetWaypointsAllowed(bool isAllowed) override { _areWaypointsAllowed.Set(isAllowed); }

    void OnUpgradeStrength(bool byAd) override;
    void OnUpgradeCapacity(bool byAd) override;
    void OnClose() override;
    Task<bool> OnConvertPremiumCurrency(CancellationToken ct) override;

private:
    // Points the needle to the road out once it is open, else to the sawmill if the player's back is full, else to the
    // workbench if there are enough coins for an upgrade.
    void SetupGuidance();
    // Also records the target in _addedWaypoints, which the next scene setup needs to remove it
    // again.
    void AddWaypoint(Shared::IWaypointGuideTarget& target, const Stream<bool>& isGoal);
    void OnUpgradeZoneChanged(bool isInside);
    Task<> ShowUpgradeUI(CancellationToken ct);
    using Purchase = Task<bool> (IEconomyController::*)(bool byAd, CancellationToken ct);
    // The result of the purchase ends here and is not passed on. It decides whether the upgrade
    // effect plays.
    Task<> Upgrade(Purchase buy, bool byAd);

    Shared::ISceneEnginesController& _sceneEngines;
    Application::IUIController& _ui;
    IPlayerCharacterController& _player;
    SellingController& _selling;
    Application::ISaveStateController& _saveState;
    IEconomyController& _economy;
    ILevelController& _level;
    Shared::IWaypointGuideController& _waypoints;
    Application::IHapticsController& _haptics;
    IRaraDuvavadAnalyticsController& _analytics;
    IPremiumCurrencyConversionController& _conversion;
    Application::ITweenedIconsController& _tweenedIcons;
    Shared::IJoystickController& _joystick;
    CancellationToken _lifetime;
    const RaraDuvavadSaveState& _record;
    // Empty until the first SetupAfterSceneLoad, which is why OnClose and OnUpgradeZoneChanged
    // check it.
    Ref<TriggerZonesEngine> _engine;
    // Holds exactly the waypoints added since the last scene setup.
    std::vector<Ref<Shared::IWaypointGuideTarget>> _addedWaypoints;
    // Carries no value, so it tells of an entry and not of whether the player stands in the zone
    // now.
    Event<> _nextLevelZoneEntered;
    Property<bool> _isPlayerInUpgradeZone{false};
    // Starts as false, so no waypoint becomes a goal before SetWaypointsAllowed(true).
    Property<bool> _areWaypointsAllowed{false};
    // True from the start of ShowUpgradeUI to its end, including the time in which the screen
    // closes.
    Property<bool> _isUpgradeUIOpen{false};
};
}
