/*
 * Turns summons and upgrades into save state commands and mirrors the outcome in `_ownedCards`,
 * which the bonuses are calculated from. Initialize copies the saved cards and then listens for
 * both commands, so it has to run before the list is used. Summon draws the whole order before it
 * changes the save, then commits it, reports it, and shows the flying icons and the results. An
 * upgrade goes from the popup through OnUpgradeButton to the save, and comes back through
 * UpdateCardFromSaveState as a replaced entry.
 */
#include "Games/VerurAvivezer/Scripts/Cards/CardsController.h"

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Games/VerurAvivezer/Scripts/Analytics/VerurAvivezerAnalyticsController.h"
#include "Games/VerurAvivezer/Scripts/Cards/CardDraw.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
constexpr int CardsPerMultiSummon = 10;

// Combines the effects of type `TEffect` of all owned cards, at the cards' levels.
template <class TEffect, class Combine>
float CalculateMultiplier(const ReactiveList<CardInventoryData>& cards, const VerurAvivezerConfig& config,
                          Combine combine)
{
    // 1 is neutral for both ways of combining, so a player without matching cards gets an
    // unchanged value.
    float result = 1;
    for (const CardInventoryData& owned : cards)
    {
        // A saved card that the config does not contain gives null here, and the loop condition
        // then skips it.
        const CardConfig* const card = config.TryGetCard(owned.CardIndex);
        for (std::size_t i = 0; card && i < card->Effects.size(); ++i)
        {
            if (const auto* const effect = dynamic_cast<const TEffect*>(card->Effects[i].get()))
            {
                // Only a damaged save has a level above the maximum.
                result = combine(result, effect->GetMultiplier(std::min(owned.LevelIndex, card->MaxLevelIndex)));
            }
        }
    }
    return result;
}

// Adds only the part above 1, so multipliers of 1.5 and 1.2 give 1 + 0.5 + 0.2 = 1.7. A multiplier
// below 1 counts as no bonus instead of lowering the result.
float Sum(float result, float multiplier)
{
    return result + std::max(multiplier - 1, 0.0f);
}

// Compounds the bonuses: 1.5 and 1.2 give 1.8, where `Sum` gives 1.7. Here a multiplier below 1
// does lower the result.
float Product(float result, float multiplier)
{
    return result * multiplier;
}
}

CardsController::CardsController(IHighlightController& highlights, IPremiumCurrencyController& premiumCurrency,
                                 ISaveStateController& saveState, IShopConnectedPremiumCurrencyController& shop,
                                 VerurAvivezerAnalyticsController& analytics, ITweenedIconsController& tweenedIcons,
                                 IUIBlockerController& uiBlocker, IUIController& ui, Random& random)
    : _highlights(highlights),
      _premiumCurrency(premiumCurrency),
      _saveState(saveState),
      _shop(shop),
      _analytics(analytics),
      _tweenedIcons(tweenedIcons),
      _uiBlocker(uiBlocker),
      _ui(ui),
      _random(random)
{
}

void CardsController::Initialize()
{
    for (const CardInventoryData& card : Record().Cards())
    {
        UpdateCardFromSaveState(card.CardIndex);
    }
    _saveState.SubscribeToChanges<SummonCardSaveStateCommand>(this, [this](const SummonCardSaveStateCommand& command)
                                                              { UpdateCardFromSaveState(command.CardIndex); });
    _saveState.SubscribeToChanges<UpgradeCardSaveStateCommand>(this, [this](const UpgradeCardSaveStateCommand& command)
                                                               { UpdateCardFromSaveState(command.CardIndex); });
}

// Brings one entry of the list in line with the record. An entry that already matches is left
// alone, so a repeated call does not notify the followers again.
void CardsController::UpdateCardFromSaveState(int cardIndex)
{
    const std::optional<CardInventoryData> saved = Record().FindCard(cardIndex);
    if (!saved)
    {
        return;
    }
    const auto owned = std::ranges::find(_ownedCards, cardIndex, &CardInventoryData::CardIndex);
    if (owned == _ownedCards.end())
    {
        _ownedCards.Add(*saved);
    }
    else if (*owned != *saved)
    {
        _ownedCards.Set(static_cast<int>(owned - _ownedCards.begin()), *saved);
    }
}

