#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/AssetKey.h"

#include <vector>

namespace Corvalenta::Application
{
// A reward that is drawn from a list by chance. All entries are equally likely, but for things that the player owns or
// is about to get: those are left out.
class IRollableRewardConfig : public IRewardConfig
{
public:
    virtual const std::vector<AssetKey<IRewardConfig>>& Rewards() const = 0;
};
}
