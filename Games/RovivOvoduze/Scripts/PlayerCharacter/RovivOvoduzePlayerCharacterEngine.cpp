/*
 * Each frame moves the point that the camera follows, and the other methods start effects on
 * demand. Bills fly in two ways: those of a pile are taken over, hung on the money target and
 * destroyed on arrival, while those of a payment are made from a template and destroyed on the
 * floor. Both kinds start one after another through growing delays.
 */
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterEngine.h"

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/SceneAnimations.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompass.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
namespace
{
constexpr double CollectionSeconds = 0.125;         // within which all bills of one take set off
constexpr double LongestSecondsBetweenBills = 0.01; // so that a few bills still fly as one bundle
constexpr int MostBillsInPayment = 20;
}

COMPONENT(RovivOvoduzePlayerCharacterEngine, Component, _characterBehaviour, _followCharacterCamera, _viewedPoint,
          _farthestView, _zoomCamera, _waypointGuideCompass, _moneyBill, _moneyTarget, _movementSpeedEffect,
          _upgradeEffect, _moneyParticles, _doors)

void RovivOvoduzePlayerCharacterEngine::OnUpdate()
{
    const Vector3 place = _characterBehaviour->GetNode().ShownPosition();
    // With a limit of 10, a player at z 12 is viewed at z 10, while x and y still follow.
    _viewedPoint->SetPosition({place.x, place.y, std::min(place.z, _farthestView)});
}

VirtualCamera& RovivOvoduzePlayerCharacterEngine::AimZoomAt(Node& target)
{
    // Both targets are set before the snap, so that it works with the new node and not with the
    // last one.
    _zoomCamera->SetFollow(&target);
    _zoomCamera->SetLookAt(&target);
    _zoomCamera->Snap();
    return *_zoomCamera;
}

void RovivOvoduzePlayerCharacterEngine::ShowMovementSpeedEffect(bool isShown)
{
    _movementSpeedEffect->SetActive(isShown);
}

void RovivOvoduzePlayerCharacterEngine::PlayUpgradeEffect()
{
    _upgradeEffect->Play();
}

void RovivOvoduzePlayerCharacterEngine::EmitMoneyParticles()
{
    _moneyParticles->Emit(20);
}

Task<> RovivOvoduzePlayerCharacterEngine::AnimateMoneyToPlayer(PileItems bills, CancellationToken ct)
{
    // Five bills would get 0.025 s each, so the cap of 0.01 applies and the last sets off after
    // 0.04 s. Fifty bills get 0.0025 s each, and the last sets off after 0.1225 s. An empty pile
    // counts as one bill, which avoids a division by zero.
    const double step = std::min(CollectionSeconds / std::max<double>(bills.size(), 1), LongestSecondsBetweenBills);
    double delay = 0;
    for (const Ref<Node>& bill : bills)
    {
        // The jump ends at the target's local origin, so the bill still arrives if the player
        // walks on meanwhile.
        bill->SetParent(_moneyTarget.Get());
        RotateTo(*bill, RandomTumble(), 0.4).Delayed(delay);
        LocalJumpTo(*bill, Vector3(0), 2, 0.4).Delayed(delay).OnDone([bill] { Destroy(*bill); });
        delay += step;
    }
    co_await Delay(CollectionSeconds);
}

void RovivOvoduzePlayerCharacterEngine::AnimateMoneyFromPlayer(int amount, Vector3 position, double seconds)
{
    // Taken once, so all bills of a payment leave from the same place even if the player moves.
    const Vector3 start = _moneyTarget->Position();
    // An `amount` of zero or less skips the loop, so the division by it below is never reached.
    for (int index = 0; index < std::min(amount, MostBillsInPayment); ++index)
    {
        // Each bill first pops up beside the others, and then jumps to the floor.
        const Vector3 lifted = start + Axis::Up + 0.3f * GetRandom().InSphere();
        Node& bill = _moneyBill.Instantiate(nullptr, {start, FromEuler(RandomTumble())});
        // The pace comes from the full amount, not from the bills shown: for 50 bills in 2 s, the
        // twentieth waits 19 * 2 / 50 = 0.76 s. The jump ends at height 0, whatever the height of
        // `position`.
        Sequence(bill)
            .AppendInterval(index * seconds / amount)
            .Append(MoveTo(bill, lifted, 0.1))
            .Join(ScaleTo(bill, 1, 0.2).From(0.3f))
            .Append(JumpTo(bill, WithY(position, 0), 1, 0.3))
            .OnDone([&bill] { Destroy(bill); });
    }
}

Vector3 RovivOvoduzePlayerCharacterEngine::RandomTumble()
{
    const auto tilt = [] { return GetRandom().Int(-30, 39); }; // a little farther to one side than to the other
    return Vector3Int{tilt(), GetRandom().Int(0, 360), tilt()};
}
}
