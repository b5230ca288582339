#pragma once

#include "Application/Scripts/InterstitialAds/Rules/InterstitialRule.h"

namespace Corvalenta::Application
{
struct InterstitialAdsConfig
{
    // How often it is asked whether an advertisement may come.
    int AdRuleCycleInSeconds = 10;
    InterstitialRules Rules;

    void Fields(FieldVisitor& visit);
};
}
