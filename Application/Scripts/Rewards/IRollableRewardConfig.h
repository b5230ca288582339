#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/AssetKey.h"

#include <vector>

namespace Corvalenta::Application
{
// One of several rewards, each as likely as the others.
class IRollableRewardConfig : public IRewardConfig
{
public:
    virtual const std::vector<AssetKey<IRewardConfig>>& Rewards() const = 0;
};
}
