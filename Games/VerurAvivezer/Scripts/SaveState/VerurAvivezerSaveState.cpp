/*
 * Maps the saved record to its stored fields and turns the flat `CardData` into cards. Cards does
 * the decoding, and FindCard searches its result. Reading tolerates bad card data without changing
 * it, while the commands write to the same triples. GetVerurAvivezerSaveState is how the
 * controller reaches the live record.
 */
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/ValueKind.h"
#include "Games/VerurAvivezer/Scripts/VerurAvivezerContext.h"
#include "Utils/Values/SavedCount.h"

#include <algorithm>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

using Utils::SavedCount;

FIELDS(VerurAvivezerSaveState, As<SavedCount>(UnlockedEnemyAgeIndex), As<SavedCount>(UnlockedPlayerAgeIndex),
       As<SavedCount>(GameCurrency), As<SavedCount>(CurrentAgeFoodUpgradeIndex),
       As<SavedCount>(CurrentAgeHealthUpgradeIndex), As<SavedCount>(CurrentAgeCompletedBattlesCount), HasSecondUnit,
       HasThirdUnit, CardData, As<SavedCount>(CurrentSummoningLevelIndex), As<SavedCount>(CurrentSummoningProgress),
       As<SavedCount>(TotalBattlesCompletedCount), HasSeenUnitSpawnTutorial, HasSeenUpgradeFoodProductionTutorial,
       HasSeenUpgradeHealthTutorial, HasSeenSummonCardsTutorial, HasSeenUpgradeCardsTutorial,
       HasSeenEvolutionTeaseTutorial, HasSeenEvolutionPurchaseTutorial, HasSeenAirdropTutorial, Unknown)

std::vector<CardInventoryData> VerurAvivezerSaveState::Cards() const
{
    const std::vector<int>& data = *CardData;
    std::vector<CardInventoryData> cards;
    // Adding to `i` avoids an unsigned wrap when there are fewer than three numbers. With 7
    // numbers it reads the triples at 0 and 3, then stops because 6 + 3 is more than 7.
    for (std::size_t i = 0; i + CardSize <= data.size(); i += CardSize)
    {
        cards.push_back({data[i + INDEX], std::max(data[i + LEVEL], 0), std::max(data[i + COUNT], 0)});
    }
    return cards;
}

std::optional<CardInventoryData> VerurAvivezerSaveState::FindCard(int cardIndex) const
{
    // The result is a copy, so later changes to the record do not show in it.
    const auto cards = Cards();
    const auto card = std::ranges::find(cards, cardIndex, &CardInventoryData::CardIndex);
    return card != cards.end() ? std::optional(*card) : std::nullopt;
}

const VerurAvivezerSaveState& GetVerurAvivezerSaveState(ISaveStateController& saveState)
{
    return saveState.GetCurrentState<VerurAvivezerSaveState>(VerurAvivezerContext::Id());
}
}
