/*
 * Lists the fields of `ServiceSettings` for visitors and registers the type.
 */
#include "Application/Scripts/OutsideServices/ServiceSettings.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(ServiceSettings, PrivacyPolicyUrl, TermsOfServiceUrl, StorePageUrl, AttributionDeveloperKey, RewardedAdUnitId,
       InterstitialAdUnitId)
REGISTER(ServiceSettings)
}
