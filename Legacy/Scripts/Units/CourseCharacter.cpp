/*
 * Switches a character between two drivers: the navigation agent while it runs, and physics after
 * it hits an obstacle. The end of the contact starts a wait, after which the agent takes over
 * again.
 */
#include "Legacy/Scripts/Units/CourseCharacter.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Legacy
{
COMPONENT(CourseCharacter, Component, _animator, Optional(_target))

namespace
{
constexpr double SecondsToGetUp = 3;
constexpr float LowestGround = -0.4f; // a character below this height has fallen off the course, and stays there
}

void CourseCharacter::OnStart()
{
    if (_target)
    {
        Run();
    }
}

void CourseCharacter::Run()
{
    Get<NavigationAgent>()->SetDestination(_target->Position());
    _animator->SetFlag("moving", true);
}

void CourseCharacter::OnContactBegin(const Contact& contact)
{
    Node& other = contact.Other.GetNode();
    LogInfo("collided with {}", other.Describe());
    if (other.Tag() != "Obstacle")
    {
        return;
    }
    LogInfo("collided with obtacle {}", other.Describe());
    // A new hit cancels a recovery that is under way.
    _gettingUp.Stop();
    _lastCollision = other;
    _animator->SetFlag("moving", false);
    _animator->SetTrigger("Take Damage");
    // The agent must let go before the body gives way to physics; `GetUp` undoes both in reverse
    // order.
    Get<NavigationAgent>()->SetEnabled(false);
    Get<Body>()->SetKinematic(false);
}

void CourseCharacter::OnContactEnd(const Contact& contact)
{
    // After touching A and then B, leaving A changes nothing; leaving B starts the 3 seconds.
    if (_lastCollision == &contact.Other.GetNode())
    {
        _gettingUp.Stop();
        _gettingUp = StartRoutine([this](CancellationToken ct) { return GetUp(std::move(ct)); });
    }
}

Task<> CourseCharacter::GetUp(CancellationToken ct)
{
    co_await Delay(SecondsToGetUp);
    if (_target && GetNode().Position().y >= LowestGround)
    {
        Get<Body>()->SetKinematic(true);
        Get<NavigationAgent>()->SetEnabled(true);
        // Sets the destination anew after the agent is back on.
        Run();
    }
}
}
