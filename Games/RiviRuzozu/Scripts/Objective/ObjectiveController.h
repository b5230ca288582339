#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::RiviRuzozu
{
// How many people must be brought home, and how many are there.
class ObjectiveController final : public Service
{
public:
    void SetTarget(int amount) { _targetAmount.Set(amount); }
    void SetCollected(int amount) { _collectedAmount.Set(amount); }

    const ReadOnlyProperty<int>& CollectedAmount() const { return _collectedAmount; }
    const ReadOnlyProperty<int>& TargetAmount() const { return _targetAmount; }
    bool IsCompleted() const { return IsCompletedWith(0); }
    // Whether so many more would be all that are needed.
    bool IsCompletedWith(int carried) const { return carried >= _targetAmount.Get() - _collectedAmount.Get(); }

private:
    Property<int> _collectedAmount{0};
    Property<int> _targetAmount{5};
};
}
