#pragma once

#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::DedozIvozir::Legacy
{
// A fighter in the test scene for animations. This is an earlier form of the game's `DedozIvozirFightAnimator`, and
// answers the same clip events except the steps.
class CharacterAnimation final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;
    void OnClipEvent(const ClipEvent& event) override;

    void SetUp(CharacterAnimation& opponent) { _opponent = opponent; }
    void Punch();
    void FinalKick();
    void LaunchRigitbody(Vector3 force, Vector3 torque);
    Task<> FlybackCoroutine(float flyDistance, float flyHeight, Vector3 endForce, Vector3 endTorque);

private:
    void EnableRagdoll(bool isOn);

    Ref<Body> _rb;
    float _rbMaxXmovement = 1;

    Ref<Animator> _animator;
    Ref<CharacterAnimation> _opponent;
    bool _rightPunch = true;
    bool _flying = false;
};

// Lets a developer try the blows, the flight after a kick and its cameras by keys.
class AnimationTestManager final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void SetKickCamera() { SetCamera(*_kickCamera); }
    void SetFlyCamera() { SetCamera(*_flyCamera); }
    void LaunchCharacter(); // always the enemy, even after his own kick

private:
    void SetCamera(VirtualCamera& camera);

    Ref<CharacterAnimation> _playerCharacter;
    Ref<CharacterAnimation> _enemyCharacter;
    Vector3 _launchForce{0};
    Vector3 _launchTorque{0};
    Ref<VirtualCamera> _figthCamera;
    Ref<VirtualCamera> _kickCamera;
    Ref<VirtualCamera> _flyCamera;
    bool _physicsLanch = false; // a kick throws the enemy by `_launchForce`, instead of carrying him for `_flyDistance`
    float _flyDistance = 15;
    float _flyHeigfht = 0.5f;
    Vector3 _flyEndForce{0};
    Vector3 _flyEndTorque{0};
    Template<WorldText> _distanceTextPrefab;
};

// Lets a developer throw a ragdoll (space) or carry it off (M).
class RagTest final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void Release();

    Ref<Body> _rb;
    Vector3 _force{0};
    Vector3 _constantForce{0};
    Vector3 _torque{0};
    Vector3 _constantTorque{0};
    float _maxvelocity = 20;
    float _maxXmovement = 1;
    Ref<Node> _ragParent;
    Ref<Animator> _animator;
    bool _stop = true; // the constant force and torque don't act
};
}
