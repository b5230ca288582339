/*
 * Turns joystick input, upgrades and boosts into the character's movement and load, with the
 * sounds, haptics and camera that go with them. `InitializeController` has to find `_engine`
 * before `SetupPlayer` or the other methods that use the character can run. `TryToAddItems` and
 * `TryToRemoveItems` change the load at once, and the animation methods only show the move
 * afterwards. Speed and capacity are not stored but worked out from upgrade and multiplier
 * whenever they are needed.
 */
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedStack.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterBehaviour.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterEngine.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/RestaurantSounds.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/SceneAnimations.h"
#include "Games/RovivOvoduze/Scripts/UI/SmallScreens.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeTracks.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompass.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

PlayerController::PlayerController(Shared::IJoystickController& joystick, Shared::ISceneEnginesController& sceneEngines,
                                   Shared::IWaypointGuideController& waypoints, Shared::ICameraController& cameras,
                                   IHapticsController& haptics, ITargetFrameRateController& frameRate,
                                   IUIController& ui, IUIBlockerController& uiBlocker,
                                   IInterstitialAdsController& interstitials,
                                   IPlayerCharacterVisualsController& visuals, UpgradeController& upgrades,
                                   RestaurantSounds& sounds)
    : _joystick(joystick),
      _sceneEngines(sceneEngines),
      _waypoints(waypoints),
      _cameras(cameras),
      _haptics(haptics),
      _frameRate(frameRate),
      _ui(ui),
      _uiBlocker(uiBlocker),
      _interstitials(interstitials),
      _visuals(visuals),
      _upgrades(upgrades),
      _sounds(sounds)
{
}

Task<> PlayerController::InitializeController(CancellationToken ct)
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<RovivOvoduzePlayerCharacterEngine>();
    const auto look = co_await _visuals.AddVisualsAndUpdateAppearance(_engine->Character(), ct);
    // Registered after the first looks are in place, so the listener hears only of later avatar
    // changes.
    look->RegisterListener(*this);
}

void PlayerController::SetupPlayer(Vector3 startingPosition, CancellationToken run)
{
    RovivOvoduzePlayerCharacterBehaviour& character = _engine->Character();
    character.Teleport(startingPosition);
    character.SetCamera(_cameras.RenderCamera());
    // Comes after the teleport, so that the camera starts at the new position instead of
    // travelling there.
    _engine->FollowCamera().Snap();
    _cameras.ApplyCamera(_engine->FollowCamera());
    _waypoints.SetupWaypointCompass(_engine->Compass());

    // The subscriptions end with `run`. Some capture the character by reference, so it has to
    // exist until then.
    _joystick.Pressed().Subscribe(run, [this](Vector2 direction) { StartMoving(direction); });
    _joystick.DirectionChanged().Subscribe(run,
                                           [&character](Vector2 direction) { character.SetMoveDirection(direction); });
    _joystick.Released().Subscribe(run, [this] { StopMoving(); });
    _movementSpeedMultiplier.Subscribe(run,
                                       [this](float multiplier)
                                       {
                                           MovementSpeedUpdated();
                                           _engine->ShowMovementSpeedEffect(multiplier != 1);
                                           _engine->PlayUpgradeEffect();
                                       });
    _carryingCapacityMultiplier.Subscribe(run,
                                          [this, &character](float multiplier)
                                          {
                                              character.SetWearingBackpack(multiplier != 1);
                                              // A new factor can make the same load full or not
                                              // full, so the state is worked out again although
                                              // nothing was picked up. The same holds for a new
                                              // upgrade level below.
                                              ShowCarrying();
                                          });
    _upgrades.State(UpgradeTrack::CarryingCapacity).Level.OnChange(run, [this] { ShowCarrying(); });
    for (const auto& door : _engine->Doors())
    {
        door->MovedByPlayer.Subscribe(
            run, [this](bool isOpen)
            { _sounds.Play(isOpen ? &SoundsConfig::DoorOpenSound : &SoundsConfig::DoorCloseSound); });
    }
    // Not awaited, because the screen is meant to stay for the whole run. `ShowCarrying` keeps the
    // property that it is given up to date.
    _ui.ShowUI(std::make_shared<PlayerMaxCapacityUIHandle>(_isCarryingMaxCapacity, character.GetNode()), run).Forget();
}

void PlayerController::Dispose()
{
    _visuals.ClearHandles();
}

Vector3 PlayerController::PlayerPosition() const
{
    return _engine->Character().GetNode().Position();
}

float PlayerController::MovementSpeed() const
{
    return _upgrades.Value(UpgradeTrack::MovementSpeed) * _movementSpeedMultiplier.Get();
}

int PlayerController::CarryingCapacity() const
{
    // Rounded down to whole things: an upgrade value of 5 with a factor of 1.5 gives 7.
    return FloorToInt(_carryingCapacityMultiplier.Get() *
                      static_cast<float>(_upgrades.WholeValue(UpgradeTrack::CarryingCapacity)));
}

// `SetupPlayer` subscribes to the speed multiplier but not to the speed upgrade, so after a new
// speed level this has to be called from outside.
void PlayerController::MovementSpeedUpdated()
{
    _engine->Character().SetMovementSpeed(MovementSpeed());
}

