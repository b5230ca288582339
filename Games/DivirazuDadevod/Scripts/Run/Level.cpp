/*
 * Holds small helpers for the scene: the collision rules between the game's physics layers, a
 * limit on leftover objects, and a sound that plays on start. `SurvivorLayers` changes the
 * settings of the current physics when it is enabled and opens them again when it is disabled.
 */
#include "Games/DivirazuDadevod/Scripts/Run/Level.h"

#include "Engine/Audio/AudioSource.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DivirazuDadevod/Scripts/Run/Layers.h"

#include <utility>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr double ShrinkSeconds = 0.3;

// Pairs that are missing here pass through each other: a shot, for example, touches enemies and
// nothing else.
constexpr std::pair<int, int> TouchingLayers[] = {
    {Layer::Character, Layer::Scenery}, {Layer::Character, Layer::Fence}, {Layer::Character, Layer::Enemy},
    {Layer::Character, Layer::Bomb},    {Layer::Character, Layer::Car},   {Layer::Reach, Layer::Pickup},
    {Layer::Enemy, Layer::Scenery},     {Layer::Enemy, Layer::Enemy},     {Layer::Enemy, Layer::Shot},
    {Layer::Enemy, Layer::Car},         {Layer::Dead, Layer::Scenery},    {Layer::Car, Layer::Scenery},
    {Layer::Car, Layer::Fence}};

// Relies on the layers from `Fence` to `Car` having consecutive numbers. The inner loop starts at
// `own`, because a pair needs to be set in one order only.
void SetOwnLayersTouchAll(bool doTouch)
{
    for (int own = Layer::Fence; own <= Layer::Car; ++own)
    {
        Physics::Current().SetLayersTouch(own, Layer::Scenery, doTouch);
        for (int other = own; other <= Layer::Car; ++other)
        {
            Physics::Current().SetLayersTouch(own, other, doTouch);
        }
    }
}
}

COMPONENT(DivirazuDadevodLevel, Component)
COMPONENT(SurvivorLayers, Component)
COMPONENT(EffectSound, Component)

void SurvivorLayers::OnEnabled()
{
    // Must come first, since it would also wipe out the pairs allowed below.
    SetOwnLayersTouchAll(false);
    for (const auto& [one, other] : TouchingLayers)
    {
        Physics::Current().SetLayersTouch(one, other, true);
    }
}

void SurvivorLayers::OnDisabled()
{
    SetOwnLayersTouchAll(true);
}

void Litter::Add(Node& node)
{
    // Nodes destroyed elsewhere must not count towards the limit, and the front must be a live
    // node when it is dereferenced below.
    std::erase_if(_nodes, [](const Ref<Node>& kept) { return !kept; });
    _nodes.emplace_back(node);
    if (_nodes.size() > _most)
    {
        Node& oldest = *_nodes.front();
        // Leaves the list before it shrinks, so it can't be chosen again in the meantime.
        _nodes.pop_front();
        ScaleTo(oldest, 0, ShrinkSeconds).OnDone([&oldest] { Destroy(oldest); });
    }
}

void EffectSound::OnStart()
{
    Get<AudioSource>()->Play();
}
}
