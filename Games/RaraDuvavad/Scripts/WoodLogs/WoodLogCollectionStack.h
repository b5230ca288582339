#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::RaraDuvavad
{
class WoodLogBehaviour;
class WoodLogSellTarget;

// The logs on the player's back. Logs on the ground join the stack when they touch the trigger on its node.
class WoodLogCollectionStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const Stream<int>& capacity);
    // False if the stack is full.
    bool Add(WoodLogBehaviour& log);
    // Adds the log without an animation, even if the stack is full.
    void AddImmediately(WoodLogBehaviour& log);
    void Clear();
    // Throws the topmost log to `target`. False if the stack is empty.
    bool TryPop(WoodLogSellTarget& target);
    Stream<bool> IsFull() const;

private:
    // Returns the log's position in the stack. Logs alternate between two rows.
    Vector3 Push(WoodLogBehaviour& log);

    Ref<Node> _stackRoot;
    float _heightPerItem = 0.15f;
    float _secondRowOffset = -0.3f; // farther from the player's back
    ReactiveList<Ref<WoodLogBehaviour>> _stack;
    Property<int> _capacity{0};
};
}
