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
// A pile on a grid of slots, which gives its resources away one by one while the player is near. Its node is its
// trigger. Nothing in the hub fills it but a developer's key K.
class CurrencyStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    // These do nothing to a full pile.
    void AddResource(bool isCounted);
    void AddResourceFromPosition(Vector3 start);
    // Fills an empty pile with as many as were counted.
    void AddResources();

    // Of the newest resource that the last give-away has left; else of the pile.
    Vector3 NewResourcePosition() const;
    bool Full() const { return std::ssize(_resources) >= _maxResourceCount; }

private:
    void CreateSlots();
    // In the next slot, at its place.
    Node& PlaceResource();
    float DrawYaw() const;
    Task<> GiveResources();
    void GiveNewest();

    Template<Node> _resourcePrefab;
    Ref<Node> _attractor; // stays above the player once he has come
    float _spacingX = 0.25f;
    float _spacingY = 0.25f; // between slots along z
    float _verticalSpacing = 0.25f;
    Vector2Int _slotGrid{3, 3};
    float _randomPos = 0.02f;
    Ref<Legacy::Home::ParticleController> _particleController;
    float _depositDistance = 3;
    int _resourceCount = 0;
    int _maxResourceCount = 200;

    std::vector<Ref<Node>> _resourceSlots;
    std::vector<Ref<Node>> _resources; // oldest first; their number gives the next slot and row
    bool _giving = false;
    bool _isAttracting = false;
    Ref<Node> _newResourceScaler;
    Ref<Node> _playerTransform;
};
}
