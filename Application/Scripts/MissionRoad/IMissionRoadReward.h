#pragma once

#include <array>

namespace Corvalenta::Application
{
class IRewardConfig;

// The columns of the road. The first is free; the others are bought for one road.
enum class MissionRoadTier
{
    Low = 0,
    Mid = 1,
    High = 2
};

inline constexpr std::array MissionRoadTiers{MissionRoadTier::Low, MissionRoadTier::Mid, MissionRoadTier::High};

// The one of three things that belongs to the tier.
template <class T>
T& ByTier(MissionRoadTier tier, T& low, T& mid, T& high)
{
    return tier == MissionRoadTier::Low ? low : tier == MissionRoadTier::Mid ? mid : high;
}

// What a step of the road costs and gives.
class IMissionRoadReward
{
public:
    // Beyond those of the steps before it.
    virtual int RequiredPoints() const = 0;
    // Null where the configuration has none.
    virtual const IRewardConfig* Reward(MissionRoadTier tier) const = 0;

    bool UnlocksGame(MissionRoadTier tier) const;

protected:
    ~IMissionRoadReward() = default;
};
}
