#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::RiviRuzozu
{
// Counts how many people must be brought home in this level, and how many have arrived.
class ObjectiveController final : public Service
{
public:
    void SetTarget(int amount) { _targetAmount.Set(amount); }
    void SetCollected(int amount) { _collectedAmount.Set(amount); }

    const ReadOnlyProperty<int>& CollectedAmount() const { return _collectedAmount; }
    const ReadOnlyProperty<int>& TargetAmount() const { return _targetAmount; }
    bool IsCompleted() const { return IsCompletedWith(0); }
    // Whether the objective would be reached if these people arrived too.
    bool IsCompletedWith(int carried) const { return carried >= _targetAmount.Get() - _collectedAmount.Get(); }

private:
    Property<int> _collectedAmount{0};
    Property<int> _targetAmount{5};
};
}
