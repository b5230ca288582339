/*
 * Holds the player's coins as a property that mirrors the save state, and spends or sells them.
 * The amount changes through commands to the save state, and ReadAmount then copies it. When coins
 * are short, TrySpend falls back to TryToEnsureAmount, which may open the purchase screen; that
 * screen receives this controller, whose TryPurchase exchanges gems for coins. Each of these
 * coroutines holds an input block until it ends.
 */
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyController.h"

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Math/Numbers.h"
#include "Games/VerurAvivezer/Scripts/Analytics/VerurAvivezerAnalyticsController.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyTweenedIcon.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"
#include "Utils/Scope.h"

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

FIELDS(GameCurrencyConfig, UpsellCoinsAfterTotalBattles, FirstOfferCost, FirstOfferReferenceCoinsFactor,
       SecondOfferCost, SecondOfferReferenceCoinsFactor)
REGISTER(GameCurrencyConfig)

GameCurrencyController::GameCurrencyController(IPremiumCurrencyController& premiumCurrency,
                                               ISaveStateController& saveState,
                                               IShopConnectedPremiumCurrencyController& shop,
                                               VerurAvivezerAnalyticsController& analytics,
                                               ITweenedIconsController& tweenedIcons, IUIBlockerController& uiBlocker,
                                               IUIController& ui,
                                               IAddressableResourcesProvider<GameCurrencyConfig>& config)
    : _premiumCurrency(premiumCurrency),
      _saveState(saveState),
      _shop(shop),
      _analytics(analytics),
      _tweenedIcons(tweenedIcons),
      _uiBlocker(uiBlocker),
      _ui(ui),
      _config(config)
{
}

void GameCurrencyController::Initialize()
{
    // Gives the property its first value without waiting for a change of the save state.
    ReadAmount();
    _saveState.SubscribeToChanges<VerurAvivezerSaveState>(this, &GameCurrencyController::ReadAmount);
}

void GameCurrencyController::ReadAmount()
{
    _currentAmount.Set(GetVerurAvivezerSaveState(_saveState).GameCurrency);
}

float GameCurrencyController::GetCurrentAmountRatio(int referenceValue) const
{
    return RatioOf(_currentAmount, referenceValue);
}

// Applies the command if the coins suffice. The cost is only compared here, so the command itself
// must take the coins. Otherwise this may offer coins and returns false even if the player bought
// enough: the caller has to try again to spend them.
Task<bool> GameCurrencyController::TrySpend(int cost, SaveStateCommand command, const AgeConfig& referenceAge,
                                            Utils::BreadCrumb source, CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    if (_currentAmount.Get() >= cost)
    {
        co_return _saveState.ModifyState(command);
    }
    co_await TryToEnsureAmount(cost, referenceAge, source, ct);
    co_return false;
}

Task<bool> GameCurrencyController::TryToEnsureAmount(int amount, const AgeConfig& referenceAge,
                                                     Utils::BreadCrumb source, CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    const GameCurrencyConfig* const config = co_await _config.Get(ct);
    const int battles = GetVerurAvivezerSaveState(_saveState).TotalBattlesCompletedCount;
    // Offers appear only with a config, too few coins and enough battles behind the player;
    // otherwise the result is just the comparison at the end.
    if (config && _currentAmount.Get() < amount && battles >= config->UpsellCoinsAfterTotalBattles)
    {
        // The packs scale with the age: at a price of 300, a factor of 0.5 gives 150 coins.
        const auto price = static_cast<float>(referenceAge.SecondUnitPurchaseCost);
        const CoinPack small{config->FirstOfferCost, RoundToInt(config->FirstOfferReferenceCoinsFactor * price)};
        const CoinPack large{config->SecondOfferCost, RoundToInt(config->SecondOfferReferenceCoinsFactor * price)};
        co_await _ui.ShowUI(MakeHandle<GameCurrencyPurchaseUIHandle>({small, large, source, _tweenedIcons, *this}), ct);
    }
    // Read again, since a purchase on the screen may have raised the amount.
    co_return _currentAmount.Get() >= amount;
}

Task<bool> GameCurrencyController::TryPurchase(CoinPack pack, Utils::BreadCrumb source,
                                               const TweenedIconsSourceKey& coinsSource,
                                               const TweenedIconsTargetKey& premiumCurrencyTarget, CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    // Keeps the counter at its old value until the coins have flown there.
    const Utils::Scope coming = _tweenedIcons.AnnounceAnimationFor(GameCurrencyTweenedIcon::TARGET_KEY);
    // The command that adds the coins goes along with the payment, so they are saved before any
    // icon flies. The announcement therefore has to come first, or the counter would jump at once.
    if (!co_await _shop.TrySpend(pack.Cost, source, {AddGameCurrencySaveStateCommand{pack.Amount}}, ct))
    {
        co_return false;
    }
    _analytics.SendPurchaseGameCurrency(AgeProgressOf(GetVerurAvivezerSaveState(_saveState)), source);
    // The animations only show what has already been paid: first the gems leave, then the coins
    // arrive. A cancellation here does not undo the purchase.
    co_await _tweenedIcons.PlayAnimation(_premiumCurrency.GenericTweenedIconsSourceKey(), premiumCurrencyTarget,
                                         pack.Cost, ct);
    co_await _tweenedIcons.PlayAnimation(coinsSource, GameCurrencyTweenedIcon::TARGET_KEY, pack.Amount, ct);
    co_return true;
}
}
