#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"
#include "Games/RoziRuriz/Scripts/Level/LevelPieces.h"
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr float SmallestCarryingBall = 0.5f;
// Distances from the far end: where the ride stops, and where its goal counts as reached.
constexpr float StopDistance = 0.4f;
constexpr float ReachedDistance = 0.5f;

Vector3 ForwardOf(const Pose& pose)
{
    return pose.Rotation * Axis::Forward;
}
}

void RoziRurizCharacter::StartRide(const LavaWalkway& lava)
{
    const Pose a = lava.APoint();
    const Pose b = lava.BPoint();
    const bool isAtA =
        glm::distance(GetNode().Position(), a.Position) < glm::distance(GetNode().Position(), b.Position);
    RollOnRoad(isAtA ? a : b, isAtA ? b : a, BeginAction()).Forget();
}

Task<> RoziRurizCharacter::RollOnRoad(Pose nearEnd, Pose farEnd, CancellationToken ct)
{
    _onRoad = true;
    // The ride may have interrupted a flight before its animation was reset.
    ResetAnimation();
    _characterVisual->SetPushingAnimation(false);
    StandOnBall();
    _turn = RotateTo(*this, ToEuler(nearEnd.Rotation), 0.3);
    // The fighter's node comes down onto the lava itself, even if his model stands on a ball.
    co_await Jump(nearEnd.Position + (ForwardOf(nearEnd) - Axis::Up) * 0.5f, 2, 0.4, ct);

    const bool hadBall = MyBall() != nullptr;
    const bool hasCrossed = hadBall && co_await RollAcross(farEnd, ct);
    if (hasCrossed)
    {
        co_await Jump(farEnd.Position - ForwardOf(farEnd), 0.4f, 0.2, ct);
    }
    else
    {
        _burnEffect->Play();
        _engine->PlaySound(_burnSound, 1, _isNPC ? 0.4f : 1);
        _characterVisual->SetMovingAnimation(false);
        _characterVisual->TakeDamageAnimation();
        if (!_isNPC)
        {
            _engine->News().ExplainLava(hadBall);
        }
        co_await Jump(nearEnd.Position - ForwardOf(nearEnd) * 2.0f, 2, 1, ct);
        _burnEffect->Stop();
        ResetAnimation();
    }
    _dismount = LocalMoveTo(_characterVisual->CharacterContainer(), Vector3(0), hasCrossed ? 0.2 : 0.6);
    _onRoad = false;
    _hasLostFloe = !IsOverGround(); // the shore may have sunk during the ride
    if (_isNPC)
    {
        StartCharacter();
    }
}

Task<bool> RoziRurizCharacter::RollAcross(Pose farEnd, CancellationToken ct)
{
    _myBall->EmitMeltParticles(true);
    float goalDistance = 10; // more than any walkway's length, until it is measured
    while (_myBall && _myBall->Size() > SmallestCarryingBall && goalDistance > StopDistance)
    {
        const Vector3 fromGoal = WithY(GetNode().Position(), 0) - farEnd.Position;
        // In a long frame the fighter may move past the end.
        goalDistance = glm::dot(fromGoal, ForwardOf(farEnd)) < 0 ? 0 : glm::length(fromGoal);
        _rigidbody->SetVelocity(GetNode().Forward() * _moveSpeed);
        StandOnBall();
        _myBall->Melt(DeltaTime());
        co_await NextFrame();
    }
    if (_myBall)
    {
        _myBall->EmitMeltParticles(false);
    }
    co_return goalDistance < ReachedDistance;
}

void RoziRurizCharacter::StandOnBall()
{
    if (_myBall)
    {
        _characterVisual->CharacterContainer().SetPosition(_myBall->StandingPoint());
    }
}
}
