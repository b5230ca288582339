/*
 * Keeps a list of the entities around the character and uses it for harvesting and fighting.
 * `OnEnabled` registers the component as the current player and starts the routine that rebuilds
 * the list every 0.3 seconds. Between two searches, the animation flag and `Attack` measure the
 * distances anew through `TargetsInAttackDistance`. Wounds go through `Entity` first and are then
 * shown by the animator and the health bar.
 */
#include "Legacy/Scripts/Hexa/Player.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Tasks/Waits.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Units/HealthBar.h"
#include "Legacy/Scripts/Units/NPC.h"

#include <algorithm>

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(Player, Entity, _attackPower, _attackDistance, _deathNotice)

namespace
{
struct Registration final : EngineSystem
{
    Ref<Player> Current;
};

Animator& CharacterAnimator()
{
    return Manager::Instance()->GetCharacterVisuals().GetAnimator();
}
}

Player* Player::Instance()
{
    return Engine::Current().Get<Registration>().Current.Get();
}

void Player::OnEnabled()
{
    // There is one slot for each engine, so the player enabled last replaces an earlier one.
    Engine::Current().Get<Registration>().Current = *this;
    StartRoutine([this](CancellationToken ct) { return LookForTargets(std::move(ct)); });
}

void Player::OnUpdate()
{
    CharacterAnimator().SetFlag("harvesting", !IsDead() && !TargetsInAttackDistance().empty());
}

// ---- Targets ----

Task<> Player::LookForTargets(CancellationToken ct)
{
    co_await Delay(1);
    while (true)
    {
        CheckForTargets();
        co_await Delay(0.3);
    }
}

float Player::DistanceTo(const Entity& entity) const
{
    return glm::distance(entity.GetNode().Position(), GetNode().Position());
}

void Player::CheckForTargets()
{
    _targets.clear();
    // Searches further than the blows reach, because the character walks on until the next search.
    for (const QueryHit& hit :
         Physics::Current().OverlapSphere(GetNode().Position(), _attackDistance + 2, {.IncludesTriggers = true}))
    {
        // Only triggers count. An entity that has a solid collider too is therefore not listed a
        // second time for it, and one without a trigger is not found.
        Entity* entity = hit.GetCollider().IsTrigger() ? hit.GetNode().Get<Entity>() : nullptr;
        const NPC* unit = hit.GetNode().Get<NPC>();
        if (entity && entity != this && !(unit && unit->GetType() == NPC::Type::Companion))
        {
            _targets.push_back(entity);
        }
    }
    std::ranges::stable_sort(_targets, {}, [this](const Ref<Entity>& entity) { return DistanceTo(*entity); });
}

void Player::ForgetTarget(const Entity& entity)
{
    std::erase(_targets, &entity);
}

std::vector<Ref<Entity>> Player::TargetsInAttackDistance() const
{
    // Works on a copy, so that `_targets` keeps those that are still too far away. With the
    // default reach of 2, a target found at a distance of 3.5 is left out now, but counts as soon
    // as the character has come near enough, without a new search.
    std::vector<Ref<Entity>> inReach = _targets;
    std::erase_if(inReach,
                  [this](const Ref<Entity>& entity) { return !entity || DistanceTo(*entity) >= _attackDistance; });
    return inReach;
}

void Player::Attack()
{
    // The loop runs over the returned copy, because a blow can make an entity call `ForgetTarget`,
    // which erases from `_targets` and would invalidate a loop over that list.
    for (const Ref<Entity>& target : TargetsInAttackDistance())
    {
        // An earlier blow in this loop may have destroyed this target.
        if (target)
        {
            target->TakeDamage(_attackPower, &GetNode());
        }
    }
}

// ---- Wounds ----

void Player::TakeDamage(float amount, Node* attacker)
{
    if (IsDead())
    {
        return;
    }
    // Must come before `ShowHealth`, which reads `Health()` and would otherwise draw the old
    // value.
    Entity::TakeDamage(amount, attacker);
    if (attacker)
    {
        FaceTarget(attacker->Position());
    }
    CharacterAnimator().SetTrigger("Take Damage");
    ShowHealth();
}

void Player::ShowHealth() const
{
    if (HealthBar* bar = GetHealthBar())
    {
        bar->UpdateBar(Health(), OriginalHealth());
    }
}

void Player::Die()
{
    CharacterAnimator().SetFlag("Dead", true);
    Get<PlayerController>()->SetEnabled(false);
    // With its controller disabled, the body would otherwise keep its velocity.
    Get<Body>()->SetVelocity(Vector3(0));
    _deathNotice->SetActive(true);
}

void Player::FaceTarget(Vector3 target)
{
    // The height is taken out of the direction, so the character turns about the vertical axis
    // only and does not tilt towards a higher or lower target.
    GetNode().SetLocalRotation(LookRotation(WithY(Normalized(target - GetNode().Position()), 0)));
}
}
