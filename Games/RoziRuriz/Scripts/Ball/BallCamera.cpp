/*
 * Sets how far and in which direction the camera stands from the fighter, anew in each update. The
 * distance grows with his ball and with the way to the last rival, and a sideways shift brings
 * either that rival or the middle of the field into view. Both are built on the offset that was
 * read at creation.
 */
#include "Games/RoziRuriz/Scripts/Ball/BallCamera.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Games/RoziRuriz/Scripts/Ball/RoziRurizerBall.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"

#include <algorithm>

namespace Corvalenta::RoziRuriz
{
namespace
{
// How much of the way to the last rival the camera goes.
constexpr float ShareOfWay = 0.5f;
constexpr float ShareOfWayToLastFlight = 0.6f;
constexpr float FartherToLastFlight = 2; // a multiple of `_farthestToRival`

// The second number of the limit applies to z. The height is left to the usual offset.
Vector3 Limit(Vector3 shift, Vector2 farthest)
{
    return {std::clamp(shift.x, -farthest.x, farthest.x), 0, std::clamp(shift.z, -farthest.y, farthest.y)};
}
}

COMPONENT(BallCamera, Component, _arena, _fighter, _ballSizes, _farthest, _stayingBehind, _farthestBehind,
          _rivalDistances, _farthestForRival, _farthestToRival)

void BallCamera::OnCreated()
{
    // Read once, since OnUpdate overwrites it; otherwise the distance would multiply from frame to
    // frame.
    _usualOffset = Get<VirtualCamera>()->FollowOffset();
}

void BallCamera::OnUpdate()
{
    const Vector3 place = _fighter->GetNode().Position();
    // In the menu the fighter stands far from the field.
    const bool isOnField = Get<VirtualCamera>()->IsLive();
    if (const RoziRurizCharacter* rival = isOnField ? _arena->LastRival() : nullptr)
    {
        _toLastRival = rival->GetNode().Position() - place;
        // Only the flight of the very last rival counts, not one while others are left.
        _isLastFlight = rival->IsFlying() && _arena->RivalsByDistance().size() == 1;
    }
    else
    {
        // Zero also marks that there is no last rival, which the choice of the shift below relies
        // on.
        _toLastRival = Vector3(0);
        _isLastFlight = false;
    }

    const RoziRurizerBall* ball = _fighter->MyBall();
    const float ballShare = ball ? InverseLerp(_ballSizes.x, _ballSizes.y, ball->Size()) : 0;
    const float rivalShare = InverseLerp(_rivalDistances.x, _rivalDistances.y, glm::length(_toLastRival));
    // The greater need decides. Multiplied, a large ball and a far rival would push the camera too
    // far away.
    const float distance = std::max(Lerp(1, _farthest, ballShare), Lerp(1, _farthestForRival, rivalShare));
    const Vector3 shift = !isOnField                   ? Vector3(0)
                          : _toLastRival == Vector3(0) ? Limit(-place * _stayingBehind, _farthestBehind)
                          : _isLastFlight
                              ? Limit(_toLastRival * ShareOfWayToLastFlight, _farthestToRival * FartherToLastFlight)
                              : Limit(_toLastRival * ShareOfWay, _farthestToRival);
    // When the ball is gone, the damping of the camera makes the way back smooth.
    Get<VirtualCamera>()->SetFollowOffset(_usualOffset * distance + shift);
}
}
