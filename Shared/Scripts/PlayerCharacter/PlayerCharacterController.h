/*
 * Declares the service through which a game controls the character without knowing the engine in
 * the scene. The service can be set up for one scene after another: each setup replaces the engine
 * reference and adds a visuals handle. The reactive properties belong to the service itself, so
 * what subscribes to them does not depend on a particular engine.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
class ICharacterVisualsHandle;
class IPlayerCharacterVisualsController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class IPlayerCharacterEngine;
class ISceneEnginesController;
class IWaypointGuideController;

class PlayerCharacterController final : public Service,
                                        public IPlayerCharacterController,
                                        public IInitializable,
                                        public IDisposable
{
public:
    // Only stores the references. The joystick events are subscribed to in `Initialize`, and all
    // five controllers must outlive this service.
    PlayerCharacterController(ISceneEnginesController& sceneEngines, IJoystickController& joystick,
                              ICameraController& cameras, IWaypointGuideController& waypointGuide,
                              Application::IPlayerCharacterVisualsController& visuals)
        : _sceneEngines(sceneEngines),
          _joystick(joystick),
          _cameras(cameras),
          _waypointGuide(waypointGuide),
          _visuals(visuals)
    {
    }

    void Initialize() override;
    void Dispose() override;

    Task<> SetupFromCurrentScene(Vector3 startingPosition, CancellationToken ct) override;
    void ActivateCharacterCamera() override;
    void SetCharacterCameraTarget(Node* target) override;
    const ReadOnlyProperty<bool>& IsCharacterMoving() const override { return _isCharacterMoving; }
    // Returns the service's own copy and not the engine's property, so it can be called before a
    // scene is set up and is then empty.
    const ReadOnlyProperty<Ref<ICharacterInterActionPoint>>& CurrentInteractionPoint() const override
    {
        return _currentInteractionPoint;
    }
    std::optional<Vector3> GetCharacterPosition() const override;
    Node* GetCharacterTransform() const override;
    // Does not call the engine, which listens to this property from `SetupFromCurrentScene` on.
    void SetBuilderMode(bool isInBuilderMode) override { _isInBuilderMode.Set(isInBuilderMode); }
    void GoIntoGame(Vector3 position) override;

private:
    void OnPressed(Vector2 direction);
    void OnDirectionChanged(Vector2 direction);
    void OnReleased();

    ISceneEnginesController& _sceneEngines;
    IJoystickController& _joystick;
    ICameraController& _cameras;
    IWaypointGuideController& _waypointGuide;
    Application::IPlayerCharacterVisualsController& _visuals;

    // Refers to an object at the root of the scene and does not own it. Null before the first
    // setup and after `Dispose`.
    Ref<IPlayerCharacterEngine> _engine;
    // A handle for each scene that was set up. Until a handle is disposed of, the character in its scene wears what the
    // player chooses.
    std::vector<std::shared_ptr<Application::ICharacterVisualsHandle>> _visualsHandles;
    // Written only by `OnPressed` and `OnReleased`. A change of direction in between leaves it
    // true.
    Property<bool> _isCharacterMoving{false};
    Property<bool> _isInBuilderMode{false};
    Property<Ref<ICharacterInterActionPoint>> _currentInteractionPoint;
};
}
