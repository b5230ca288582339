#pragma once

#include "Engine/Fields/Polymorphic.h"
#include "Games/VerurAvivezer/Scripts/Config/ProgressionFormulas.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
enum class CardRarity
{
    Common,
    Rare,
    Epic,
    Legendary
};

// One of the bonuses that a card gives. The value depends on the card's level.
class CardEffectConfig : public Polymorphic
{
public:
    void Fields(FieldVisitor& visit) override;
    virtual float GetMultiplier(int cardLevel) const = 0;

    std::string DisplayName;
};

template <class TFormula>
class FormulaCardEffectConfig : public CardEffectConfig
{
public:
    void Fields(FieldVisitor& visit) override
    {
        CardEffectConfig::Fields(visit);
        visit("Formula", Formula);
    }
    float GetMultiplier(int cardLevel) const override { return static_cast<float>(Formula.Evaluate(cardLevel)); }

    TFormula Formula;
};

class AllUnitDamageCardEffectConfig final : public FormulaCardEffectConfig<ExponentialProgressionFormula>
{
};

class AllUnitHealthCardEffectConfig final : public FormulaCardEffectConfig<ExponentialProgressionFormula>
{
};

class BaseHealthCardEffectConfig final : public FormulaCardEffectConfig<ExponentialProgressionFormula>
{
};

class CoinsGainedCardEffectConfig final : public FormulaCardEffectConfig<ExponentialProgressionFormula>
{
};

class FoodProductionCardEffectConfig final : public FormulaCardEffectConfig<LinearProgressionFormula>
{
};

struct CardConfig
{
    std::string Sprite;
    std::string DisplayName;
    std::string Description;
    CardRarity Rarity = CardRarity::Common;
    int MaxLevelIndex = 0;
    std::vector<std::unique_ptr<CardEffectConfig>> Effects;
    LinearProgressionFormula RequiredAmountForUpgrade;

    // The number of spare copies that the next upgrade needs.
    int GetRequiredAmountForUpgrade(int currentLevel) const;
    bool CanUpgrade(int levelIndex, int amount) const;

    void Fields(FieldVisitor& visit);
};

// The chances of each rarity at one summoning level. The level rises with the number of summoned cards.
struct CardSummoningLevelConfig
{
    int LevelUpRequirement = 0; // summons that lead from this level to the next
    float CommonWeight = 0;
    float RareWeight = 0;
    float EpicWeight = 0;
    float LegendaryWeight = 0;

    void Fields(FieldVisitor& visit);
};

struct CardSummoningConfig
{
    int SingleSummonCost = 0; // gems for one card
    int MultiSummonCost = 0;  // gems for ten cards
    // The first cards that a new player gets, in this order.
    std::vector<int> FirstSummonCardIndexes;
    std::vector<CardSummoningLevelConfig> SummoningLevels;

    int LastLevelIndex() const { return static_cast<int>(SummoningLevels.size()) - 1; }
    // Indices outside of the list return the first or the last level. There must be at least one level.
    const CardSummoningLevelConfig& LevelAt(int levelIndex) const;
    // The number of summons needed for the next level. Empty for the last level.
    std::optional<int> GetSummonGoal(int levelIndex) const;

    void Fields(FieldVisitor& visit);
};
}
