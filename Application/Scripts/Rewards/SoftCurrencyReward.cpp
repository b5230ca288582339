/*
 * Adds the coins of a reward to the save, shows the screen, and then brings the visible amount up
 * to date.
 */
#include "Application/Scripts/Rewards/SoftCurrencyReward.h"

#include "Application/Scripts/Rewards/SoftCurrencyRewardUI.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(SoftCurrencyRewardConfig, _amount)
REGISTER(SoftCurrencyRewardConfig)

void SoftCurrencyRewardHandler::ClaimReward(const std::string& source)
{
    // With `true`, the counters would change before the screen is shown.
    _wallet.AddSoftCurrency(_amount, /*updateReactiveProperties=*/false);
}

Task<> SoftCurrencyRewardHandler::ShowReward(CancellationToken ct)
{
    co_await _ui.ShowUI(std::make_shared<SoftCurrencyRewardUIHandle>(_amount), ct);
    _wallet.UpdateCurrentAmountFromSaveState();
}
}
