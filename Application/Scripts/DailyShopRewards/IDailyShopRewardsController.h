#pragma once

namespace Corvalenta::Application
{
// Gives the player rewards in the shop that can be claimed once a day.
class IDailyShopRewardsController
{
public:
    virtual bool CanClaimFreeReward() const = 0;

protected:
    ~IDailyShopRewardsController() = default;
};
}
