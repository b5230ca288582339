/*
 * Runs a test scene in which two fighters punch and kick each other by keys, and a separate
 * ragdoll can be thrown about. A key sets an animator trigger on one fighter; the events of the
 * clip then come back through `OnClipEvent`, which makes the opponent react or asks
 * `AnimationTestManager` to launch the enemy or change the camera. Bodies are kinematic while an
 * animator or a tween moves the figure, and are released for the ragdoll phase. `SetUp` must have
 * linked the fighters before clip events have an effect.
 */
#include "Games/DedozIvozir/Scripts/Legacy/AnimationTest.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirFightAnimator.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::DedozIvozir::Legacy
{
using namespace FightParameters;

namespace
{
void SetKinematicBelow(const Node& root, bool isKinematic)
{
    for (Body* body : root.GetAllBelow<Body>(Search::Active))
    {
        body->SetKinematic(isKinematic);
    }
}

// Changes the velocities at once instead of applying a force over time. Both vectors are divided
// by the mass: a force of 10 on a body of mass 2 adds 5 to its velocity.
void AddImpulse(Body& body, Vector3 force, Vector3 torque)
{
    body.AddVelocity(force / body.Settings().Mass);
    body.SetAngularVelocity(body.AngularVelocity() + torque / body.Settings().Mass);
}

// Moves the body only when it is outside the limits, so that ordinary motion isn't disturbed by
// teleports. With a limit of 1, an x of 1.4 becomes 1, while 0.8 stays.
void ClampSideways(Body& body, float limit)
{
    if (const Vector3 position = body.GetNode().Position(); std::abs(position.x) > limit)
    {
        body.Teleport(WithX(position, std::clamp(position.x, -limit, limit)));
    }
}
}

COMPONENT(CharacterAnimation, Component, _rb, _rbMaxXmovement)

void CharacterAnimation::OnStart()
{
    _animator = Get<Animator>();
    _animator->SetFlag(COMBAT_STANCE, true);
    EnableRagdoll(false);
}

void CharacterAnimation::OnUpdate()
{
    if (_flying)
    {
        ClampSideways(*_rb, _rbMaxXmovement);
        LogInfo("{}", _rb->GetNode().Position().x);
    }
}

// Blows take effect at the moment that the clip marks, not when the key is pressed. Without an
// active manager or an opponent all events are ignored, even the punches, which don't use the
// manager.
void CharacterAnimation::OnClipEvent(const ClipEvent& event)
{
    auto* manager = FindInScenes<AnimationTestManager>(Search::Active);
    if (!manager || !_opponent)
    {
        return;
    }
    if (event.Name == "RightPunchImpact")
    {
        _opponent->_animator->SetTrigger(RECEIVE_RIGHT_PUNCH);
    }
    else if (event.Name == "LeftPunchImpact")
    {
        _opponent->_animator->SetTrigger(RECEIVE_LEFT_PUNCH);
    }
    else if (event.Name == "KickImpact")
    {
        _opponent->_animator->SetTrigger(RECEIVE_KICK);
    }
    else if (event.Name == "KickImpactLaunch")
    {
        manager->LaunchCharacter();
    }
    else if (event.Name == "SetKickCamera")
    {
        manager->SetKickCamera();
    }
    else if (event.Name == "SetFlyCamera")
    {
        manager->SetFlyCamera();
    }
}

void CharacterAnimation::Punch()
{
    _animator->SetTrigger(_rightPunch ? RIGHT_PUNCH : LEFT_PUNCH);
    _rightPunch = !_rightPunch;
}

void CharacterAnimation::FinalKick()
{
    _animator->SetTrigger(FINAL_KICK);
}

void CharacterAnimation::EnableRagdoll(bool isOn)
{
    // The animator has to stop before the bodies are released, or it would go on posing the figure
    // against the physics. Turning the ragdoll off doesn't enable the animator again.
    if (isOn)
    {
        _animator->SetEnabled(false);
    }
    SetKinematicBelow(GetNode(), !isOn);
}

void CharacterAnimation::LaunchRigitbody(Vector3 force, Vector3 torque)
{
    EnableRagdoll(true);
    _flying = true;
    AddImpulse(*_rb, force, torque);
}

// Carries the fighter back by tweens and hands him to the physics at the end. A distance of 15
// takes 0.3 seconds at 50 units per second, and the animator runs at 1 / 0.3, so that one second
// of animation fills the flight. `flyDistance` must be above 0, because the flight time is a
// divisor.
Task<> CharacterAnimation::FlybackCoroutine(float flyDistance, float flyHeight, Vector3 endForce, Vector3 endTorque)
{
    constexpr float unitsPerSecond = 50;
    const float flyTime = flyDistance / unitsPerSecond;
    MoveZTo(*this, GetNode().Position().z + flyDistance, flyTime).Eased(Ease::Linear);
    MoveYTo(*this, GetNode().Position().y + flyHeight, 0.5);
    _animator->SetTrigger(FLY_BACK);
    _animator->SetSpeed(1 / flyTime);
    co_await Delay(flyTime);
    EnableRagdoll(true);
    _flying = true;
    for (Body* body : GetNode().GetAllBelow<Body>(Search::Active))
    {
        // A longer flight ends with a stronger push, within bounds: a distance of 15 gives the
        // factor 0.3, and 100 takes 2 seconds but is held at 1.2. Unlike in `AddImpulse`, the mass
        // plays no part.
        body->AddVelocity(endForce * std::clamp(flyTime, 0.2f, 1.2f));
        body->SetAngularVelocity(body->AngularVelocity() + endTorque);
    }
}

COMPONENT(AnimationTestManager, Component, _playerCharacter, _enemyCharacter, _launchForce, _launchTorque, _figthCamera,
          _kickCamera, _flyCamera, _physicsLanch, _flyDistance, _flyHeigfht, _flyEndForce, _flyEndTorque,
          _distanceTextPrefab)

void AnimationTestManager::OnStart()
{
    _playerCharacter->SetUp(*_enemyCharacter);
    _enemyCharacter->SetUp(*_playerCharacter);
    SetCamera(*_figthCamera);
    // Marks the distance with a label at every second unit, from a multiplier of 1 at the
    // template's place to 10.9 at 198 units beyond it. The color shifts from green to red on the
    // way.
    for (int index = 0; index < 100; ++index)
    {
        const float share = static_cast<float>(index) / 100;
        WorldText& label = _distanceTextPrefab.Instantiate(GetNode());
        label.GetNode().SetActive(true);
        label.GetNode().SetPosition(_distanceTextPrefab->GetNode().Position() + Vector3{0, 0, 2 * index});
        label.SetText("X" + MultiplierText(1 + 0.1 * index));
        label.SetColor({share + 0.5f, 1.5f - share, 0.5f, 1.5f});
    }
}

void AnimationTestManager::OnUpdate()
{
    const Input& input = GetInput();
    if (input.WentDown(Key::D))
    {
        _playerCharacter->Punch();
    }
    if (input.WentDown(Key::F))
    {
        _enemyCharacter->Punch();
    }
    if (input.WentDown(Key::E))
    {
        // Must be set by the time the kick's clip event arrives, since `LaunchCharacter` reads it
        // there and not at the key press.
        _physicsLanch = true;
        _playerCharacter->FinalKick();
    }
    if (input.WentDown(Key::G))
    {
        _enemyCharacter->FinalKick();
    }
    // Relies on the digit keys having consecutive values in `Key`. Key 1 gives a distance of 10,
    // key 9 gives 90, and key 0 stands for 100.
    for (int digit = 0; digit <= 9; ++digit)
    {
        if (input.WentDown(static_cast<Key>(static_cast<int>(Key::Digit0) + digit)))
        {
            _flyDistance = static_cast<float>(digit == 0 ? 100 : digit * 10);
            _playerCharacter->FinalKick();
        }
    }
}

void AnimationTestManager::SetCamera(VirtualCamera& camera)
{
    for (const Ref<VirtualCamera>& each : {_figthCamera, _kickCamera, _flyCamera})
    {
        each->SetPriority(each == &camera ? 1 : 0);
    }
}

void AnimationTestManager::LaunchCharacter()
{
    if (_physicsLanch)
    {
        _enemyCharacter->LaunchRigitbody(_launchForce, _launchTorque);
    }
    else
    {
        _enemyCharacter->FlybackCoroutine(_flyDistance, _flyHeigfht, _flyEndForce, _flyEndTorque).Forget();
    }
}

COMPONENT(RagTest, Component, _rb, _force, _constantForce, _torque, _constantTorque, _maxvelocity, _maxXmovement,
          _ragParent, _animator, _stop)

void RagTest::OnStart()
{
    SetKinematicBelow(*_ragParent, true);
}

void RagTest::Release()
{
    _animator->SetEnabled(false);
    SetKinematicBelow(*_ragParent, false);
}

void RagTest::OnUpdate()
{
    if (GetInput().WentDown(Key::Space))
    {
        Release();
        _stop = false;
        AddImpulse(*_rb, _force, _torque);
    }
    // Carries the body by tweens and leaves `_stop` as it is, so this key doesn't switch on the
    // constant force.
    if (GetInput().WentDown(Key::M))
    {
        Release();
        const Vector3 start = _rb->GetNode().Position();
        MoveYTo(*_rb, start.y + 1, 0.5);
        MoveZTo(*_rb, start.z + 20, 4);
        RotateTo(*_rb, {0, 0, 80}, 3);
    }
    // The limit ends the propulsion, not the motion: a body that is already faster keeps its
    // speed. At 50 frames per second, the force is multiplied by 0.02 * 200 = 4 in a frame.
    if (!_stop && glm::length(_rb->Velocity()) < _maxvelocity)
    {
        _rb->AddForce(_constantForce * DeltaTime() * 200.0f);
        _rb->AddTorque(_constantTorque * DeltaTime() * 200.0f);
    }
    ClampSideways(*_rb, _maxXmovement);
}

void RagTest::OnTriggerEnter(Collider& other)
{
    if (other.GetNode().Tag() == "Player")
    {
        LogInfo("Hit Trigger");
        _stop = true;
    }
}
}
