#pragma once

#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
class IMissionRoadReward;

// A stage of the road that players know as the star pass. Its flags only change to true.
class IMissionRoadStep
{
public:
    virtual int Index() const = 0;
    virtual const IMissionRoadReward& Config() const = 0;
    virtual const ReadOnlyProperty<bool>& IsComplete() const = 0;
    virtual const ReadOnlyProperty<int>& CollectedPoints() const = 0;
    virtual const ReadOnlyProperty<float>& Progress() const = 0;
    virtual const ReadOnlyProperty<bool>& IsLowTierClaimed() const = 0;
    virtual const ReadOnlyProperty<bool>& IsMidTierClaimed() const = 0;
    virtual const ReadOnlyProperty<bool>& IsHighTierClaimed() const = 0;

protected:
    ~IMissionRoadStep() = default;
};
}
