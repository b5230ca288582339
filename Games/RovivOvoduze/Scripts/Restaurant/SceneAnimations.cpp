/*
 * Small components that drive the scene's animations. The unlock animation and the doors also deal
 * with characters: the first looks for the player while parts grow, and the second reacts to
 * trigger contacts and passes direction and state to its animator.
 */
#include "Games/RovivOvoduze/Scripts/Restaurant/SceneAnimations.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RovivOvoduze/Scripts/Carrying/ICarrier.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomerBehaviour.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterBehaviour.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RovivOvoduze
{
COMPONENT(UnlockAnimationBehaviour, Component, _items, _delayBetweenItems, _colliders, _targetTransformForPlayer, _dust)

void UnlockAnimationBehaviour::Animate()
{
    double delay = 0;
    // Parts start one after another but overlap: with 0.1 s between them, the third starts at 0.2
    // s and is full-sized at 0.7 s. The player is checked on every update of each part's tween,
    // because one may walk in after the start.
    for (const Ref<Node>& part : _items)
    {
        ScaleTo(*part, 1, 0.5)
            .From(0)
            .Delayed(delay)
            .Eased(Ease::OutBack)
            .OnUpdate([this] { CheckForPlayerCollision(); });
        delay += _delayBetweenItems;
    }
    _dust->Play();
}

void UnlockAnimationBehaviour::CheckForPlayerCollision()
{
    // Without an active player there is nothing to move. Otherwise one overlap of bounds with any
    // listed collider is enough.
    auto* const player = FindInScenes<RovivOvoduzePlayerCharacterBehaviour>(Search::Active);
    if (player &&
        std::ranges::any_of(_colliders, [&](const auto& solid)
                            { return solid->WorldBounds().Overlaps(player->Get<Collider>()->WorldBounds()); }))
    {
        player->Teleport(_targetTransformForPlayer->Position());
    }
}

COMPONENT(EntranceAnimationBehaviour, Component, _confetti)

void EntranceAnimationBehaviour::Animate()
{
    _confetti->SetActive(true);
}

COMPONENT(DoorTriggerBehaviour, Component, _shouldOpenInwards, _animator)

void DoorTriggerBehaviour::OnTriggerEnter(Collider& other)
{
    if (!IsCharacter(other))
    {
        return;
    }
    // The trigger's forward axis runs along the door. The sign says from which side of it the person comes.
    const Vector3 way = other.GetNode().Position() - GetNode().Position();
    const Vector3 forward = GetNode().Forward();
    // This is the vertical part of a cross product, so height plays no role. With forward (0, 0,
    // 1), a person at x = 2 gives 2 and so 1, and one at x = -2 gives -1. Exactly on the line
    // counts as 1.
    const float direction = way.x * forward.z - way.z * forward.x < 0 ? -1.0f : 1.0f;
    // The direction is set before the door opens, so that the animator already has it when
    // `isOpen` changes.
    _animator->SetNumber("direction", _shouldOpenInwards ? direction : -direction);
    SetOpen(true, other);
}

void DoorTriggerBehaviour::OnTriggerExit(Collider& other)
{
    if (IsCharacter(other))
    {
        SetOpen(false, other);
    }
}

bool DoorTriggerBehaviour::IsCharacter(const Collider& other)
{
    return other.Get<RovivOvoduzePlayerCharacterBehaviour>() || other.Get<CustomerBehaviour>() || other.Get<ICarrier>();
}

void DoorTriggerBehaviour::SetOpen(bool isOpen, const Collider& by)
{
    // `std::exchange` stores the new state and returns the old one. A player who enters while a
    // guest holds the door open therefore raises no event.
    if (std::exchange(_isOpen, isOpen) != isOpen && by.Get<RovivOvoduzePlayerCharacterBehaviour>())
    {
        MovedByPlayer.Raise(isOpen);
    }
    _animator->SetFlag("isOpen", isOpen);
}

COMPONENT(EmployeeAnimationBehaviour, Component, _animator)

void EmployeeAnimationBehaviour::OnStart()
{
    _animator->SetFlag("isOperating", true);
}
}
