/*
 * Turns the card bonuses into properties that recalculate themselves when a card is added or
 * changed.
 */
#include "Games/VerurAvivezer/Scripts/Cards/ReactiveCardsMultipliers.h"

#include "Engine/Reactive/Streams.h"
#include "Games/VerurAvivezer/Scripts/Cards/CardsController.h"

namespace Corvalenta::VerurAvivezer
{
namespace
{
// Calls `calculate` again at each notification. `cards` and `config` are captured by reference, so
// they must outlive the returned property.
ReadOnlyProperty<float> Follow(const CardsController& cards, const VerurAvivezerConfig& config,
                               float (CardsController::*calculate)(const VerurAvivezerConfig&) const)
{
    const auto anew = [&cards, &config, calculate](const auto&) { return (cards.*calculate)(config); };
    // Both streams are needed: a new card changes the count, while an upgrade only replaces an
    // entry and leaves the count as it was.
    return ToProperty(Merge(Map(cards.OwnedCards().Count(), anew), Map(ToStream(cards.OwnedCards().Replaced), anew)));
}
}

ReactiveCardsMultipliers ReactiveCardsMultipliers::Of(const CardsController& cards, const VerurAvivezerConfig& config)
{
    return {
        .AllUnitDamageMultiplier = Follow(cards, config, &CardsController::CalculateUnitDamageMultiplier),
        .AllUnitHealthMultiplier = Follow(cards, config, &CardsController::CalculateUnitHealthMultiplier),
        .BaseHealthMultiplier = Follow(cards, config, &CardsController::CalculateBaseHealthMultiplier),
        .FoodProductionMultiplier = Follow(cards, config, &CardsController::CalculateFoodProductionMultiplier),
        .CoinMultiplier = Follow(cards, config, &CardsController::CalculateCoinMultiplier),
    };
}
}
