/*
 * Declares the controller behind the player's character. It outlasts the scene objects that it
 * drives: the engine is looked up at each scene setup, while the two properties and the reference
 * to the save state belong to the controller's whole life. Queries for strength and capacity can
 * be made before a scene exists, but hiding, showing and moving the player need a finished
 * `SetupAfterSceneLoad`.
 */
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
    /* Bundles the references that the constructor takes. Copying it copies no service, so the
       services must outlive the controller. */
    struct Services
    {
        Shared::IJoystickController& Joystick;
        Shared::ISceneEnginesController& SceneEngines;
        Shared::ICameraController& Cameras;
        ITreeController& Trees;
        IWoodLogsController& WoodLogs;
        Application::ISaveStateController& SaveState;
        IEconomyController& Economy;
        IPowerUpController& PowerUps;
        Shared::IWaypointGuideController& Waypoints;
        GameSounds& Sounds;
        Shared::IUniversalMetaController& Meta;
        Application::IPlayerCharacterVisualsController& Visuals;
        Application::ITargetFrameRateController& FrameRates;
        Application::IUIController& UI;
    };

    PlayerCharacterController(Services services, CancellationToken lifetime);

    Task<> SetupAfterSceneLoad(CancellationToken ct) override;
    /* Needs the engine from `SetupAfterSceneLoad`, and replaces whatever the stack holds. */
    void SetupAfterLevelLoad() override;

    float PlayerStrengthAtLevelStart() const override;
    float GetRelativePlayerStrength() const override;
    Stream<int> CurrentStrength() const override;
    Stream<int> NextStrength() const override;
    Stream<int> CurrentCapacity() const override;
    Stream<int> NextCapacity() const override;
    Stream<bool> HasReachedMaxCapacity() const override;
    int GetCurrentCapacity() const override;
    /* Both setters act through the property, so the stack's limit follows at once. */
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
    /* Runs beside the rest of the game until the engine is gone, and is started once per scene
       setup. */
    Task<> KeepChoppingTreesInRange(CancellationToken ct);
    void OnChopImpact(Vector3 position);
    int GetStrengthFromIndex(int index) const;
    int GetCapacityFromIndex(int index, bool isInfinite) const;

    Services _services;
    CancellationToken _lifetime;
    /* Read-only here, and read afresh at each use, so an upgrade counts from the next blow on. */
    const RaraDuvavadSaveState& _record;
    /* Empty before the first scene setup; the methods that can be called that early test it. */
    Ref<PlayerCharacterEngine> _engine;
    Property<bool> _isWoodLogStackFull{false};
    Property<bool> _hasInfiniteCapacity{false};
};
}
