/*
 * Chooses a monster for a wall at the start, puts the wall's text in front of its head, and throws
 * the monster out of the picture when the block is destroyed. The memory is shared between walls
 * and carries the last choice to the next one. `SetMemory` and `SetDistance` must come before
 * `OnStart`, because the choice reads the memory and the text position depends on the monster's
 * scaled bounds.
 */
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalBlockMonster.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"

#include <algorithm>

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr float MAX_TEXT_HEIGHT = 3;

void PlayAnyState(Animator& animator, Random& random)
{
    if (const std::vector<std::string> states = animator.StateNames(); !states.empty())
    {
        animator.Play(random.Pick(states));
    }
}
}

COMPONENT(ShootIntoDistance, Component, _viewportTargets, _distance, _duration, _endScale, _rotationSpins, _moveEase,
          _rotationEase, _scaleEase)

void ShootIntoDistance::Shoot(bool destroyAtEnd, std::function<void()> callback)
{
    const Ref<Camera> camera = Camera::Main();
    // The target is a fixed point, computed once, so later camera movement does not bend the
    // flight.
    const Vector3 target = camera->ViewportToRay(GetRandom().Pick(_viewportTargets)).At(_distance);
    // 1.5 spins give a rotation vector of length 540 degrees in a random direction.
    const Vector3 spin = GetRandom().OnSphere() * (_rotationSpins * 360);
    Sequence flight(*this);
    flight.Append(MoveTo(*this, target, _duration).Eased(_moveEase))
        .Join(ScaleTo(*this, _endScale, _duration).Eased(_scaleEase))
        .Join(RotateBy(*this, spin, _duration).Eased(_rotationEase))
        .OnDone(
            [this, destroyAtEnd, callback = std::move(callback)]
            {
                // The callback runs before the node is destroyed, so it can still use the node.
                if (callback)
                {
                    callback();
                }
                if (destroyAtEnd)
                {
                    Destroy(GetNode());
                }
            });
}

FIELDS(FinalBlockMonster::MonsterItem, MinHealth, MaxHealth, Boss, Required(Prefab))

bool FinalBlockMonster::MonsterItem::Fits(int health) const
{
    return MinHealth <= static_cast<float>(health) && static_cast<float>(health) <= MaxHealth;
}

COMPONENT(FinalBlockMonster, Component, _block, _shootEffect, _monsterRoot, _textRoot, _distanceScaleMultiplier,
          _monsters, _defaultTextPosition)

void FinalBlockMonster::OnCreated()
{
    _block->onDestruct.Subscribe(this, &FinalBlockMonster::Die);
}

void FinalBlockMonster::SetDistance(float distance)
{
    _monsterRoot->SetLocalScale(1 + _distanceScaleMultiplier * distance);
}

void FinalBlockMonster::OnStart()
{
    const Template<Node> chosen = ChooseMonster();
    if (_memory)
    {
        // An empty choice is stored too, so after a wall without a monster no kind is excluded.
        _memory->LastSpawned = chosen;
    }
    const Node* const monster = chosen ? &chosen.Instantiate(*_monsterRoot) : nullptr;
    _textRoot->SetPosition(TextPositionFor(monster));
    if (auto* const animator = monster ? monster->Get<Animator>() : nullptr)
    {
        PlayAnyState(*animator, GetRandom());
    }
}

Template<Node> FinalBlockMonster::ChooseMonster() const
{
    const bool needsBoss = _block->winBlock && std::ranges::any_of(_monsters, &MonsterItem::Boss);
    std::vector<const MonsterItem*> candidates;
    for (const MonsterItem& monster : _monsters)
    {
        const bool wasLast = _memory && monster.Prefab == _memory->LastSpawned;
        // For a boss wall only the boss flag counts, so health is ignored and the same boss may
        // come twice in a row. On other walls a boss entry is chosen like the rest, by its health
        // range.
        if (needsBoss ? monster.Boss : monster.Fits(_block->health) && !wasLast)
        {
            candidates.push_back(&monster);
        }
    }
    return candidates.empty() ? Template<Node>{} : GetRandom().Pick(candidates)->Prefab;
}

Vector3 FinalBlockMonster::TextPositionFor(const Node* monster) const
{
    const Bounds bounds = monster ? RendererBounds(*monster) : Bounds{};
    // A monster whose top is at 4.2 and whose front is at z 38 gets its text at (0, 3, 38).
    const Vector3 beforeHead{0, std::min(bounds.Max().y, MAX_TEXT_HEIGHT), bounds.Min().z};
    return beforeHead != Vector3{0} ? beforeHead : GetNode().Position() + _defaultTextPosition;
}

void FinalBlockMonster::Die()
{
    // Once detached, the monster is no longer affected by what happens to the wall's node.
    _monsterRoot->SetParent(nullptr);
    _shootEffect->Shoot(/*destroyAtEnd=*/true);
}
}
