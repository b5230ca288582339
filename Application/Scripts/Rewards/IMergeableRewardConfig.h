#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
// A kind of which several rewards can be given as one.
class IMergeableRewardConfig
{
public:
    // This reward and those of its kind among `others`, as one that refers to them. The rest go to `ignored`, in order.
    virtual std::unique_ptr<IRewardConfig> TryMergeWith(const std::vector<const IRewardConfig*>& others,
                                                        std::vector<const IRewardConfig*>& ignored) const = 0;

protected:
    ~IMergeableRewardConfig() = default;
};
}
