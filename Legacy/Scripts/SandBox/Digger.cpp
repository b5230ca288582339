/*
 * Finds blocks near the dig point on a timer, keeps them sorted by distance in `_targets`, and
 * sets the animator's "harvesting" flag while one is close enough to hit. A blow does not search
 * again: `Attack` filters the stored list by the distances of that moment. Switching mining off
 * stops the searches from doing anything, but their timer keeps running.
 */
#include "Legacy/Scripts/SandBox/Digger.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Tasks/Flows.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/SandBox/Block.h"

#include <algorithm>

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(Digger, Component, _digPoint, _attackPower, _attackDistance, _maxTargets, _speed)

namespace
{
constexpr double SecondsBeforeFirstSearch = 1;
constexpr double SecondsBetweenSearches = 0.3;

Animator& CharacterAnimator()
{
    return Manager::Instance()->GetCharacterVisuals().GetAnimator();
}
}

void Digger::OnStart()
{
    SetDigSpeed(0); // tells the animator the speed from the scene
    Repeat(*this, SecondsBeforeFirstSearch, 1,
           [this]
           {
               CheckForTargets();
               Repeat(*this, SecondsBetweenSearches, -1, [this] { CheckForTargets(); });
           });
}

void Digger::SetMining(bool isMining)
{
    _active = isMining;
    if (!isMining)
    {
        // `CheckForTargets` returns early while inactive, so nothing else would clear the flag.
        // Switching on sets no flag here; the next search does.
        CharacterAnimator().SetFlag("harvesting", false);
    }
}

void Digger::SetDigSpeed(float change)
{
    // Changes add up: from 1, calls with 0.5 and -0.2 leave 1.3.
    _speed += change;
    CharacterAnimator().SetNumber("AttackSpeed", _speed);
}

float Digger::DistanceTo(const Block& block) const
{
    return glm::distance(block.GetNode().Position(), _digPoint->Position());
}

void Digger::CheckForTargets()
{
    if (!_active)
    {
        return;
    }
    _targets.clear();
    // Searches further than the blows reach, because the character walks on until the next search.
    for (const QueryHit& hit : Physics::Current().OverlapSphere(_digPoint->Position(), _attackDistance + 2))
    {
        if (Block* block = hit.GetNode().Get<Block>(); block && !block->Indestructible)
        {
            _targets.push_back(block);
        }
    }
    // Distances run to the middle of a block's node, while the sphere above looks for colliders.
    std::ranges::stable_sort(_targets, {}, [this](const Ref<Block>& block) { return DistanceTo(*block); });
    Mine();
}

void Digger::Mine()
{
    CharacterAnimator().SetFlag("harvesting", !TargetsInAttackDistance().empty());
}

std::vector<Ref<Block>> Digger::TargetsInAttackDistance() const
{
    std::vector<Ref<Block>> inReach;
    // Distances are measured anew. With a reach of 2, the search covers 4, so a block found at 3.5
    // is skipped until the character is closer than 2. As the list is sorted, the limit keeps the
    // blocks that were nearest at the last search. Empty references belong to destroyed blocks.
    for (const Ref<Block>& block : _targets)
    {
        if (std::ssize(inReach) < _maxTargets && block && DistanceTo(*block) < _attackDistance)
        {
            inReach.push_back(block);
        }
    }
    return inReach;
}

void Digger::Attack()
{
    // Loops over a separate list, so `_targets` may change while blocks take damage.
    for (const Ref<Block>& block : TargetsInAttackDistance())
    {
        block->TakeDamage(_attackPower, &GetNode(), /*collect=*/true);
    }
}
}
