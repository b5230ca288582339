#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::RaraDuvavad
{
class WoodLogBehaviour;
class WoodLogSellTarget;

// The logs on the player's back. Those on the ground join it when they touch the trigger of its node.
class WoodLogCollectionStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const Stream<int>& capacity);
    // False if it is full.
    bool Add(WoodLogBehaviour& log);
    // Whatever the capacity.
    void AddImmediately(WoodLogBehaviour& log);
    void Clear();
    // Sends the topmost log there; false if there is none.
    bool TryPop(WoodLogSellTarget& target);
    Stream<bool> IsFull() const;

private:
    // Gives the log's place: they alternate between two rows.
    Vector3 Push(WoodLogBehaviour& log);

    Ref<Node> _stackRoot;
    float _heightPerItem = 0.15f;
    float _secondRowOffset = -0.3f;
    ReactiveList<Ref<WoodLogBehaviour>> _stack;
    Property<int> _capacity{0};
};
}
