#pragma once

namespace Corvalenta::Application
{
class IDailyShopRewardsController
{
public:
    virtual bool CanClaimFreeReward() const = 0;

protected:
    ~IDailyShopRewardsController() = default;
};
}
