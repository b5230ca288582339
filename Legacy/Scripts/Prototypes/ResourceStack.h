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
// Resources that lie in slots, layer upon layer, and that the player comes near to.
class ResourceStack : public Component, public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;

    int ResourceCount() const { return _resourceCount; }
    // Those that are shown, the oldest first.
    const std::vector<Ref<Node>>& Resources() const { return _resources; }
    bool Full() const { return std::ssize(_resources) >= _maxResourceCount; }
    // Shows as many as it counts, unless it shows some already.
    void AddResources();

protected:
    // One more in its slot, growing from nothing; the count stays.
    virtual void ShowResource() = 0;

    // Where one of its resources belongs now.
    Vector3 PlaceOf(const Node& resource) const;
    // A copy of the template, below the next slot and in its place.
    Node& PushResource(const Template<Node>& resource);
    // The newest one is no longer listed or counted.
    Node& PopResource();
    void ReassingArrayPositions();
    void RandomizePositionAndRotation(Node& newR) const;
    bool IsPlayerNear() const { return IsPlayerWithin(_depositDistance); }
    // Who has come near must go a little further to have left.
    bool IsPlayerStillNear() const { return IsPlayerWithin(_depositDistance + 1); }

    Template<Node> _resourceTemplate;
    Ref<Home::ParticleController> _particleController;
    int _resourceCount = 0;
    int _maxResourceCount = 200;
    std::vector<Ref<Node>> _resources;

private:
    void CreateSlots();
    // The resources fill the slots in turn, one layer after the other.
    Node& SlotAt(std::size_t index) const { return *_resourceSlots[index % _resourceSlots.size()]; }
    Vector3 PlaceAt(std::size_t index) const;
    bool IsPlayerWithin(float distance) const;

    std::vector<Ref<Node>> _resourceSlots;
    Ref<Node> _arrayParent; // of the slots; left out: the own node
    Vector2Int _slotGrid{3, 3};
    float _spacing = 0.5f; // between slots, and between layers
    float _randomPos = 0.02f;
    float _depositDistance = 3;
};
}