bool CardsController::HasUpgradableCard(const VerurAvivezerConfig& config) const
{
    return std::ranges::any_of(_ownedCards,
                               [&](const CardInventoryData& owned)
                               {
                                   const CardConfig* const card = config.TryGetCard(owned.CardIndex);
                                   return card && card->CanUpgrade(owned.LevelIndex, owned.Amount);
                               });
}

// `config` and `target` are held by reference across the waits in Summon, so both must stay valid
// until the returned task has finished.
Task<> CardsController::SummonSingleCard(const VerurAvivezerConfig& config, const TweenedIconsTargetKey& target,
                                         CancellationToken ct)
{
    return Summon(config, {1, config.Summoning.SingleSummonCost, "td-summon-single"}, target, std::move(ct));
}

Task<> CardsController::SummonMultipleCards(const VerurAvivezerConfig& config, const TweenedIconsTargetKey& target,
                                            bool isForcingFirstCardSummon, CancellationToken ct)
{
    return Summon(
        config, {CardsPerMultiSummon, config.Summoning.MultiSummonCost, "td-summon-multiple", isForcingFirstCardSummon},
        target, std::move(ct));
}

Task<> CardsController::Summon(const VerurAvivezerConfig& config, Order order, const TweenedIconsTargetKey& target,
                               CancellationToken ct)
{
    if (!config.CanSummon())
    {
        LogError("CardsController: There are no cards or no summoning levels.");
        co_return;
    }
    // These two locals last until the coroutine ends, so the early return after a refused payment
    // also lifts the block and resets the flag.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    const Utils::Scope summoning = Utils::ScopedValue(_isCurrentlySummoning, true);
    std::vector<SummonResult> results;
    std::vector<SaveStateCommand> commands;
    // Nothing is saved during this loop, so the record stays the same for every draw, and `streak`
    // tells SummonCard how many cards came before.
    for (int streak = 0; streak < order.Count; ++streak)
    {
        const SummonCardSaveStateCommand command = SummonCard(config, Record(), streak, _random);
        const CardConfig* const card = config.TryGetCard(command.CardIndex);
        // A card is new only if it is neither saved nor drawn earlier in this order: if an unowned
        // card comes up at streaks 2 and 5, only the first is marked. The check must precede the
        // push below, or each card would find itself.
        const bool isNew =
            !Record().FindCard(command.CardIndex) && !std::ranges::count(results, card, &SummonResult::Card);
        results.push_back({isNew, card, command.CardIndex});
        commands.emplace_back(command);
    }

    // A free order skips the shop and applies its commands one by one. A paid order hands all of
    // them to the shop together with the cost.
    if (order.IsFree)
    {
        for (const SaveStateCommand& command : commands)
        {
            _saveState.ModifyState(command);
        }
    }
    else if (!co_await _shop.TrySpend(order.Cost, order.Source, commands, ct))
    {
        co_return;
    }
    // Reported before the animation, so that a cancellation during it does not lose the reports.
    for (const SummonResult& result : results)
    {
        _analytics.SendSummonCard(AgeProgressOf(Record()), order.IsFree, order.Count > 1, result.IsNew,
                                  result.CardIndex, *result.Card);
    }
    co_await _tweenedIcons.PlayAnimation(_premiumCurrency.GenericTweenedIconsSourceKey(), target, order.Cost, ct);
    co_await _ui.ShowUI(MakeHandle<CardSummonResultUIHandle>({results}), ct);
}

