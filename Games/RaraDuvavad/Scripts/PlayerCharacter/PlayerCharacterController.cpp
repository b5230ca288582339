/*
 * Connects the player's character in the scene with the game's services. Scene setup finds the
 * engine, dresses the character and subscribes it to joystick and power-ups; level setup then
 * refills the log stack from the save state. From there a polling loop switches the chopping
 * animation on and off, the animation reports each blow, and the blow is passed to the trees with
 * the current strength. Strength and capacity are computed from upgrade level indexes through the
 * engine's config, and so are 0 while there is no engine.
 */
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterController.h"

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterBehaviour.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterEngine.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/IPowerUpController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpBehaviour.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/Sounds/GameSounds.h"
#include "Games/RaraDuvavad/Scripts/Tree/ITreeController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesEngine.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/IWoodLogsController.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogCollectionStack.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompass.h"
#include "Utils/Values/AddSaturated.h"

#include <limits>
#include <memory>
#include <optional>
#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
constexpr double SecondsBetweenChecks = 0.3;
}

PlayerCharacterController::PlayerCharacterController(Services services, CancellationToken lifetime)
    : _services(services), _lifetime(std::move(lifetime)), _record(GetRaraDuvavadSaveState(services.SaveState))
{
}

Task<> PlayerCharacterController::SetupAfterSceneLoad(CancellationToken ct)
{
    _engine = _services.SceneEngines.RequireEngineAtSceneRoot<PlayerCharacterEngine>();
    co_await _services.Visuals.AddVisualsAndUpdateAppearance(_engine->Character(), ct);
    BindCharacter(_engine->Character());
    // Collecting is not awaited and runs under the controller's own token, since `ct` belongs to
    // the setup alone.
    _engine->Detector().DetectedPowerUp.Subscribe(this, [this](const Ref<PowerUpBehaviour>& powerUp)
                                                  { _services.PowerUps.CollectPowerUp(powerUp, _lifetime).Forget(); });
    // The limit is recomputed when the capacity is upgraded and also when infinite capacity is
    // switched on or off.
    _engine->Stack().Setup(CombineLatest([this](int index, bool isInfinite)
                                         { return GetCapacityFromIndex(index, isInfinite); },
                                         _services.Economy.CapacityLevelIndex(), _hasInfiniteCapacity));
    // Copied into a property of the controller, so that `IsWoodLogStackFull` can be handed out
    // even before a scene has a stack.
    _engine->Stack().IsFull().Subscribe(_engine.Get(), [this](bool isFull) { _isWoodLogStackFull.Set(isFull); });
    _services.Waypoints.SetupWaypointCompass(_engine->Compass());
    KeepChoppingTreesInRange(_engine->DestructionToken()).Forget();
    _services.PowerUps.IsSpeedUpActive().Subscribe(_engine.Get(), &PlayerCharacterEngine::SetSpeedUpActive);
}

void PlayerCharacterController::SetupAfterLevelLoad()
{
    // Emptied first, or a second level load in the same scene would add the saved logs to those
    // already carried.
    _engine->Stack().Clear();
    _services.WoodLogs.SpawnInitialLogsIntoStack(*_record.CollectedLogsTreeTypeIndexes, _engine->Stack());
}

float PlayerCharacterController::PlayerStrengthAtLevelStart() const
{
    return static_cast<float>(GetStrengthFromIndex(_record.StrengthLevelIndexReference));
}

float PlayerCharacterController::GetRelativePlayerStrength() const
{
    const float atStart = PlayerStrengthAtLevelStart();
    // If the strength was 10 at the start and is 15 now, the result is 1.5. A start value of 0, as
    // before any scene setup, gives 0 instead of a division by zero.
    return atStart > 0 ? static_cast<float>(GetStrengthFromIndex(_record.StrengthLevelIndex)) / atStart : 0;
}

Stream<int> PlayerCharacterController::CurrentStrength() const
{
    return Map(_services.Economy.StrengthLevelIndex(), [this](int index) { return GetStrengthFromIndex(index); });
}

Stream<int> PlayerCharacterController::NextStrength() const
{
    // The saturated sum keeps the highest possible index from overflowing.
    return Map(_services.Economy.StrengthLevelIndex(),
               [this](int index) { return GetStrengthFromIndex(Utils::AddSaturated(index, 1)); });
}

Stream<int> PlayerCharacterController::CurrentCapacity() const
{
    return Map(_services.Economy.CapacityLevelIndex(),
               [this](int index) { return GetCapacityFromIndex(index, /*isInfinite=*/false); });
}

Stream<int> PlayerCharacterController::NextCapacity() const
{
    return Map(_services.Economy.CapacityLevelIndex(),
               [this](int index) { return GetCapacityFromIndex(Utils::AddSaturated(index, 1), /*isInfinite=*/false); });
}

