#pragma once

#include "Application/Scripts/MissionRoad/IMissionRoadReward.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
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

    const ReadOnlyProperty<bool>& IsClaimed(MissionRoadTier tier) const
    {
        return ByTier(tier, IsLowTierClaimed(), IsMidTierClaimed(), IsHighTierClaimed());
    }

protected:
    ~IMissionRoadStep() = default;
};
}