Task<> CardsController::ShowCardDetails(int cardIndex, const VerurAvivezerConfig& config, bool forceUpgrade,
                                        CancellationToken ct)
{
    const std::optional<CardInventoryData> saved = Record().FindCard(cardIndex);
    const CardConfig* const card = config.TryGetCard(cardIndex);
    if (!saved || !card)
    {
        co_return;
    }
    const Utils::Scope showing = Utils::ScopedValue(_isShowingCardDetails, true);
    // The popup follows these two while it is open. They live in this coroutine, which waits for
    // the popup.
    Property<int> levelIndex{saved->LevelIndex};
    Property<int> amount{saved->Amount};
    // An upgrade made in the popup arrives here by way of the save and `_ownedCards`. The list
    // reports replaced entries of all cards, hence the check of the index.
    const Subscription changes = _ownedCards.Replaced.Subscribe(
        [&](int, const CardInventoryData&, const CardInventoryData& now)
        {
            if (now.CardIndex == cardIndex)
            {
                levelIndex.Set(now.LevelIndex);
                amount.Set(now.Amount);
            }
        });
    // A forced popup waits for a click on the upgrade button, which is enabled only while the card
    // is upgradable. Without this check the player could be stuck in it.
    const bool isForced = forceUpgrade && card->CanUpgrade(saved->LevelIndex, saved->Amount);
    co_await _ui.ShowUI(
        MakeHandle<CardInfoUIHandle>({cardIndex, *card, levelIndex, amount, isForced, _highlights, *this}), ct);
}

Task<> CardsController::ShowSummonDetails(const VerurAvivezerConfig& config, CancellationToken ct)
{
    if (!config.Summoning.SummoningLevels.empty())
    {
        // A saved level beyond the last configured one shows the last: with a last index of 4, a
        // saved 6 gives 4.
        const int level = std::min(Record().CurrentSummoningLevelIndex, config.Summoning.LastLevelIndex());
        co_await _ui.ShowUI(MakeHandle<CardSummonInfoUIHandle>({level, config.Summoning.LevelAt(level)}), ct);
    }
}

void CardsController::OnUpgradeButton(int cardIndex, const CardConfig& card, bool isForced)
{
    // A copy from before the command, so the analytics below get the level that the card was
    // upgraded from.
    const std::optional<CardInventoryData> saved = Record().FindCard(cardIndex);
    // Checked in this order, the save is touched only for an owned card that CanUpgrade accepts,
    // and only a successful command is reported.
    if (saved && card.CanUpgrade(saved->LevelIndex, saved->Amount) &&
        _saveState.ModifyState(
            UpgradeCardSaveStateCommand{cardIndex, card.GetRequiredAmountForUpgrade(saved->LevelIndex)}))
    {
        _analytics.SendUpgradeCard(AgeProgressOf(Record()), isForced, cardIndex, saved->LevelIndex, card);
    }
}

float CardsController::CalculateBaseHealthMultiplier(const VerurAvivezerConfig& config) const
{
    // Reads the list instead of the record, so the result fits the change notifications on which
    // ReactiveCardsMultipliers recalculates.
    return CalculateMultiplier<BaseHealthCardEffectConfig>(_ownedCards, config, Sum);
}

float CardsController::CalculateFoodProductionMultiplier(const VerurAvivezerConfig& config) const
{
    return CalculateMultiplier<FoodProductionCardEffectConfig>(_ownedCards, config, Sum);
}

float CardsController::CalculateUnitDamageMultiplier(const VerurAvivezerConfig& config) const
{
    return CalculateMultiplier<AllUnitDamageCardEffectConfig>(_ownedCards, config, Product);
}

float CardsController::CalculateUnitHealthMultiplier(const VerurAvivezerConfig& config) const
{
    return CalculateMultiplier<AllUnitHealthCardEffectConfig>(_ownedCards, config, Sum);
}

float CardsController::CalculateCoinMultiplier(const VerurAvivezerConfig& config) const
{
    return CalculateMultiplier<CoinsGainedCardEffectConfig>(_ownedCards, config, Product);
}
}
