#pragma once

#include "Engine/Content/Asset.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"
#include "Games/VerurAvivezer/Scripts/Config/CardConfig.h"

#include <vector>

namespace Corvalenta::VerurAvivezer
{
struct VerurAvivezerConfig
{
    // These features are available after that number of battles.
    int UnlockProgressionAfterTotalBattles = 1;
    int UnlockEvolutionAfterTotalBattles = 3;
    int UnlockCardsAfterTotalBattles = 5;
    // These features are available after one battle more than the number says.
    int UnlockBoostButtonsAfterTotalBattles = 5;
    int UnlockPauseAfterTotalBattles = 5;
    int UnlockRewardedAdForFoodAfterTotalBattles = 5;
    int UnlockRewardedAdForGameSpeedAfterTotalBattles = 5;
    int UnlockAirdropsAfterTotalBattles = 5;
    int UnlockResultScreenAfterTotalBattles = 1;
    int UnlockInterstitialsAfterTotalBattles = 19;

    std::vector<Asset<AgeConfig>> Ages;
    std::vector<Asset<CardConfig>> Cards;
    CardSummoningConfig Summoning;

    int LastAgeIndex() const { return static_cast<int>(Ages.size()) - 1; }
    bool CanSummon() const { return !Cards.empty() && !Summoning.SummoningLevels.empty(); }
    // `TryGetAge` and `TryGetCard` return null if the index is not in the list.
    const AgeConfig* TryGetAge(int ageIndex) const;
    const CardConfig* TryGetCard(int cardIndex) const;

    void Fields(FieldVisitor& visit);
};
}
