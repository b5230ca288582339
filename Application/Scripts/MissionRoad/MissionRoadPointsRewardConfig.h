#pragma once

#include "Application/Scripts/Rewards/AmountRewardConfig.h"

namespace Corvalenta::Application
{
// A reward that gives stars for the mission road.
class IMissionRoadPointsRewardConfig : public IAmountRewardConfig
{
};

class MissionRoadPointsRewardConfig : public AmountRewardConfig<IMissionRoadPointsRewardConfig>
{
};
}
