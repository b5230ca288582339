#pragma once

#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Legacy::Home
{
class ParticleController;
}

namespace Corvalenta::Legacy
{
// A stack of resources that lie in slots, in layers above each other. Derived classes react when the player comes near.
class ResourceStack : public Component, public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;

    int ResourceCount() const { return _resourceCount; }
    // The visible resources, the oldest first.
    const std::vector<Ref<Node>>& Resources() const { return _resources; }
    bool Full() const { return std::ssize(_resources) >= _maxResourceCount; }
    // Shows `ResourceCount` resources, unless some are visible already.
    void AddResources();

protected:
    // Shows one more resource, which grows from nothing in its slot. Does not change the count.
    virtual void ShowResource() = 0;

    // The current place of a resource of this stack.
    Vector3 PlaceOf(const Node& resource) const;
    // Adds a copy of the template at the next free place.
    Node& PushResource(const Template<Node>& resource);
    // Removes the newest resource from the list and the count, and returns its node.
    Node& PopResource();
    // Closes the gap that a resource from the middle of the list has left.
    void ReassingArrayPositions();
    void RandomizePositionAndRotation(Node& newR) const;
    bool IsPlayerNear() const { return IsPlayerWithin(_depositDistance); }
    // With a slightly larger distance than `IsPlayerNear`, so that the result does not change back and forth at the
    // border.
    bool IsPlayerStillNear() const { return IsPlayerWithin(_depositDistance + 1); }

    Template<Node> _resourceTemplate;
    Ref<Home::ParticleController> _particleController;
    int _resourceCount = 0;
    int _maxResourceCount = 200;
    std::vector<Ref<Node>> _resources;

private:
    void CreateSlots();
    // Resources fill one slot after the other, then the next layer.
    Node& SlotAt(std::size_t index) const { return *_resourceSlots[index % _resourceSlots.size()]; }
    Vector3 PlaceAt(std::size_t index) const;
    bool IsPlayerWithin(float distance) const;

    std::vector<Ref<Node>> _resourceSlots;
    Ref<Node> _arrayParent; // parent of the slots; if missing, this node
    Vector2Int _slotGrid{3, 3};
    float _spacing = 0.5f;      // between slots, and between layers
    float _randomPos = 0.02f;   // how far a resource may lie off its place, along each axis
    float _depositDistance = 3; // how close the player has to come
};
}
