/*
 * Registers the advertisement settings and names their two fields for `Engine/Fields`.
 */
#include "Application/Scripts/InterstitialAds/InterstitialAdsConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(InterstitialAdsConfig, AdRuleCycleInSeconds, Rules)
REGISTER(InterstitialAdsConfig)
}
