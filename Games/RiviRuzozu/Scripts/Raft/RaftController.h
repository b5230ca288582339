/*
 * Declares the service that creates rafts and reacts to what they touch, and the navigator that
 * turns joystick input into a direction. A raft is created for a navigator and from then on
 * follows its `Direction` property. The controller holds other services by reference, while the
 * raft engine comes from the scene and is not there until `SetupAfterSceneLoad` has run.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaftController.h"

namespace Corvalenta::Application
{
class IHapticsController;
class ISoundsController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class ISceneEnginesController;
class IUniversalMetaController;
}

namespace Corvalenta::RiviRuzozu
{
class IResource;
class ObjectiveController;
class RaftEngine;

class RaftController final : public Service, public IRaftController
{
public:
    RaftController(Shared::ISceneEnginesController& sceneEngines, Shared::ICameraController& cameras,
                   Application::IHapticsController& haptics, Application::ISoundsController& sounds,
                   Shared::IUniversalMetaController& meta, const ObjectiveController& objective)
        : _sceneEngines(sceneEngines),
          _cameras(cameras),
          _haptics(haptics),
          _sounds(sounds),
          _meta(meta),
          _objective(objective)
    {
    }

    void SetupAfterSceneLoad() override;
    IRaft& CreateRaft(const IRaftNavigator& navigator, Vector2 startPosition) override;
    Utils::Scope FollowRaftWithCamera(IRaft& raft) override;

private:
    // Collects the resource if the raft can take it and pushes it under otherwise; both ways can
    // lead to `WarnOfFullRaft`.
    void OnResourceCollision(IResource* resource, IRaft* raft);
    // `WarnOfFullRaft` and `WarnOfLostCannons` say nothing once enough people are aboard.
    Task<> WarnOfFullRaft(Ref<IRaft> raft) const;
    // Unlike the warning of a full raft, this one comes without a delay.
    void WarnOfLostCannons(IRaft& raft) const;
    bool NeedsPeople(const IRaft& raft) const;

    // The referenced services must outlive this object.
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::ICameraController& _cameras;
    Application::IHapticsController& _haptics;
    Application::ISoundsController& _sounds;
    Shared::IUniversalMetaController& _meta;
    const ObjectiveController& _objective;

    Ref<RaftEngine> _raftEngine;
    Subscription _resourceCollisions;
};

// Steers the player's raft by the joystick.
class JoystickRaftNavigator final : public Service, public IRaftNavigator
{
public:
    explicit JoystickRaftNavigator(Shared::IJoystickController& joystick);

    const ReadOnlyProperty<std::optional<Vector2>>& Direction() const override { return _direction; }

private:
    // Empty while the joystick is not pressed.
    Property<std::optional<Vector2>> _direction;
};
}
