#pragma once

#include "Application/Scripts/Rewards/AmountRewardConfig.h"

namespace Corvalenta::Application
{
// Stars for the road.
class IMissionRoadPointsRewardConfig : public IAmountRewardConfig
{
};

class MissionRoadPointsRewardConfig : public AmountRewardConfig<IMissionRoadPointsRewardConfig>
{
};
}
