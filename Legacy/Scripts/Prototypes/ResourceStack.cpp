/*
 * Keeps the visible resources in a list whose index alone decides slot and layer, so places are
 * computed when needed and not stored. The first push creates the slots if there are none yet.
 * Derived classes supply `ShowResource`, which `AddResources` calls once per counted resource. A
 * push leaves the count alone, while a pop lowers it.
 */
#include "Legacy/Scripts/Prototypes/ResourceStack.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Random/Random.h"
#include "Legacy/Scripts/Home/ParticleController.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Prototypes/Motions.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
FIELDS(ResourceStack, Optional(_resourceTemplate), Optional(_particleController), _resourceCount, _maxResourceCount,
       _resourceSlots, Optional(_arrayParent), _slotGrid, _spacing, _randomPos, _depositDistance)

void ResourceStack::Check() const
{
    // An empty grid would create no slots, and `PlaceAt` would then divide by zero.
    if (_slotGrid.x < 1 || _slotGrid.y < 1)
    {
        throw JsonError{"the slotGrid has no slots"};
    }
}

void ResourceStack::AddResources()
{
    _resourceCount = std::min(_resourceCount, _maxResourceCount);
    if (_resources.empty())
    {
        for (int i = 0; i < _resourceCount; ++i)
        {
            ShowResource();
        }
        LogInfo("Added resources {}", _resourceCount);
    }
}

void ResourceStack::CreateSlots()
{
    for (int y = 0; y < _slotGrid.y; ++y)
    {
        for (int x = 0; x < _slotGrid.x; ++x)
        {
            Node& slot = Node::Create(fmt::format("Slot {}, {}", x, y), _arrayParent ? &*_arrayParent : &GetNode());
            // Rows run towards negative z: with a spacing of 0.5, slot (2, 1) gets the local
            // position (1, 0, -0.5).
            slot.SetLocalPosition(Vector3(x, 0, -y) * _spacing);
            _resourceSlots.push_back(slot);
        }
    }
}

Vector3 ResourceStack::PlaceAt(std::size_t index) const
{
    // With 9 slots, index 20 gives layer 2 and slot 2, so the resource lies two spacings above
    // that slot.
    const std::size_t row = index / _resourceSlots.size();
    return SlotAt(index).Position() + Axis::Up * (_spacing * static_cast<float>(row));
}

Vector3 ResourceStack::PlaceOf(const Node& resource) const
{
    return PlaceAt(
        static_cast<std::size_t>(std::ranges::find(_resources, &resource, &Ref<Node>::Get) - _resources.begin()));
}

void ResourceStack::ReassingArrayPositions()
{
    for (std::size_t i = 0; i < _resources.size(); ++i)
    {
        _resources[i]->SetPosition(PlaceAt(i));
    }
}

Node& ResourceStack::PushResource(const Template<Node>& resource)
{
    if (_resourceSlots.empty())
    {
        CreateSlots();
    }
    Node& added = resource.Instantiate(SlotAt(_resources.size()));
    // The size of the list is the index of the new resource only until `push_back`, so the place
    // is computed first.
    added.SetPosition(PlaceAt(_resources.size()));
    _resources.push_back(added);
    return added;
}

Node& ResourceStack::PopResource()
{
    // The list must not be empty. The node is not destroyed here, so the caller decides what
    // becomes of it.
    Node& newest = *_resources.back();
    _resources.pop_back();
    --_resourceCount;
    return newest;
}

void ResourceStack::RandomizePositionAndRotation(Node& newR) const
{
    newR.SetLocalRotation(FromEuler(0, static_cast<float>(GetRandom().Int(-5, 5)), 0));
    newR.SetLocalPosition(Motions::RandomizedVector3(newR.LocalPosition(), Vector3(_randomPos)));
}

bool ResourceStack::IsPlayerWithin(float distance) const
{
    // Without a player, nobody counts as near.
    const PlayerController* player = PlayerController::Instance();
    return player && glm::distance(player->GetNode().Position(), GetNode().Position()) < distance;
}
}
