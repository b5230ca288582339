#pragma once

#include <array>

namespace Corvalenta::Application
{
class IRewardConfig;

// The columns of the road. The lowest tier is free. The player can buy the others, each time for one road only.
enum class MissionRoadTier
{
    Low = 0,
    Mid = 1,
    High = 2
};

inline constexpr std::array MissionRoadTiers{MissionRoadTier::Low, MissionRoadTier::Mid, MissionRoadTier::High};

// Returns the argument that belongs to `tier`.
template <class T>
T& ByTier(MissionRoadTier tier, T& low, T& mid, T& high)
{
    return tier == MissionRoadTier::Low ? low : tier == MissionRoadTier::Mid ? mid : high;
}

// What a step of the road costs and gives.
class IMissionRoadReward
{
public:
    // The points that this step costs. Those of earlier steps are not included.
    virtual int RequiredPoints() const = 0;
    // Null if the configuration has no reward for this tier.
    virtual const IRewardConfig* Reward(MissionRoadTier tier) const = 0;

    bool UnlocksGame(MissionRoadTier tier) const;

protected:
    ~IMissionRoadReward() = default;
};
}
