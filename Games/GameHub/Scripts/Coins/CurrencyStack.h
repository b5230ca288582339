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
// A pile on a grid of slots, which gives its things away one by one while the player is near. The component's node is
// also the trigger. Only a developer's key K adds to this pile.
class CurrencyStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    // `AddResource` and `AddResourceFromPosition` do nothing if the pile is full.
    void AddResource(bool isCounted);
    void AddResourceFromPosition(Vector3 start);
    // Fills an empty pile up to the saved count.
    void AddResources();

    // The position of the topmost thing after the last one was given away. Before that, the position of the pile.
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
    Ref<Node> _attractor; // follows the player, from the first touch of the pile on
    float _spacingX = 0.25f;
    float _spacingY = 0.25f; // distance between slots along z
    float _verticalSpacing = 0.25f;
    Vector2Int _slotGrid{3, 3};
    float _randomPos = 0.02f;
    Ref<Legacy::Home::ParticleController> _particleController;
    float _depositDistance = 3;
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
