#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Legacy/Scripts/Home/ParticleController.h"

#include <vector>

namespace Corvalenta::GameHub
{
// A pile on a grid of slots, which gives its things away one by one while the player is near. That is only for show:
// the player gains nothing. The component's node is also the trigger. The lobby has such a pile for tickets, which
// stays empty unless a developer presses the key K: nothing else adds tickets.
class CurrencyStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    // `AddResource` and `AddResourceFromPosition` do nothing if the pile is full. `isCounted` is false for a thing that
    // `_resourceCount` includes already.
    void AddResource(bool isCounted = true);
    void AddResourceFromPosition(Vector3 start);
    // Puts `_resourceCount` things on an empty pile.
    void AddResources();

    // The position of the thing that lay on top after one was last given away. Without such a thing, that of the pile.
    Vector3 NewResourcePosition() const;
    bool Full() const { return std::ssize(_resources) >= _maxResourceCount; }

private:
    void CreateSlots();
    // Creates a thing on top of the next slot.
    Node& PlaceResource();
    float DrawYaw() const;
    Task<> GiveResources();
    void GiveNewest();

    Template<Node> _resourcePrefab;
    Ref<Node> _attractor; // follows the player once the pile has begun to give
    float _spacingX = 0.25f;
    float _spacingY = 0.25f; // distance between slots along z
    float _verticalSpacing = 0.25f;
    Vector2Int _slotGrid{3, 3};
    float _randomPos = 0.02f; // how far a thing may lie off its place, along each axis
    Ref<Legacy::Home::ParticleController> _particleController;
    float _depositDistance = 3; // the player must be nearer than this
    int _resourceCount = 0;
    int _maxResourceCount = 200;

    std::vector<Ref<Node>> _resourceSlots;
    std::vector<Ref<Node>> _resources; // oldest first; their number decides the next slot and layer
    bool _giving = false;
    bool _isAttracting = false;
    Ref<Node> _newResourceScaler;
    Ref<Node> _playerTransform;
};
}
