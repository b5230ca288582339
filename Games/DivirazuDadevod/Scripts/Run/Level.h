#pragma once

#include "Engine/Scene/Component.h"

#include <deque>

namespace Corvalenta::DivirazuDadevod
{
// Marks the root node of everything that is created anew for each attempt: the bombs, and the monsters that are on
// their way from afar.
class DivirazuDadevodLevel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
};

// While this is enabled, only those of the game's physics layers collide whose contacts the game needs. Otherwise all
// of them do.
class SurvivorLayers final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnDisabled() override;
};

// Limits how many things of one kind stay in the scene. Beyond the limit, the oldest one shrinks away.
class Litter
{
public:
    explicit Litter(std::size_t most) : _most(most) {}
    void Add(Node& node);

private:
    std::size_t _most;
    std::deque<Ref<Node>> _nodes;
};

// Plays the clip of the `AudioSource` on its node once. For effects that outlast the thing that has caused them.
class EffectSound final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
};
}
