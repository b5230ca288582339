#pragma once

#include "Engine/Reactive/Property.h"

namespace Corvalenta::VerurAvivezer
{
class CardsController;
struct VerurAvivezerConfig;

// The multipliers of the cards, kept up to date for as long as somebody holds a copy.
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
