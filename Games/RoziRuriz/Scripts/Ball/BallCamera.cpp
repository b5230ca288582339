#include "Games/RoziRuriz/Scripts/Ball/BallCamera.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Games/RoziRuriz/Scripts/Ball/RoziRurizerBall.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"

#include <algorithm>

namespace Corvalenta::RoziRuriz
{
COMPONENT(BallCamera, Component, _fighter, _ballSizes, _farthest, _stayingBehind, _farthestBehind)

void BallCamera::OnCreated()
{
    _usualOffset = Get<VirtualCamera>()->FollowOffset();
}

void BallCamera::OnUpdate()
{
    const RoziRurizerBall* ball = _fighter->MyBall();
    const float share = ball ? InverseLerp(_ballSizes.x, _ballSizes.y, ball->Size()) : 0;
    // In the menu the fighter stands far from the field.
    const Vector3 behind =
        Get<VirtualCamera>()->IsLive() ? -_fighter->GetNode().Position() * _stayingBehind : Vector3(0);
    // When the ball is gone, the damping of the camera makes the way back smooth.
    Get<VirtualCamera>()->SetFollowOffset(_usualOffset * Lerp(1, _farthest, share) +
                                          Vector3(std::clamp(behind.x, -_farthestBehind.x, _farthestBehind.x), 0,
                                                  std::clamp(behind.z, -_farthestBehind.y, _farthestBehind.y)));
}
}
