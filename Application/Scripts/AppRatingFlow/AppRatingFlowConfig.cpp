#include "Application/Scripts/AppRatingFlow/AppRatingFlowConfig.h"

#include "Engine/Fields.h"

namespace Corvalenta::Application
{
FIELDS(AppRatingFlowConfig, ThankYouReward, RequiredMissionCountForTrigger, RequiredVisitCountForTrigger,
       RequiredPlayTimeForTrigger)
REGISTER(AppRatingFlowConfig)
}
