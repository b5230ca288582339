/*
 * Lists the four settings of the rating flow as fields, and registers their type.
 */
#include "Application/Scripts/AppRatingFlow/AppRatingFlowConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(AppRatingFlowConfig, ThankYouReward, RequiredMissionCountForTrigger, RequiredVisitCountForTrigger,
       RequiredPlayTimeForTrigger)
REGISTER(AppRatingFlowConfig)
}