int PlayerController::TryToAddItems(int amount, CarryableItemType type)
{
    // The capacity is worked out on each call, so a boost that starts or ends during a collection
    // counts from the next step.
    const int taken = _load.Add(amount, type, CarryingCapacity());
    if (taken > 0)
    {
        ShowCarrying();
    }
    return taken;
}

int PlayerController::TryToRemoveItems(int amount, CarryableItemType type)
{
    const int given = _load.Remove(amount, type);
    if (given > 0)
    {
        ShowCarrying();
    }
    return given;
}

void PlayerController::ShowCarrying()
{
    _engine->Character().SetCarryingState(_load.Count() > 0);
    // The player can carry any amount of trash.
    _isCarryingMaxCapacity.Set(_load.Type() != CarryableItemType::Trash && _load.Count() >= CarryingCapacity());
}

Task<> PlayerController::AnimateItemsAdded(PileItems items, int startingStreak, CancellationToken ct)
{
    // The lambda counts on its own copy of the streak: with a start of 10, its first call plays
    // number 11 and the next one 12.
    const auto pop = [this, streak = startingStreak]() mutable
    {
        _haptics.LightFeedback();
        _sounds.PlayPickUp(++streak);
    };
    // The type is read from the load, so `TryToAddItems` must have run before this.
    return _engine->Character().Stack().Push(std::move(items), _load.Type(), pop, std::move(ct));
}

Task<> PlayerController::TransferToPile(ItemSink& sink, int amount, int startingStreak, CancellationToken ct)
{
    // One throw starts per frame. With an amount of 3 and a streak of 5, the sounds are numbered
    // 6, 7 and 8.
    for (int index = 1; index <= amount; ++index)
    {
        _sounds.PlayPutDown(startingStreak + index);
        // Not awaited, so the throws overlap and this method returns once the last one has
        // started, not when it has landed. The sink must stay alive until then.
        Throw(sink, ct).Forget();
        co_await NextFrame();
    }
}

Task<> PlayerController::AnimateMoneyToPlayer(PileItems bills, CancellationToken ct)
{
    _haptics.LightFeedback();
    return _engine->AnimateMoneyToPlayer(std::move(bills), std::move(ct));
}

void PlayerController::AnimateMoneyFromPlayer(int amount, Vector3 position, double seconds)
{
    _sounds.Play(&SoundsConfig::DepositMoneySound);
    _engine->AnimateMoneyFromPlayer(amount, position, seconds);
}

void PlayerController::EmitMoneyParticles()
{
    _sounds.Play(&SoundsConfig::UpgradeSound);
    _engine->EmitMoneyParticles();
}

void PlayerController::PlayUpgradeEffect()
{
    _sounds.Play(&SoundsConfig::UpgradeSound);
    _engine->PlayUpgradeEffect();
}

Task<> PlayerController::CameraZoomTo(Node& target, ZoomTimes times, bool isForced, CancellationToken ct)
{
    // Ads stay blocked and the frame rate stays high until the method ends, the closing pause
    // included.
    const auto noAds = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    const auto smooth = _frameRate.AddTarget(FrameRate::High);
    {
        // The block is taken before the first delay. A forced zoom thus keeps the player from
        // walking off, which would apply the follow camera again.
        const auto block = _uiBlocker.AddUIBlock(isForced ? UIBlockType::Blocked : UIBlockType::None);
        co_await Delay(times.Before);
        // The pushed camera lasts until the end of this scope. It is released before the block,
        // and both are gone when the pause after the zoom begins.
        const auto zoom = _cameras.PushCamera(_engine->AimZoomAt(target));
        co_await Delay(times.Stay);
    }
    co_await Delay(times.After);
}

void PlayerController::OnStartOfAvatarChange()
{
    // The avatar can change until the game has ended. By then the scene, and `_engine` with it, may be gone.
    if (_engine)
    {
        // This runs at the start of the change, so the stack gives up its holder before the avatar
        // is replaced.
        _engine->Character().Stack().SetHolder(nullptr);
    }
}

void PlayerController::StartMoving(Vector2 direction)
{
    // One handle lasts for the whole walk. A second press without a release keeps the one already
    // held.
    if (!_frameRateHandle)
    {
        _frameRateHandle = _frameRate.AddTarget(FrameRate::High);
    }
    _engine->Character().SetMoveDirection(direction);
    // Also ends an unforced zoom, because walking brings the camera back to the player.
    _cameras.ApplyCamera(_engine->FollowCamera());
}

void PlayerController::StopMoving()
{
    // No direction at all means standing still. Dropping the handle then ends the request for a
    // high frame rate.
    _engine->Character().SetMoveDirection(std::nullopt);
    _frameRateHandle.reset();
}

Task<> PlayerController::Throw(ItemSink& sink, CancellationToken ct)
{
    // Awaited, so that the haptic tick comes at the end of each throw, not at its start.
    co_await _engine->Character().Stack().ThrowTo(sink, ct);
    _haptics.LightFeedback();
}
}
