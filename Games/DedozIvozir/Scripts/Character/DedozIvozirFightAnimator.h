#pragma once

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorTable.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Math/Vector.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"

#include <string_view>

namespace Corvalenta::DedozIvozir
{
class CameraImpulseSource;

// Animates one fighter, the giant or a boss: his blows, his reactions, his fall and his flight. Each `WaitFor...` ends
// at the next event of its kind in the fighter's animation clips.
class DedozIvozirFightAnimator final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnFixedUpdate() override;

    void Initialize(DedozIvozirFightAnimator& opponent, int configDefaultKickDistanceSteps);
    // Gives the new model's animator the fighting moves.
    void SetupNewAvatar(const Application::IAvatarBehaviour& avatar);
    void SetKickLevel(int kickLevel, float fightTempoScore);
    void SetKickLevelEffect(float kickLevelEffect) { _kickLevelDistance = kickLevelEffect; }

    void SetMoving(bool isMoving);
    void SetCombatStance();
    void DisableCombatStanceAnimation();
    // Punches with the right and the left hand in turn.
    void AnimatePunch();
    void FinalKick();
    Task<> WaitForPunchImpact(CancellationToken ct) { co_await Next(_punchLanded); }
    Task<> WaitForFinalKickImpact(CancellationToken ct) { co_await Next(_kickLanded); }
    Task<> WaitForProperKickCameraSetTime(CancellationToken ct) { co_await Next(_kickCameraIsDue); }
    Task<> WaitForProperFlyCameraSetTime(CancellationToken ct) { co_await Next(_flyCameraIsDue); }

    // Ends the animated part of the fighter's flight. From then on he tumbles as a ragdoll, but is still carried
    // forward until `StopForwardFlight`.
    void StopPredeterminedFlight() { _stopPredeterminedFlight = true; }
    void StopForwardFlight() { _forwardFlight.Kill(); }
    // Lets the fighter lie still for good, wherever he is.
    void Rest();
    void DeathAnimation();
    void SetAlive();

    Body& MainRigidBody() const { return *_mainRigidBody; }
    CapsuleCollider& GetMainCapsuleCollider() const { return *_mainCollider; }
    Node* FigureRoot() const { return _animator ? &_animator->GetNode() : nullptr; }
    Node* FigureHead() const { return _figureHead.Get(); }
    // The sign with the boss's level, or null for the giant.
    WorldText* BossLevelText() const { return _bossLevelText.Get(); }

    Event<> Stepped;

private:
    void OnClipEvent(const ClipEvent& event);
    void Trigger(std::string_view trigger);
    void StartBlow(std::string_view trigger);
    void ForgetReactions();
    void PunchImpact(std::string_view reaction);
    void KickImpact();
    void Receive(std::string_view reaction);
    Task<> FlyBack(float distance, float seconds, float height, Vector3 endForce, Vector3 endTorque);
    void EnableRagdoll(bool isActive);

    bool _player = false; // whether this is the giant
    Ref<Body> _mainRigidBody;
    Ref<CapsuleCollider> _mainCollider;
    Ref<Animator> _animator;
    Asset<AnimatorTable> _table;
    float _rbMaxXMovement = 1.2f; // how far from the middle of the road the fighter may tumble
    // The flight of the opponent after this fighter's kick: `_flyHeight` to `_flyEndTorque`.
    float _flyHeight = 1.5f;
    float _flySpeedPerUnit = 30; // units per second
    Vector3 _flyEndForce{0};     // a velocity, in units per second
    Vector3 _flyEndTorque{0};    // degrees per second
    Ref<WorldText> _bossLevelText;
    Ref<CameraImpulseSource> _impulseSource;
    Ref<Node> _figureHead;
    Ref<ParticleEmitter> _punchEffect;
    Ref<ParticleEmitter> _kickEffect;

    Ref<DedozIvozirFightAnimator> _opponent;
    float _defaultFlyDistance = 0; // in units, without upgrades and at half the tempo
    float _kickLevelDistance = 0;  // added for each upgrade
    int _kickLevel = 0;
    float _fightTempoScore = 0;
    bool _rightPunch = true;
    bool _flying = false;
    bool _stopPredeterminedFlight = false;
    bool _dead = false;
    TweenSlot _forwardFlight;
    TweenSlot _topple;
    Event<> _punchLanded;
    Event<> _kickLanded;
    Event<> _kickCameraIsDue;
    Event<> _flyCameraIsDue;
};

// The names of the flags and triggers in the fighters' animator table.
namespace FightParameters
{
inline constexpr std::string_view COMBAT_STANCE = "Combat Stance";
inline constexpr std::string_view MOVING = "moving";
inline constexpr std::string_view RIGHT_PUNCH = "Right Punch";
inline constexpr std::string_view LEFT_PUNCH = "Left Punch";
inline constexpr std::string_view FLY_BACK = "Fly Back";
inline constexpr std::string_view FINAL_KICK = "Final Kick";
inline constexpr std::string_view RECEIVE_KICK = "Receive Kick";
inline constexpr std::string_view RECEIVE_LEFT_PUNCH = "Receive Left Punch";
inline constexpr std::string_view RECEIVE_RIGHT_PUNCH = "Receive Right Punch";
inline constexpr std::string_view INCAPACITATE = "Incapacitate";
inline constexpr std::string_view DEAD = "Dead"; // never set to true
inline constexpr std::string_view RESET = "Reset";
}
}
