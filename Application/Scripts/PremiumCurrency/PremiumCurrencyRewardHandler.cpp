/*
 * Grants a gem reward: loading notes whether the one-time doubling is still unused, claiming pays
 * the gems into the wallet, and showing flies them from the centre. Claiming and showing both use
 * `MultipliedAmount`, so the player sees what was paid. The doubling flag is read once and kept,
 * because the claim itself changes the save state.
 */
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardHandler.h"

#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardsUI.h"
#include "Application/Scripts/Rewards/IRewardsAnalyticsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Shop/ShopCommands.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
namespace
{
const TweenedIconsSourceKey SourceKey{"PremiumCurrencyRewardHandler"};
}

// The base takes its target key from the parameter `wallet`, because `_wallet` is not yet set when
// the base is constructed.
PremiumCurrencyRewardHandler::PremiumCurrencyRewardHandler(const IPremiumCurrencyRewardConfig& config,
                                                           IPremiumCurrencyController& wallet,
                                                           IRewardsAnalyticsController& analytics,
                                                           IUIBlockerController& uiBlocker, IUIController& ui,
                                                           ISaveStateController& saveState,
                                                           ITweenedIconsController& tweenedIcons)
    : AmountRewardHandler(ui, tweenedIcons, wallet.GenericTweenedIconsTargetKey()),
      _config(config),
      _wallet(wallet),
      _analytics(analytics),
      _uiBlocker(uiBlocker),
      _saveState(saveState)
{
}

int PremiumCurrencyRewardHandler::MultipliedAmount() const
{
    const int amount = _config.Amount();
    // A reward of 500 gives 1000 when doubled. The saturated sum stops at the limit of int where a
    // plain one would overflow.
    return ShouldBeDoubled() ? Utils::AddSaturated(amount, amount) : amount;
}

Task<> PremiumCurrencyRewardHandler::LoadReward(CancellationToken ct)
{
    _isDoublingUnused = !_saveState.GetCurrentState().IAPSaveState->HasPurchasedDoublePremiumCurrency;
    return {};
}

void PremiumCurrencyRewardHandler::ClaimReward(const std::string& source)
{
    const int amount = MultipliedAmount();
    // Precedes the payment, because that updates the reactive properties at once.
    HoldCountersBack();
    _wallet.AddPremiumCurrency(amount, source, /*updateReactiveProperties=*/true);
    _analytics.SendPremiumCurrencyClaimed(amount);
    if (ShouldBeDoubled())
    {
        // Uses up the doubling for later rewards. `_isDoublingUnused` stays true in this handler,
        // so `ShowReward` still shows the doubled amount and the bonus.
        _saveState.ModifyState(MarkHasPurchasedDoublePremiumCurrency{});
    }
}

Task<> PremiumCurrencyRewardHandler::ShowReward(CancellationToken ct)
{
    // Held until the icons have flown, since the block lives as long as this coroutine.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await ShowAndFlyFromCenter(
        std::make_shared<PremiumCurrencyRewardsUIHandle>(_config, MultipliedAmount(), ShouldBeDoubled()), SourceKey,
        ct);
}
}
