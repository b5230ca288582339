#pragma once

#include "Engine/Reactive/Property.h"

namespace Corvalenta::VerurAvivezer
{
class CardsController;
struct VerurAvivezerConfig;

// The bonuses of all cards, which are updated when the cards change.
struct ReactiveCardsMultipliers
{
    static ReactiveCardsMultipliers Of(const CardsController& cards, const VerurAvivezerConfig& config);

    ReadOnlyProperty<float> AllUnitDamageMultiplier;
    ReadOnlyProperty<float> AllUnitHealthMultiplier;
    ReadOnlyProperty<float> BaseHealthMultiplier;
    ReadOnlyProperty<float> FoodProductionMultiplier;
    ReadOnlyProperty<float> CoinMultiplier;
};
}
