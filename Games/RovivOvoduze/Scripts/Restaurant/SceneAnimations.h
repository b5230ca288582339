#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Animator;
class Collider;
class FieldVisitor;
class Node;
class ParticleEmitter;
}

namespace Corvalenta::RovivOvoduze
{
// Lets the parts of a new item grow out of the floor. A player who stands in their way is moved aside.
class UnlockAnimationBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Animate();

private:
    void CheckForPlayerCollision();

    std::vector<Ref<Node>> _items;
    double _delayBetweenItems = 0.1;
    std::vector<Ref<Collider>> _colliders;
    Ref<Node> _targetTransformForPlayer;
    Ref<ParticleEmitter> _dust;
};

class EntranceAnimationBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Animate();

private:
    Ref<Node> _confetti;
};

// A door that swings away from a person who comes, and closes afterwards.
class DoorTriggerBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised only when the player moves the door: true when it opens, false when it closes.
    Event<bool> MovedByPlayer;

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    static bool IsCharacter(const Collider& other);
    void SetOpen(bool isOpen, const Collider& by);

    bool _shouldOpenInwards = true; // false lets the door swing towards the person instead
    Ref<Animator> _animator;
    bool _isOpen = false;
};

// For employees behind counters and desks, who never stop working.
class EmployeeAnimationBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Ref<Animator> _animator;
};
}
