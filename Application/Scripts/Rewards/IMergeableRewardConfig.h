#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
// Implemented by rewards that can be combined with others of their kind.
class IMergeableRewardConfig
{
public:
    // Combines this reward with those of its kind among `others`. The result refers to them, so they must outlive it.
    // All other rewards go to `ignored`, in their order.
    virtual std::unique_ptr<IRewardConfig> TryMergeWith(const std::vector<const IRewardConfig*>& others,
                                                        std::vector<const IRewardConfig*>& ignored) const = 0;

protected:
    ~IMergeableRewardConfig() = default;
};
}
