/*
 * Keeps the logs on the player's back as an ordered list and gives each one its place. A log that
 * touches the stack calls `Add`, which checks the capacity, records the log and sends it to its
 * position; `TryPop` takes logs off again from the top. The list is the single source of the
 * count, which also drives the scale of the tower and `IsFull`.
 */
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogCollectionStack.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesEngine.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogBehaviour.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace Corvalenta::RaraDuvavad
{
namespace
{
// Shrinks a tall tower as it grows, because it would hide everything ahead of the player. Its width shrinks less than
// its height, so that it does not look like a needle.
Vector3 TowerScale(int logs)
{
    constexpr int logsAtFullSize = 12;
    // Up to 12 logs, and also with none, the share is 1 and the tower keeps its full size. With 24
    // logs the share is 0.5, which gives a height of about 0.66 and a width of about 0.81.
    const float share = static_cast<float>(logsAtFullSize) / static_cast<float>(std::max(logs, logsAtFullSize));
    const float height = std::pow(share, 0.6f);
    return {std::sqrt(height), height, std::sqrt(height)};
}
}

COMPONENT(WoodLogCollectionStack, Component, _stackRoot, _heightPerItem, _secondRowOffset)

void WoodLogCollectionStack::Setup(const Stream<int>& capacity)
{
    // A lower capacity does not remove logs. `Add` just refuses new ones until the count is below
    // it. Before the first value arrives the capacity is 0, so the stack counts as full.
    capacity.Subscribe(this, [this](int value) { _capacity.Set(value); });
    _stack.Count().Subscribe(this, [this](int count) { _stackRoot->SetLocalScale(TowerScale(count)); });
}

bool WoodLogCollectionStack::Add(WoodLogBehaviour& log)
{
    if (_stack.Count().Get() >= _capacity.Get())
    {
        return false;
    }
    log.JumpIntoStack(*_stackRoot, Push(log));
    return true;
}

void WoodLogCollectionStack::AddImmediately(WoodLogBehaviour& log)
{
    log.MoveIntoStackImmediately(*_stackRoot, Push(log));
}

void WoodLogCollectionStack::Clear()
{
    Utils::DestroyChildren(*_stackRoot);
    _stack.Clear();
}

bool WoodLogCollectionStack::TryPop(WoodLogSellTarget& target)
{
    if (_stack.IsEmpty())
    {
        return false;
    }
    const int top = _stack.Count().Get() - 1;
    // Copied before the removal, because the list entry is gone after it. Taking the last log
    // leaves no gap, so the others keep their places.
    const Ref<WoodLogBehaviour> log = _stack[top];
    _stack.RemoveAt(top);
    log->JumpOutOfStackAndDestroy(target);
    return true;
}

Stream<bool> WoodLogCollectionStack::IsFull() const
{
    // Uses "at least" and not "equal", because `AddImmediately` can push the count past the
    // capacity.
    return CombineLatest(std::greater_equal<int>{}, _stack.Count(), _capacity);
}

Vector3 WoodLogCollectionStack::Push(WoodLogBehaviour& log)
{
    _stack.Add(log);
    // The count already includes the new log. With the default values, the first log lies at
    // height 0.15 in the front row, and the second at 0.3 with an offset of -0.3.
    const int count = _stack.Count();
    return {0, _heightPerItem * static_cast<float>(count), count % 2 == 0 ? _secondRowOffset : 0};
}
}
