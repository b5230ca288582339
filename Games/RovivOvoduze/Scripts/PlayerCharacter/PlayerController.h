#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Carrying/ICarrier.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"

#include <memory>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Application
{
class IHapticsController;
class IInterstitialAdsController;
class ITargetFrameRateController;
class ITargetFrameRateHandle;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class ISceneEnginesController;
class IWaypointGuideController;
}

namespace Corvalenta::RovivOvoduze
{
class ItemSink;
class RestaurantSounds;
class RovivOvoduzePlayerCharacterEngine;
class UpgradeController;

// The times of a camera zoom, in seconds: the delay before it, the stay at the target, and the pause after it.
struct ZoomTimes
{
    double Before = 0;
    double Stay = 0;
    double After = 0;
};

// The player as the rest of the game sees it: the load, the walking speed, and what the camera shows.
class PlayerController final : public Service,
                               public ICarrier,
                               public Application::ICharacterVisualsHandle::IVisualChangeListener,
                               public IDisposable
{
public:
    PlayerController(Shared::IJoystickController& joystick, Shared::ISceneEnginesController& sceneEngines,
                     Shared::IWaypointGuideController& waypoints, Shared::ICameraController& cameras,
                     Application::IHapticsController& haptics, Application::ITargetFrameRateController& frameRate,
                     Application::IUIController& ui, Application::IUIBlockerController& uiBlocker,
                     Application::IInterstitialAdsController& interstitials,
                     Application::IPlayerCharacterVisualsController& visuals, UpgradeController& upgrades,
                     RestaurantSounds& sounds);

    // Finds the player's character in the scene, and gives it the avatar's looks. Throws if the scene has none.
    Task<> InitializeController(CancellationToken ct);
    // Places the character and connects it to the joystick, until `run` ends.
    void SetupPlayer(Vector3 startingPosition, CancellationToken run);
    void Dispose() override;

    Vector3 PlayerPosition() const;
    float MovementSpeed() const;
    int CarryingCapacity() const;
    void MovementSpeedUpdated();
    // Both factors are 1 without a boost. When the capacity drops, the player keeps the whole load.
    void SetMovementSpeedMultiplier(float multiplier) { _movementSpeedMultiplier.Set(multiplier); }
    void SetCarryingCapacityMultiplier(float multiplier) { _carryingCapacityMultiplier.Set(multiplier); }

    bool IsPlayer() const override { return true; }
    const CarriedLoad& Load() const override { return _load; }
    int TryToAddItems(int amount, CarryableItemType type) override;
    int TryToRemoveItems(int amount, CarryableItemType type) override;
    Task<> AnimateItemsAdded(PileItems items, int startingStreak, CancellationToken ct) override;
    Task<> TransferToPile(ItemSink& sink, int amount, int startingStreak, CancellationToken ct) override;

    Task<> AnimateMoneyToPlayer(PileItems bills, CancellationToken ct);
    void AnimateMoneyFromPlayer(int amount, Vector3 position, double seconds);
    void EmitMoneyParticles();
    void PlayUpgradeEffect();

    // Moves the camera to `target` and back. Unless `isForced`, the player can walk on meanwhile, which brings the
    // camera back at once.
    Task<> CameraZoomTo(Node& target, ZoomTimes times, bool isForced, CancellationToken ct);

private:
    void OnStartOfAvatarChange() override;
    void StartMoving(Vector2 direction);
    void StopMoving();
    void ShowCarrying();
    Task<> Throw(ItemSink& sink, CancellationToken ct);

    Shared::IJoystickController& _joystick;
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::IWaypointGuideController& _waypoints;
    Shared::ICameraController& _cameras;
    Application::IHapticsController& _haptics;
    Application::ITargetFrameRateController& _frameRate;
    Application::IUIController& _ui;
    Application::IUIBlockerController& _uiBlocker;
    Application::IInterstitialAdsController& _interstitials;
    Application::IPlayerCharacterVisualsController& _visuals;
    UpgradeController& _upgrades;
    RestaurantSounds& _sounds;
    Ref<RovivOvoduzePlayerCharacterEngine> _engine;
    CarriedLoad _load;
    Property<float> _movementSpeedMultiplier{1};
    Property<float> _carryingCapacityMultiplier{1};
    Property<bool> _isCarryingMaxCapacity;
    std::shared_ptr<Application::ITargetFrameRateHandle> _frameRateHandle;
};
}
