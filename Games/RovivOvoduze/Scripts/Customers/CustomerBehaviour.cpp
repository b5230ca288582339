/*
 * Moves one guest and keeps his animations in step. `WalkTo` starts a walk by navigation, and
 * repeated calls of `Advance` turn its last stretch into a short glide onto the exact spot.
 * Postures are set through `SetPosture`, which rewrites the flags together and thereby also ends a
 * meal when the guest gets up.
 */
#include "Games/RovivOvoduze/Scripts/Customers/CustomerBehaviour.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"
#include "Utils/Scene/Nodes.h"

namespace Corvalenta::RovivOvoduze
{
COMPONENT(CustomerBehaviour, Component, _animator, _agent, _carriedItemTransform, _eatingParticles, _emojiSmile,
          _emojiYum)

void CustomerBehaviour::WalkTo(Vector3 target)
{
    // Lets callers repeat the same target without restarting the walk or the glide.
    if (_target == target)
    {
        return;
    }
    _target = target;
    _step = Step::Walking;
    // A glide still running would pull the guest away from the path of the agent.
    _glide.Kill();
    _agent->SetEnabled(true);
    _agent->SetDestination(target);
    SetPosture(Posture::Walking);
}

bool CustomerBehaviour::Advance()
{
    // The distance is measured to the target at height 0, while the glide goes to its real height.
    constexpr float glideDistance = 0.3f;
    // During a pause this is not called. The guest may have arrived meanwhile, and have been pushed aside by those
    // behind him.
    if (_step == Step::Walking &&
        (!_agent->HasDestination() || glm::distance(GetNode().Position(), WithY(*_target, 0)) < glideDistance))
    {
        // The agent is switched off before the glide starts, so that only one of them moves the
        // guest.
        _step = Step::Gliding;
        _agent->SetEnabled(false);
        _glide = MoveTo(*this, *_target, 0.2);
    }
    else if (_step == Step::Gliding && !_glide.IsActive())
    {
        _step = Step::Arrived;
        SetPosture(Posture::Standing);
        // Guests in the line face the counter.
        if (State == CustomerState::WaitingInLine)
        {
            _glide = RotateTo(*this, Vector3(0), 0.2);
        }
    }
    return _step == Step::Arrived;
}

void CustomerBehaviour::SitDown(const Node& seat)
{
    State = CustomerState::AtTable;
    Utils::DestroyChildren(*_carriedItemTransform);
    GetNode().SetWorldPose(seat.WorldPose());
    SetPosture(Posture::Sitting);
}

void CustomerBehaviour::StartEating()
{
    // The active particles mark that the meal has begun, so further calls do not start a second
    // `Emote` loop.
    if (_eatingParticles->IsSelfActive())
    {
        return;
    }
    _animator->SetFlag("isEating", true);
    _eatingParticles->SetActive(true);
    Emote().Forget();
}

void CustomerBehaviour::ShowSmileEmoji()
{
    _emojiSmile->Play();
}

Task<> CustomerBehaviour::TakeBurger(Ref<Node> burger, CancellationToken ct)
{
    constexpr float heightOfBurger = 0.25f;
    // The children are counted before the burger becomes one of them: with two in hand, the third
    // goes to height 0.5.
    const Vector3 place = Axis::Up * (heightOfBurger * static_cast<float>(_carriedItemTransform->ChildCount()));
    burger->SetParent(_carriedItemTransform.Get());
    _animator->SetFlag("isCarrying", true);
    co_await LocalJumpTo(*burger, place, 1, 0.2);
}

void CustomerBehaviour::SetPosture(Posture posture)
{
    _animator->SetFlag("isMoving", posture == Posture::Walking);
    _animator->SetFlag("isSitting", posture == Posture::Sitting);
    // Depends on `State`, so callers must set the new state before they call `WalkTo` or change
    // the posture.
    _animator->SetFlag("isCarrying", State == CustomerState::MovingToTable);
    _animator->SetFlag("isEating", false);
    _eatingParticles->SetActive(false);
}

Task<> CustomerBehaviour::Emote()
{
    // The state is checked again after the wait of 5 to 15 seconds, since the guest may have got
    // up meanwhile. Leaving the table also ends the loop.
    while (State == CustomerState::AtTable)
    {
        co_await Delay(GetRandom().Int(5, 15));
        if (State == CustomerState::AtTable)
        {
            (GetRandom().Chance(0.5f) ? _emojiSmile : _emojiYum)->Play();
        }
    }
}
}
