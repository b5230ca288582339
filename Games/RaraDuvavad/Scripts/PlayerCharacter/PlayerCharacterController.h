#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"

namespace Corvalenta::Application
{
class IPlayerCharacterVisualsController;
class ISaveStateController;
class ITargetFrameRateController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class ISceneEnginesController;
class IUniversalMetaController;
class IWaypointGuideController;
}

namespace Corvalenta::RaraDuvavad
{
class GameSounds;
class IEconomyController;
class IPowerUpController;
class ITreeController;
class IWoodLogsController;
class PlayerCharacterBehaviour;
class PlayerCharacterEngine;
struct RaraDuvavadSaveState;
class WoodLogSellTarget;

class PlayerCharacterController final : public Service, public IPlayerCharacterController
{
public:
    PlayerCharacterController(Application::ISaveStateController& saveState,
                              Shared::ISceneEnginesController& sceneEngines, Shared::IJoystickController& joystick,
                              Shared::ICameraController& cameras, ITreeController& trees, IWoodLogsController& woodLogs,
                              IEconomyController& economy, IPowerUpController& powerUps,
                              Shared::IWaypointGuideController& waypoints, GameSounds& sounds,
                              Shared::IUniversalMetaController& meta,
                              Application::IPlayerCharacterVisualsController& visuals,
                              Application::ITargetFrameRateController& frameRates, Application::IUIController& ui,
                              CancellationToken lifetime);

    Task<> SetupAfterSceneLoad(CancellationToken ct) override;
    void SetupAfterLevelLoad() override;

    float PlayerStrengthAtLevelStart() const override;
    float GetRelativePlayerStrength() const override;
    Stream<int> CurrentStrength() const override;
    Stream<int> NextStrength() const override;
    Stream<int> CurrentCapacity() const override;
    Stream<int> NextCapacity() const override;
    Stream<bool> HasReachedMaxCapacity() const override;
    int GetCurrentCapacity() const override;
    void SetToNormalCapacity() override { _hasInfiniteCapacity.Set(false); }
    void SetToInfiniteCapacity() override { _hasInfiniteCapacity.Set(true); }
    const ReadOnlyProperty<bool>& IsWoodLogStackFull() const override { return _isWoodLogStackFull; }
    bool TryPopFirstWoodStackItem(WoodLogSellTarget& target) override;

    void PlayUpgradeEffect() override;
    void HidePlayer() override;
    void ShowPlayer() override;
    void SetPlayerPosition(Vector3 position) override;

private:
    void BindCharacter(PlayerCharacterBehaviour& character);
    Task<> KeepChoppingTreesInRange(CancellationToken ct);
    void OnChopImpact(Vector3 position);
    int GetStrengthFromIndex(int index) const;
    int GetCapacityFromIndex(int index, bool isInfinite) const;

    Application::ISaveStateController& _saveState;
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::IJoystickController& _joystick;
    Shared::ICameraController& _cameras;
    ITreeController& _trees;
    IWoodLogsController& _woodLogs;
    IEconomyController& _economy;
    IPowerUpController& _powerUps;
    Shared::IWaypointGuideController& _waypoints;
    GameSounds& _sounds;
    Shared::IUniversalMetaController& _meta;
    Application::IPlayerCharacterVisualsController& _visuals;
    Application::ITargetFrameRateController& _frameRates;
    Application::IUIController& _ui;
    CancellationToken _lifetime;
    const RaraDuvavadSaveState& _record;
    Ref<PlayerCharacterEngine> _engine;
    Property<bool> _isWoodLogStackFull{false};
    Property<bool> _hasInfiniteCapacity{false};
};
}
