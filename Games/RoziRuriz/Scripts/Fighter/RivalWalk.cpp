#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"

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
    const RoziRurizLevel& level = *_engine->CurrentLevel();
    const bool isFleeing = level.IsUnsafe(node.Position());
    const Vector3 goal = WithY(ChooseGoal(), 0);
    for (float time = 0; time < LongestWalk && glm::distance(node.Position(), goal) > ArrivalDistance;
         time += DeltaTime())
    {
        if (!isFleeing && level.IsUnsafe(node.Position()))
        {
            co_return;
        }
        const Vector3 way = goal - node.Position();
        // A fighter that is affected by gravity must stay upright.
        const Quaternion heading = LookRotation(_npcWalkAffectedByGravity ? WithY(way, 0) : way);
        node.SetRotation(time < 1 ? Slerp(node.Rotation(), heading, DeltaTime() * 5) : heading);
        const Vector3 velocity = node.Forward() * _moveSpeed;
        _rigidbody->SetVelocity(_npcWalkAffectedByGravity ? WithY(velocity, _rigidbody->Velocity().y) : velocity);
        LaunchOrRenewBall();
        co_await NextFrame();
    }
}

Vector3 RoziRurizCharacter::ChooseGoal() const
{
    const RoziRurizLevel& level = *_engine->CurrentLevel();
    const Vector3 place = GetNode().Position();
    if (level.IsUnsafe(place))
    {
        return level.GetNearestGroundPoint(place);
    }
    // Otherwise whoever stands still in a corner could win, while the rivals fall into the sea by themselves.
    const bool hunts =
        !_engine->MatchOver() &&
        (_engine->LastRival() || (_engine->NearestRival() == this && GetRandom().Chance(_npcHuntChance)));
    return hunts ? level.GetRandomGroundPointTowards(_engine->PlayersFighter().GetNode().Position(), place)
                 : level.GetRandomReachablePoint(place);
}

void RoziRurizCharacter::LaunchOrRenewBall()
{
    if (WantsToLaunch())
    {
        SetMoving(false);
        // The rival keeps running behind its ball.
        _characterVisual->SetMovingAnimation(true);
        _secondsToNextBall = SecondsWithoutBall;
    }
    else if (!_moving && (_secondsToNextBall -= DeltaTime()) <= 0)
    {
        SetMoving(true);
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