Stream<bool> PlayerCharacterController::HasReachedMaxCapacity() const
{
    // Counts as not reached while there is no engine to supply the limit.
    return Map(_services.Economy.CapacityLevelIndex(),
               [this](int index) { return _engine && index >= _engine->Config().MaxCapacityLevelIndex; });
}

int PlayerCharacterController::GetCurrentCapacity() const
{
    return GetCapacityFromIndex(_services.Economy.CapacityLevelIndex(), _hasInfiniteCapacity);
}

bool PlayerCharacterController::TryPopFirstWoodStackItem(WoodLogSellTarget& target)
{
    return _engine && _engine->Stack().TryPop(target);
}

void PlayerCharacterController::PlayUpgradeEffect()
{
    // The sound needs no engine and plays even without a scene; the visual effect is skipped then.
    _services.Sounds.Play(&SoundsConfig::CollectPowerUpSound, ISoundsController::Source::FX2);
    if (_engine)
    {
        _engine->PlayUpgradeEffect();
    }
}

void PlayerCharacterController::HidePlayer()
{
    _engine->Character().SetVisible(false);
}

void PlayerCharacterController::ShowPlayer()
{
    _engine->Character().SetVisible(true);
}

void PlayerCharacterController::SetPlayerPosition(Vector3 position)
{
    _engine->Character().SetPosition(position);
}

void PlayerCharacterController::BindCharacter(PlayerCharacterBehaviour& character)
{
    character.Setup(_services.Cameras);
    character.SetPosition(Vector3(0));
    // Pressing and dragging both steer, so the player starts at the first touch and not at the
    // first change of direction.
    _services.Joystick.Pressed().Subscribe(&character, &PlayerCharacterBehaviour::Steer);
    _services.Joystick.DirectionChanged().Subscribe(&character, &PlayerCharacterBehaviour::Steer);
    _services.Joystick.Released().Subscribe(&character, [&character] { character.Steer(std::nullopt); });
    // The blow is centred on where the character stands at the moment of impact, not where the
    // swing began.
    character.ChopImpact.Subscribe(this, [this, &character] { OnChopImpact(character.GetNode().Position()); });
    _services.PowerUps.IsStrengthUpActive().Subscribe(&character, &PlayerCharacterBehaviour::SetChopPowerActive);
}

Task<> PlayerCharacterController::KeepChoppingTreesInRange(CancellationToken ct)
{
    std::unique_ptr<ITargetFrameRateHandle> highFrameRate;
    // The engine is tested after each delay and before it is used, because the scene may have gone
    // during the wait.
    for (co_await Delay(SecondsBetweenChecks); _engine; co_await Delay(SecondsBetweenChecks))
    {
        // The player stops swinging while the meta is busy or a blocking screen is open, even with
        // trees in range.
        const bool isChopping = _services.Trees.HasTreesInRange() && !_services.Meta.IsBusy().Get() &&
                                !_services.UI.HasBlockingUIRoots().Get();
        _engine->Character().SetChopping(isChopping);
        if (!isChopping)
        {
            // Gives up the high frame rate as soon as chopping stops.
            highFrameRate.reset();
        }
        else if (!highFrameRate)
        {
            // Requested once when chopping begins; the handle is then kept over the following
            // checks instead of being added anew every 0.3 seconds.
            highFrameRate = _services.FrameRates.AddTarget(FrameRate::High);
        }
    }
}

void PlayerCharacterController::OnChopImpact(Vector3 position)
{
    auto strength = static_cast<float>(GetStrengthFromIndex(_record.StrengthLevelIndex));
    if (_services.PowerUps.IsStrengthUpActive().Get())
    {
        // Halves go to the even neighbour: a multiplier of 1.5 turns strength 3 into 4.5 and then
        // into 4, while a multiplier of 5 turns it into 15.
        strength = RoundHalfEven(_engine->Config().PowerUpStrengthMultiplier * strength);
    }
    // The strength at level start goes along because the health of the trees was computed for it,
    // not for the current strength.
    _services.Trees.ChopTreesInRange(position, strength, PlayerStrengthAtLevelStart());
}

int PlayerCharacterController::GetStrengthFromIndex(int index) const
{
    return _engine ? _engine->Config().StrengthAt(index) : 0;
}

int PlayerCharacterController::GetCapacityFromIndex(int index, bool isInfinite) const
{
    // Infinite capacity is tested first and so holds even without an engine. It is the largest
    // int, which callers must not add to.
    return isInfinite ? std::numeric_limits<int>::max() : _engine ? _engine->Config().CapacityAt(index) : 0;
}
}
