/*
 * Decides which notification dots are lit by comparing the player's balances and cards with the
 * prices in the config. `Setup` runs all four checks once and then repeats three of them when a
 * currency changes; the check of card upgrades gets no subscription there. Each check passes its
 * result to `Set`, which changes only its own flags in the shared `_dots`.
 */
#include "Games/VerurAvivezer/Scripts/NotificationDots/NotificationDotsController.h"

#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Games/VerurAvivezer/Scripts/Cards/CardsController.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyController.h"

#include <algorithm>
#include <functional>
#include <utility>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
// Calls the handler only when the amount grows. `previous` is updated on falls too, so after 10,
// 4, 6 the step to 6 counts as a rise.
void OnRise(const ReadOnlyProperty<int>& amount, const CancellationToken& ct, std::function<void()> handler)
{
    amount.OnChange(ct,
                    [previous = amount.Get(), handler = std::move(handler)](int now) mutable
                    {
                        if (now > std::exchange(previous, now))
                        {
                            handler();
                        }
                    });
}
}

NotificationDotsController::NotificationDotsController(CardsController& cards, GameCurrencyController& gameCurrency,
                                                       IPremiumCurrencyController& premiumCurrency,
                                                       ISaveStateController& saveState)
    : _cards(cards), _gameCurrency(gameCurrency), _premiumCurrency(premiumCurrency), _saveState(saveState)
{
}

void NotificationDotsController::Setup(const VerurAvivezerConfig& config, const CancellationToken& ct)
{
    CheckAgeUpgrades(config);
    CheckAgeEvolution(config);
    CheckCardSummon(config);
    CheckCardUpgrades(config);
    // Spending coins does not recheck upgrades, so a lit dot stays, whereas evolution is rechecked
    // on falls as well. The handlers hold `config` by reference, so it must live until `ct` is
    // cancelled.
    OnRise(_gameCurrency.CurrentAmount(), ct, [this, &config] { CheckAgeUpgrades(config); });
    _gameCurrency.CurrentAmount().OnChange(ct, [this, &config] { CheckAgeEvolution(config); });
    OnRise(_premiumCurrency.CurrentAmount(), ct, [this, &config] { CheckCardSummon(config); });
}

void NotificationDotsController::Set(Dots dots, bool isLit)
{
    const int lit = std::to_underlying(_dots.Get());
    // If 5 is lit, adding 2 gives 7, and clearing 4 gives 1.
    _dots.Set(static_cast<Dots>(isLit ? lit | std::to_underlying(dots) : lit & ~std::to_underlying(dots)));
}

void NotificationDotsController::CheckAgeUpgrades(const VerurAvivezerConfig& config)
{
    // The balance is read from the record, not from the property that triggers the check, so the
    // record must be updated before the property.
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    if (const AgeConfig* const age = config.TryGetAge(record.UnlockedPlayerAgeIndex))
    {
        // One affordable upgrade is enough: with costs of 50 and 80, the dot lights from 50 coins.
        const int cheapest = std::min(age->GetBaseHealthUpgradeCost(record.CurrentAgeHealthUpgradeIndex),
                                      age->GetFoodProductionUpgradeCost(record.CurrentAgeFoodUpgradeIndex));
        Set(Dots::AgeUpgrades, record.GameCurrency >= cheapest);
    }
}

void NotificationDotsController::CheckAgeEvolution(const VerurAvivezerConfig& config)
{
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    if (const AgeConfig* const age = config.TryGetAge(record.UnlockedPlayerAgeIndex))
    {
        // In the last age the dot stays dark, however many coins there are.
        Set(Dots::AgeEvolution,
            record.GameCurrency >= age->EvolutionCost && record.UnlockedPlayerAgeIndex < config.LastAgeIndex());
    }
}

void NotificationDotsController::CheckCardSummon(const VerurAvivezerConfig& config)
{
    Set(Dots::CardSummon, _premiumCurrency.CurrentAmount().Get() >= config.Summoning.SingleSummonCost);
}

// Ignores the first card. A card at its maximum level counts too, although it cannot be upgraded.
void NotificationDotsController::CheckCardUpgrades(const VerurAvivezerConfig& config)
{
    Set(Dots::CardUpgrades,
        std::ranges::any_of(_cards.OwnedCards(),
                            [&](const CardInventoryData& owned)
                            {
                                // A card that the config does not know gives null and is passed
                                // over.
                                const CardConfig* const card =
                                    owned.CardIndex >= 1 ? config.TryGetCard(owned.CardIndex) : nullptr;
                                return card && owned.Amount >= card->GetRequiredAmountForUpgrade(owned.LevelIndex);
                            }));
}
}
