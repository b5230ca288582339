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

// What the three screens of a preparation show, and what the tutorials wait for.
struct PreparationState
{
    const VerurAvivezerConfig& Config;
    ReactiveCardsMultipliers CardsMultipliers;
    ReadOnlyProperty<int> GameCurrencyAmount;

    Property<MainMenuSection> CurrentMainMenuSection{};
    Property<bool> IsInEvolutionTab{};
    Property<bool> IsStartBattleButtonPressed{};
    // Closes the screens.
    Property<bool> IsPreparationPhaseOver{};
    Property<bool> IsForcingFirstCardSummon{};
    Property<bool> IsForcingFirstCardUpgrade{};
    Property<bool> HasPreviousAgeButton{};
    Property<bool> HasNextAgeButton{};

    // The following values are copied from the saved record by `Read`.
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
