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
constexpr double SecondsPerLook = 0.3;
}

PlayerCharacterController::PlayerCharacterController(
    ISaveStateController& saveState, Shared::ISceneEnginesController& sceneEngines,
    Shared::IJoystickController& joystick, Shared::ICameraController& cameras, ITreeController& trees,
    IWoodLogsController& woodLogs, IEconomyController& economy, IPowerUpController& powerUps,
    Shared::IWaypointGuideController& waypoints, GameSounds& sounds, Shared::IUniversalMetaController& meta,
    IPlayerCharacterVisualsController& visuals, ITargetFrameRateController& frameRates, IUIController& ui,
    CancellationToken lifetime)
    : _saveState(saveState),
      _sceneEngines(sceneEngines),
      _joystick(joystick),
      _cameras(cameras),
      _trees(trees),
      _woodLogs(woodLogs),
      _economy(economy),
      _powerUps(powerUps),
      _waypoints(waypoints),
      _sounds(sounds),
      _meta(meta),
      _visuals(visuals),
      _frameRates(frameRates),
      _ui(ui),
      _lifetime(std::move(lifetime)),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

Task<> PlayerCharacterController::SetupAfterSceneLoad(CancellationToken ct)
{
    _engine = _sceneEngines.GetEngineAtSceneRoot<PlayerCharacterEngine>();
    if (!_engine)
    {
        co_return;
    }
    co_await _visuals.AddVisualsAndUpdateAppearance(_engine->Character(), ct);
    BindCharacter(_engine->Character());
    _engine->Detector().DetectedPowerUp.Subscribe(this, [this](const Ref<PowerUpBehaviour>& powerUp)
                                                  { _powerUps.CollectPowerUp(powerUp, _lifetime).Forget(); });
    _engine->Stack().Setup(CombineLatest([this](int index, bool isInfinite)
                                         { return GetCapacityFromIndex(index, isInfinite); },
                                         _economy.CapacityLevelIndex(), _hasInfiniteCapacity));
    _engine->Stack().IsFull().Subscribe(_engine.Get(), [this](bool isFull) { _isWoodLogStackFull.Set(isFull); });
    _waypoints.SetupWaypointCompass(_engine->Compass());
    KeepChoppingTreesInRange(_engine->DestructionToken()).Forget();
    _powerUps.IsSpeedUpActive().Subscribe(_engine.Get(), &PlayerCharacterEngine::SetSpeedUpActive);
}

void PlayerCharacterController::SetupAfterLevelLoad()
{
    if (_engine)
    {
        _engine->Stack().Clear();
        _woodLogs.SpawnInitialLogsIntoStack(*_record.CollectedLogsTreeTypeIndexes, _engine->Stack());
    }
}

float PlayerCharacterController::PlayerStrengthAtLevelStart() const
{
    return static_cast<float>(GetStrengthFromIndex(_record.StrengthLevelIndexReference));
}

float PlayerCharacterController::GetRelativePlayerStrength() const
{
    const float atStart = PlayerStrengthAtLevelStart();
    return atStart > 0 ? static_cast<float>(GetStrengthFromIndex(_record.StrengthLevelIndex)) / atStart : 0;
}

Stream<int> PlayerCharacterController::CurrentStrength() const
{
    return Map(_economy.StrengthLevelIndex(), [this](int index) { return GetStrengthFromIndex(index); });
}

Stream<int> PlayerCharacterController::NextStrength() const
{
    return Map(_economy.StrengthLevelIndex(),
               [this](int index) { return GetStrengthFromIndex(Utils::AddSaturated(index, 1)); });
}

Stream<int> PlayerCharacterController::CurrentCapacity() const
{
    return Map(_economy.CapacityLevelIndex(), [this](int index) { return GetCapacityFromIndex(index, false); });
}

Stream<int> PlayerCharacterController::NextCapacity() const
{
    return Map(_economy.CapacityLevelIndex(),
               [this](int index) { return GetCapacityFromIndex(Utils::AddSaturated(index, 1), false); });
}

Stream<bool> PlayerCharacterController::HasReachedMaxCapacity() const
{
    return Map(_economy.CapacityLevelIndex(),
               [this](int index) { return _engine && index >= _engine->Config().MaxCapacityLevelIndex; });
}

int PlayerCharacterController::GetCurrentCapacity() const
{
    return GetCapacityFromIndex(_economy.CapacityLevelIndex(), _hasInfiniteCapacity);
}

bool PlayerCharacterController::TryPopFirstWoodStackItem(WoodLogSellTarget& target)
{
    return _engine && _engine->Stack().TryPop(target);
}

void PlayerCharacterController::PlayUpgradeEffect()
{
    _sounds.Play(&SoundsConfig::CollectPowerUpSound, ISoundsController::Source::FX2);
    if (_engine)
    {
        _engine->PlayUpgradeEffect();
    }
}

void PlayerCharacterController::HidePlayer()
{
    if (_engine)
    {
        _engine->Character().SetVisible(false);
    }
}

void PlayerCharacterController::ShowPlayer()
{
    if (_engine)
    {
        _engine->Character().SetVisible(true);
    }
}

void PlayerCharacterController::SetPlayerPosition(Vector3 position)
{
    if (_engine)
    {
        _engine->Character().SetPosition(position);
    }
}

void PlayerCharacterController::BindCharacter(PlayerCharacterBehaviour& character)
{
    character.Setup(_cameras);
    character.SetPosition(Vector3(0));
    _joystick.Pressed().Subscribe(&character, &PlayerCharacterBehaviour::Steer);
    _joystick.DirectionChanged().Subscribe(&character, &PlayerCharacterBehaviour::Steer);
    _joystick.Released().Subscribe(&character, [&character] { character.Steer(std::nullopt); });
    character.ChopImpact.Subscribe(this, [this, &character] { OnChopImpact(character.GetNode().Position()); });
    _powerUps.IsStrengthUpActive().Subscribe(&character, &PlayerCharacterBehaviour::SetChopPowerActive);
}

Task<> PlayerCharacterController::KeepChoppingTreesInRange(CancellationToken ct)
{
    std::unique_ptr<ITargetFrameRateHandle> highFrameRate;
    for (co_await Delay(SecondsPerLook); _engine; co_await Delay(SecondsPerLook))
    {
        const bool isChopping = _trees.HasTreesInRange() && !_meta.IsBusy().Get() && !_ui.HasBlockingUIRoots().Get();
        _engine->Character().SetChopping(isChopping);
        if (!isChopping)
        {
            highFrameRate.reset();
        }
        else if (!highFrameRate)
        {
            highFrameRate = _frameRates.AddTarget(FrameRate::High);
        }
    }
}

void PlayerCharacterController::OnChopImpact(Vector3 position)
{
    auto strength = static_cast<float>(GetStrengthFromIndex(_record.StrengthLevelIndex));
    if (_powerUps.IsStrengthUpActive().Get())
    {
        strength = RoundHalfEven(_engine->Config().PowerUpStrengthMultiplier * strength);
    }
    _trees.ChopTreesInRange(position, strength, PlayerStrengthAtLevelStart());
}

int PlayerCharacterController::GetStrengthFromIndex(int index) const
{
    return _engine ? _engine->Config().StrengthAt(index) : 0;
}

int PlayerCharacterController::GetCapacityFromIndex(int index, bool isInfinite) const
{
    return isInfinite ? std::numeric_limits<int>::max() : _engine ? _engine->Config().CapacityAt(index) : 0;
}
}
