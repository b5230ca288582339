/*
 * Turns the claim of the reward that removes advertisements into a command on the saved state, so
 * the effect lasts beyond the handler's life.
 */
#include "Application/Scripts/InterstitialAds/RemoveAdsReward.h"

#include "Application/Scripts/InterstitialAds/InterstitialAdsCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(RemoveAdsRewardConfig, _name, _description)
REGISTER(RemoveAdsRewardConfig)

void RemoveAdsRewardHandler::ClaimReward(const std::string& source)
{
    _saveState.ModifyState(MarkNoAdsPurchaseDone{});
}
}
