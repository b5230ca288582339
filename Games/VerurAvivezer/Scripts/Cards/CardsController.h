#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/Cards/UI/CardPopups.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

namespace Corvalenta::VerurAvivezer
{
class VerurAvivezerAnalyticsController;

// The player's cards, with their bonuses. Cards are summoned for gems, and upgraded with spare copies of themselves.
class CardsController final : public Service, public IInitializable, public CardInfoUIHandle::ICallbacks
{
public:
    CardsController(IHighlightController& highlights, IPremiumCurrencyController& premiumCurrency,
                    ISaveStateController& saveState, IShopConnectedPremiumCurrencyController& shop,
                    VerurAvivezerAnalyticsController& analytics, ITweenedIconsController& tweenedIcons,
                    IUIBlockerController& uiBlocker, IUIController& ui, Random& random);

    void Initialize() override;

    // In the order in which the player first got them.
    const ReactiveList<CardInventoryData>& OwnedCards() const { return _ownedCards; }
    // True from the start of a summon until its result screen has closed.
    const ReadOnlyProperty<bool>& IsCurrentlySummoning() const { return _isCurrentlySummoning; }
    const ReadOnlyProperty<bool>& IsShowingCardDetails() const { return _isShowingCardDetails; }
    bool HasUpgradableCard(const VerurAvivezerConfig& config) const;

    // The spent gems fly to `target`.
    Task<> SummonSingleCard(const VerurAvivezerConfig& config, const TweenedIconsTargetKey& target,
                            CancellationToken ct);
    // With `isForcingFirstCardSummon`, which the tutorial sets, the cards are free, although gems fly.
    Task<> SummonMultipleCards(const VerurAvivezerConfig& config, const TweenedIconsTargetKey& target,
                               bool isForcingFirstCardSummon, CancellationToken ct);
    Task<> ShowCardDetails(int cardIndex, const VerurAvivezerConfig& config, bool forceUpgrade, CancellationToken ct);
    Task<> ShowSummonDetails(const VerurAvivezerConfig& config, CancellationToken ct);
    void OnUpgradeButton(int cardIndex, const CardConfig& card, bool isForced) override;

    // The bonuses of several cards for health and food are added. Those for damage and coins are multiplied with each
    // other.
    float CalculateBaseHealthMultiplier(const VerurAvivezerConfig& config) const;
    float CalculateFoodProductionMultiplier(const VerurAvivezerConfig& config) const;
    float CalculateUnitDamageMultiplier(const VerurAvivezerConfig& config) const;
    float CalculateUnitHealthMultiplier(const VerurAvivezerConfig& config) const;
    float CalculateCoinMultiplier(const VerurAvivezerConfig& config) const;

private:
    struct Order
    {
        int Count = 1;
        int Cost = 0;
        const char* Source = "";
        bool IsFree = false;
    };

    Task<> Summon(const VerurAvivezerConfig& config, Order order, const TweenedIconsTargetKey& target,
                  CancellationToken ct);
    void UpdateCardFromSaveState(int cardIndex);
    const VerurAvivezerSaveState& Record() const { return GetVerurAvivezerSaveState(_saveState); }

    IHighlightController& _highlights;
    IPremiumCurrencyController& _premiumCurrency;
    ISaveStateController& _saveState;
    IShopConnectedPremiumCurrencyController& _shop;
    VerurAvivezerAnalyticsController& _analytics;
    ITweenedIconsController& _tweenedIcons;
    IUIBlockerController& _uiBlocker;
    IUIController& _ui;
    Random& _random;

    ReactiveList<CardInventoryData> _ownedCards;
    Property<bool> _isCurrentlySummoning;
    Property<bool> _isShowingCardDetails;
};
}
