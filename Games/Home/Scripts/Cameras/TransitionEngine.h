#pragma once

#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Legacy/Scripts/World/MatchPosition.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"

namespace Corvalenta::Home
{
// A backdrop that keeps a fixed distance in front of a camera.
class Fresnel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Moves the backdrop to its place in front of the camera within a second. From then on it follows the camera.
    void Activate();
    void Disable();

private:
    Vector3 Goal() const { return {0, 0, _camera->Position().z + _offset}; }

    Ref<Node> _camera;
    float _offset = 0;

    bool _active = false;
    TweenSlot _approach;
};

// Moves the camera by animation clips, and reacts to their events.
class TransitionEngine final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnClipEvent(const ClipEvent& event) override;

    void Setup(Shared::ICameraController& cameras, Shared::IPlayerCharacterController& character);
    Task<> PlayIntroTransition(CancellationToken ct);
    // Done before the clip ends, so that the list of games opens during the flight.
    Task<> PlayOpenMapTransition(CancellationToken ct);
    Task<> PlayExitMapTransition(CancellationToken ct);

private:
    void MoveCameraParent(Vector3 from, bool endsAtPlayer);
    Vector3 BesidePlayer() const;

    Ref<ClipPlayer> _animation;
    Ref<VirtualCamera> _transitionCamera;
    Ref<VirtualCamera> _transitionCameraGameSelect;
    Ref<Node> _transitionCameraParent;
    Ref<Fresnel> _fresnel;
    int _disableMask = 0;                      // layers that are hidden until a clip's event shows them
    Ref<Legacy::MatchPosition> _matchPosition; // moves the bend of the world along with the camera

    Shared::ICameraController* _cameras = nullptr;
    Ref<Shared::IPlayerCharacterController> _character;
    TweenSlot _parentMove;
};
}
