#pragma once

#include "Engine/Reactive/Property.h"
#include "Games/VerurAvivezer/Scripts/Cards/ReactiveCardsMultipliers.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"

#include <optional>

namespace Corvalenta::VerurAvivezer
{
struct VerurAvivezerSaveState;

enum class MainMenuSection
{
    Battle,
    Progression,
    Cards
};

// What the three screens of one preparation show, and what its tutorials wait for.
struct PreparationState
{
    const VerurAvivezerConfig& Config;
    ReactiveCardsMultipliers CardsMultipliers;
    ReadOnlyProperty<int> GameCurrencyAmount;

    Property<MainMenuSection> CurrentMainMenuSection{};
    Property<bool> IsInEvolutionTab{};
    Property<bool> IsStartBattleButtonPressed{};
    // The screens close.
    Property<bool> IsPreparationPhaseOver{};
    Property<bool> IsForcingFirstCardSummon{};
    Property<bool> IsForcingFirstCardUpgrade{};
    Property<bool> HasPreviousAgeButton{};
    Property<bool> HasNextAgeButton{};

    // These follow the record.
    Property<const AgeConfig*> PlayerAge{};
    Property<const AgeConfig*> NextPlayerAge{}; // null in the last age
    Property<int> FoodProductionLevelIndex{};
    Property<int> BaseHealthLevelIndex{};
    Property<bool> HasUnlockedSecondUnit{};
    Property<bool> HasUnlockedThirdUnit{};
    Property<int> SummonLevelIndex{};
    Property<int> SummonProgress{};
    Property<std::optional<int>> SummonGoal{};

    void Read(const VerurAvivezerSaveState& record);
};
}
