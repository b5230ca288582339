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

// Shows what somebody carries, as the children of a holder before his chest.
class CarriedStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The things wait below the stack's own node while there is no holder, as between two avatars.
    void SetHolder(Node* holder);
    // A leaning stack is that of somebody who runs. Boxes never lean.
    void SetLeaning(bool isLeaning);

    // They belong to the stack at once, and jump onto it one after the other. `onJump` is called for each.
    Task<> Push(PileItems items, CarryableItemType type, std::function<void()> onJump, CancellationToken ct);
    // The topmost thing flies to the sink, which has been told to expect it.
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
    float _burgerOffset = 0.25f;
    float _trashOffset = 0.25f;
    float _burgerBoxOffset = 0.25f;

    PileItems _items;  // bottom first
    PileItems _flying; // those of them that have not landed yet
    CarryableItemType _type = CarryableItemType::Nothing;
    bool _isLeaning = false;
};
}
