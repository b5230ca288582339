/*
 * Brings birds to free spots and lets them flee when disturbed. The engine creates a bird for a
 * spot by chance, stores it in the spot and sends it there. From then on the spot passes its own
 * movements on to the bird, and scares it away when the spot is disabled. A player who touches the
 * bird has the same effect. A fleeing bird lets go of its target, flies off and destroys its own
 * node at the end.
 */
#include "Games/Home/Scripts/Animals/Birds.h"

#include "Engine/Math/Quaternion.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::Home
{
COMPONENT(BirdBehavior, Component, _animator, _speed, _flightDuration)
REGISTER(BirdSpot)
COMPONENT(BirdEngine, Component, _birdPrefab, _appearChancePercent)

void BirdBehavior::OnTriggerEnter(Collider& other)
{
    if (other.GetNode().Tag() == "Player")
    {
        FlyAway();
    }
}

void BirdBehavior::FlyToTarget(const Node& target)
{
    _animator->SetTrigger("TakeOff");
    GetNode().SetRotation(LookRotation(target.Position() - GetNode().Position()));
    _target = target;
    _start = GetNode().Position();
    _wayLeft = 1;
    // The share runs from 1 to 0 and the position is computed anew at each update, so a target
    // that moves during the flight is still reached.
    _flight.Change(*this, _wayLeft, 0, _flightDuration)
        .OnUpdate([this] { KeepToTarget(); })
        .OnDone(
            [this]
            {
                RotateTo(*this, {0, GetRandom().Int(-220, -140), 0}, 0.1); // roughly towards the camera
                _animator->SetTrigger("Idle");
            });
}

void BirdBehavior::KeepToTarget()
{
    if (_target)
    {
        // The arc is 0 at both ends and highest halfway: with a speed of 2 it adds 2 * 4 * 0.5 *
        // 0.5 = 2 there. A bird that has landed has no way left and sits exactly on the target.
        const Vector3 arc = Axis::Up * (_speed * 4 * _wayLeft * (1 - _wayLeft));
        GetNode().SetPosition(Lerp(_target->Position(), _start, _wayLeft) + arc);
    }
}

void BirdBehavior::FlyAway()
{
    // Otherwise a spot that still moves would pull the fleeing bird back through KeepToTarget.
    _target = nullptr;
    Random& random = GetRandom();
    const Vector3 way{random.Float(-30, 30), random.Float(10, 15), random.Float(-30, 30)};
    // A single step: the bird turns only part of the way, unless the frame was long.
    GetNode().SetRotation(Slerp(GetNode().Rotation(), LookRotation(way), 40 * DeltaTime()));
    _animator->SetTrigger("TakeOff");
    _flight = JumpTo(*this, GetNode().Position() + way, _speed, _flightDuration).OnDone([this] { Destroy(GetNode()); });
}

void BirdSpot::OnDisabled()
{
    GetNode().RemoveObserver(*this);
    SpotDisturbed();
}

void BirdSpot::OnTransformChanged()
{
    if (Bird)
    {
        Bird->KeepToTarget();
    }
}

void BirdSpot::RequestBird()
{
    // Without an active engine at a scene's root, the request is dropped.
    if (auto* const engine = FindInSceneRoots<BirdEngine>(Search::Active))
    {
        engine->AddBird(*this);
    }
}

void BirdSpot::SpotDisturbed() const
{
    if (Bird)
    {
        Bird->FlyAway();
    }
}

void BirdEngine::ScanForBirdSpots()
{
    for (BirdSpot* spot : FindAllInScenes<BirdSpot>(Search::Active))
    {
        AddBird(*spot);
    }
}

void BirdEngine::AddBird(BirdSpot& spot)
{
    // A taken spot is ruled out before the chance is rolled, so repeated scans can't send a second
    // bird. A spot left empty gets a new chance each time, 0.45 by default.
    if (!spot.Bird && GetRandom().Chance(_appearChancePercent / 100))
    {
        // Birds come from 6 above the spot and 10 along the z axis, at most 5 to either side.
        const Vector3 start = spot.GetNode().Position() + Vector3(-GetRandom().Int(-5, 5), 6, 10);
        spot.Bird = _birdPrefab.Instantiate(GetNode(), {start});
        spot.Bird->FlyToTarget(spot.GetNode());
    }
}
}
