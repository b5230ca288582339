#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"

#include <functional>

namespace Corvalenta
{
class FieldVisitor;
class Node;
}

namespace Corvalenta::RovivOvoduze
{
class ItemSink;

// Shows what somebody carries, as a stack in front of his chest.
class CarriedStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The things become children of `holder`, a slot of the avatar. Null, as while the avatar is being replaced, puts
    // them below the stack's own node.
    void SetHolder(Node* holder);
    // Makes the stack lean back, as when its carrier runs. A stack of boxes never leans.
    void SetLeaning(bool isLeaning);

    // All items belong to the stack at once, then jump onto it one after the other. `onJump` is called as each item
    // jumps.
    Task<> Push(PileItems items, CarryableItemType type, std::function<void()> onJump, CancellationToken ct);
    // Throws the topmost thing into the sink, whose `Expect` must have been called for it.
    Task<> ThrowTo(ItemSink& sink, CancellationToken ct);

private:
    Node& Holder() const;
    bool Leans() const;
    Vector3 SlotPosition(int index) const;
    Vector3 SlotAngles(int index) const;
    void Jump(Node& item, int index);
    void Settle(Node& item, int index);
    void Arrange();

    Ref<Node> _holder;
    // How much higher each thing lies than the one below it.
    float _burgerOffset = 0.25f;
    float _trashOffset = 0.25f;
    float _burgerBoxOffset = 0.25f;

    PileItems _items;  // bottom first
    PileItems _flying; // those of `_items` that have not landed yet
    CarryableItemType _type = CarryableItemType::Nothing;
    bool _isLeaning = false;
};
}
