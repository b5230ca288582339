/*
 * Declares the config that lists the rewards to draw from.
 */
#pragma once

#include "Application/Scripts/Rewards/IRollableRewardConfig.h"

namespace Corvalenta::Application
{
class RollableRewardConfig : public IRollableRewardConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::vector<AssetKey<IRewardConfig>>& Rewards() const override { return _rewards; }

private:
    /* Keys, not loaded assets; the draw loads them. */
    std::vector<AssetKey<IRewardConfig>> _rewards;
};
}
