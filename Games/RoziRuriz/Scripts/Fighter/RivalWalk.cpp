#include "Engine/Physics/Physics.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"

#include <algorithm>

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr float ArrivalDistance = 0.2f;
constexpr float LongestWalk = 5; // seconds
constexpr float SightDistance = 6;
}

Task<> RoziRurizCharacter::StartNPCCharacter()
{
    co_await _engine->AddRandomAvatarVisuals(*_characterVisual, *this, DestructionToken());
    co_await Delay(0.4);
    StartCharacter();
}

void RoziRurizCharacter::StartCharacter()
{
    // A running action starts the walk again when it ends.
    if (_dead || _flying || _onRoad || _isJumpingBack)
    {
        return;
    }
    _walk.Cancel();
    _walk = CancellationSource{};
    SetGravity(_npcWalkAffectedByGravity);
    BaseLoop(_walk.Token()).Forget();
}

Task<> RoziRurizCharacter::BaseLoop(CancellationToken ct)
{
    while (true)
    {
        co_await GoToRandomPoint(ct);
        // `GoToRandomPoint` is done at once if the point is where the fighter stands.
        co_await NextFrame();
    }
}

Task<> RoziRurizCharacter::GoToRandomPoint(CancellationToken ct)
{
    Node& node = GetNode();
    const Vector3 randomPoint = WithY(_engine->CurrentLevel()->GetRandomGroundPointInRange(node.Position()), 0);
    SetMoving(true);
    for (float time = 0; time < LongestWalk && glm::distance(node.Position(), randomPoint) > ArrivalDistance;
         time += DeltaTime())
    {
        const Vector3 way = randomPoint - node.Position();
        // A fighter that is affected by gravity must stay upright.
        const Quaternion heading = LookRotation(_npcWalkAffectedByGravity ? WithY(way, 0) : way);
        node.SetRotation(time < 1 ? Slerp(node.Rotation(), heading, DeltaTime() * 5) : heading);
        // In a long frame the rival would run past the point, and then back and forth.
        const Vector3 velocity = node.Forward() * std::min(_moveSpeed, glm::length(way) / DeltaTime());
        _rigidbody->SetVelocity(_npcWalkAffectedByGravity ? WithY(velocity, _rigidbody->Velocity().y) : velocity);
        if (WantsToLaunch())
        {
            SetMoving(false);
            // The rival keeps running behind its ball.
            _characterVisual->SetMovingAnimation(true);
            co_await Delay(1);
            SetMoving(true);
        }
        co_await NextFrame();
    }
}

bool RoziRurizCharacter::WantsToLaunch() const
{
    return _myBall &&
           (_myBall->Size() > _npcMaxBallSize || (_myBall->Size() > _npcBallMinLaunchSize && OtherPlayerOnFront()));
}

bool RoziRurizCharacter::OtherPlayerOnFront() const
{
    const Vector3 forward = GetNode().Forward();
    return Physics::Current()
        .Raycast({GetNode().Position() + Axis::Up + forward, forward}, SightDistance, {.Layers = _characterLayer})
        .has_value();
}
}
