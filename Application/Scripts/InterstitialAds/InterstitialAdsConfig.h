#pragma once

#include "Application/Scripts/InterstitialAds/Rules/InterstitialRule.h"

namespace Corvalenta::Application
{
struct InterstitialAdsConfig
{
    // Seconds between two checks whether an advertisement may interrupt the game.
    int AdRuleCycleInSeconds = 10;
    InterstitialRules Rules;

    void Fields(FieldVisitor& visit);
};
}
