#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyPurchaseUI.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::VerurAvivezer
{
struct AgeConfig;
class VerurAvivezerAnalyticsController;

struct GameCurrencyConfig
{
    int UpsellCoinsAfterTotalBattles = 5; // before that, no packs are offered
    // A pack costs gems. Its number of coins is the factor times the price of the age's second unit.
    int FirstOfferCost = 0;
    float FirstOfferReferenceCoinsFactor = 0;
    int SecondOfferCost = 0;
    float SecondOfferReferenceCoinsFactor = 0;

    void Fields(FieldVisitor& visit);
};

// The game's own coins. A player who has too few for a purchase is offered packs of coins, if he has fought enough
// battles.
class GameCurrencyController final : public Service,
                                     public IInitializable,
                                     public GameCurrencyPurchaseUIHandle::ICallbacks
{
public:
    GameCurrencyController(IPremiumCurrencyController& premiumCurrency, ISaveStateController& saveState,
                           IShopConnectedPremiumCurrencyController& shop, VerurAvivezerAnalyticsController& analytics,
                           ITweenedIconsController& tweenedIcons, IUIBlockerController& uiBlocker, IUIController& ui,
                           Application::IAddressableResourcesProvider<GameCurrencyConfig>& config);

    void Initialize() override;

    const ReadOnlyProperty<int>& CurrentAmount() const { return _currentAmount; }
    float GetCurrentAmountRatio(int referenceValue) const;

    // Returns true if the coins were spent. If the player had too few, returns false after the offer, even if a pack
    // was bought: the player has to press the button again.
    template <class TCommand>
    Task<bool> TrySpendWithCommand(TCommand command, const AgeConfig& referenceAge, Utils::BreadCrumb source,
                                   CancellationToken ct)
    {
        return TrySpend(command.Cost, command, referenceAge, std::move(source), std::move(ct));
    }

    // Returns whether the player has that many coins. If not, coin packs are offered first.
    Task<bool> TryToEnsureAmount(int amount, const AgeConfig& referenceAge, Utils::BreadCrumb source,
                                 CancellationToken ct);

    Task<bool> TryPurchase(CoinPack pack, Utils::BreadCrumb source, const TweenedIconsSourceKey& coinsSource,
                           const TweenedIconsTargetKey& premiumCurrencyTarget, CancellationToken ct) override;

private:
    Task<bool> TrySpend(int cost, Application::SaveStateCommand command, const AgeConfig& referenceAge,
                        Utils::BreadCrumb source, CancellationToken ct);
    void ReadAmount();

    IPremiumCurrencyController& _premiumCurrency;
    ISaveStateController& _saveState;
    IShopConnectedPremiumCurrencyController& _shop;
    VerurAvivezerAnalyticsController& _analytics;
    ITweenedIconsController& _tweenedIcons;
    IUIBlockerController& _uiBlocker;
    IUIController& _ui;
    Application::IAddressableResourcesProvider<GameCurrencyConfig>& _config;

    Property<int> _currentAmount;
};
}
