#pragma once

#include "Engine/Scene/Component.h"

#include <deque>

namespace Corvalenta::DivirazuDadevod
{
// Marks the root of what is made anew for each attempt: the bombs, and the monsters that are on their way from afar.
class DivirazuDadevodLevel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
};

// While it is enabled the game's layers meet only those that they have to do with.
class SurvivorLayers final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnDisabled() override;
};

// Things that would lie about for ever. Beyond a number of them the oldest shrinks away.
class Litter
{
public:
    explicit Litter(std::size_t most) : _most(most) {}
    void Add(Node& node);

private:
    std::size_t _most;
    std::deque<Ref<Node>> _nodes;
};

// Plays the clip of its node's `AudioSource` once, for effects that outlive what caused them.
class EffectSound final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
};
}
