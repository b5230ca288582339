/*
 * Moves and drops the rock that axes strike, lets the water swallow climbers and removes collected
 * stars. The place of a moving wall is computed from the clock in each update, and the attached
 * pivot follows at a fixed offset until `Fall` ends this. Both water triggers lead through
 * `Swallow` to the climber's `Die`.
 */
#include "Games/RozIderuvu/Scripts/Level/LevelParts.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RozIderuvu/Scripts/Climb/RozIderuvuEngine.h"

#include <cmath>

namespace Corvalenta::RozIderuvu
{
COMPONENT(RozIderuvuWall, Component, Climbable, SidePath, _doesNotFall, Optional(_pointA), Optional(_pointB),
          _moveSpeed, _startPosition)
COMPONENT(RozIderuvuWater, Component, _waterSplashEffect, _splashSound)
COMPONENT(RozIderuvuStar, Component, Optional(_collectEffect))

void Punch(Node& node)
{
    PunchScale(node, Vector3(0.2f), 0.3, /*vibration=*/1, /*elasticity=*/0.2f);
}

void RozIderuvuWall::OnUpdate()
{
    if (_fallen || !IsMoving())
    {
        return;
    }
    // `fmod` is computed in double precision, because a float would be too imprecise after the game has run for days.
    const double phase = std::fmod(_startPosition + GetClock().Now() * _moveSpeed, 2.0);
    // A phase from 0 to 2 is one trip there and back. With a start of 0.5 and a speed of 1, it is
    // 1.25 after 0.75 seconds, which gives a share of 0.75 on the way back to point A.
    PlaceAt(PingPong(static_cast<float>(phase), 1));
    if (_attachable)
    {
        _attachable->SetPosition(GetNode().Position() - _attachableOffset);
    }
}

void RozIderuvuWall::SetWallPosition()
{
    if (IsMoving())
    {
        PlaceAt(Clamp01(_startPosition));
    }
}

void RozIderuvuWall::PlaceAt(float share)
{
    GetNode().SetPosition(Lerp(_pointA->Position(), _pointB->Position(), share));
}

void RozIderuvuWall::Attach(Node& pivot)
{
    _attachable = pivot;
    // `OnUpdate` subtracts this again: a wall at x = 3 and a pivot at x = 1 give 2, so the pivot
    // is at 2 when the wall reaches 4.
    _attachableOffset = GetNode().Position() - pivot.Position();
}

void RozIderuvuWall::Fall()
{
    if (_doesNotFall)
    {
        return;
    }
    // Keeps `OnUpdate` from placing a moving wall between its points again, which would undo the
    // fall.
    _fallen = true;
    Node& node = GetNode();
    node.SetPosition(node.Position() - Axis::Forward * 0.1f); // in front of the rock
    RotateTo(node, {0, 0, static_cast<float>(GetRandom().Int(-90, 90))}, 0.5).Eased(Ease::OutQuad);
    MoveYTo(node, node.Position().y - 10, 2);
    Punch(node);
}

void RozIderuvuWater::OnCreated()
{
    _engine = FindInScenes<RozIderuvuEngine>(Search::Active);
}

void RozIderuvuWater::OnTriggerEnter(Collider& other)
{
    if (auto* climber = other.GetNode().GetAbove<RozIderuvuCharacter>(Search::All); climber && !climber->IsSheltered())
    {
        Swallow(*climber, other.GetNode().Position().x);
    }
}

// For climbers that are still in the water when their shelter ends.
void RozIderuvuWater::OnTriggerStay(Collider& other)
{
    // Contact is reported repeatedly, so this test has to fail once the climber is dead; otherwise
    // there would be one splash after another.
    if (auto* climber = other.GetNode().GetAbove<RozIderuvuCharacter>(Search::All); climber && climber->CanDie())
    {
        Swallow(*climber, other.GetNode().Position().x);
    }
}

void RozIderuvuWater::Swallow(RozIderuvuCharacter& climber, float x)
{
    _waterSplashEffect.Instantiate(GetNode().Parent(), Pose{{x, GetNode().Position().y, 0}}).SetActive(true);
    if (_engine)
    {
        _engine->PlaySound(_splashSound, climber);
        if (climber.IsPlayer)
        {
            _engine->SlowWaterRiseSpeed();
        }
    }
    climber.Die();
}

void RozIderuvuStar::Collect()
{
    if (_collectEffect)
    {
        // Placed below the star's parent, because a child of the star would be destroyed with it.
        _collectEffect.Instantiate(GetNode().Parent(), Pose{GetNode().Position()});
    }
    Destroy(GetNode());
}
}
