/*
 * Changes the saved record, one command for each thing the player can do, plus a repair of damaged
 * values. Commands with a price go through Spend first and change their own fields only if it
 * returns true. Card commands find their numbers with FindTriple and write straight into
 * `CardData`.
 */
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"

#include "Engine/Core/Log.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
namespace
{
using Record = VerurAvivezerSaveState;

void Increase(int& number, int amount = 1)
{
    // Stops at the limit of int, because signed overflow is undefined: 2147483600 + 100 gives
    // 2147483647.
    number = Utils::AddSaturated(number, amount);
}

// Returns the three numbers of the card in `CardData`, or null.
int* FindTriple(Record& record, int cardIndex)
{
    // Cards has one entry for each complete triple, in stored order, so an entry's position times
    // CardSize is where its triple starts: position 2 starts at 6. The pointer leads into the
    // vector and must not be used after the vector grows.
    const auto cards = record.Cards();
    const auto card = std::ranges::find(cards, cardIndex, &CardInventoryData::CardIndex);
    return card != cards.end() ? &record.CardData.Edit()[(card - cards.begin()) * Record::CardSize] : nullptr;
}
}

void AddGameCurrencySaveStateCommand::Execute(Record& record) const
{
    Increase(record.GameCurrency, Amount);
}

void EndBattleSaveStateCommand::Execute(Record& record) const
{
    Increase(record.GameCurrency, CurrencyReward);
    Increase(record.CurrentAgeCompletedBattlesCount);
    Increase(record.TotalBattlesCompletedCount);
    if (IsIncreasingEnemyAge)
    {
        Increase(record.UnlockedEnemyAgeIndex);
    }
}

bool SpendGameCurrencySaveStateCommand::Spend(Record& record, std::string_view commandName) const
{
    // A negative cost is refused too, since subtracting it would add coins: 10 - (-5) is 15.
    if (Cost < 0 || record.GameCurrency < Cost)
    {
        LogWarning("{}: Not enough currency to execute command.", commandName);
        return false;
    }
    record.GameCurrency -= Cost;
    return true;
}

bool EvolvePlayerAgeSaveStateCommand::Execute(Record& record) const
{
    if (!Spend(record, "EvolvePlayerAgeSaveStateCommand"))
    {
        return false;
    }
    // Spend has already taken the cost, and this drops the rest: 500 coins at a cost of 300 leave
    // 200, then 0. Cards, summoning progress and the total of battles are kept.
    record.GameCurrency = 0;
    record.CurrentAgeFoodUpgradeIndex = 0;
    record.CurrentAgeHealthUpgradeIndex = 0;
    record.CurrentAgeCompletedBattlesCount = 0;
    record.HasSecondUnit = false;
    record.HasThirdUnit = false;
    record.UnlockedEnemyAgeIndex = 0;
    Increase(record.UnlockedPlayerAgeIndex);
    return true;
}

bool PurchaseSecondUnitSaveStateCommand::Execute(Record& record) const
{
    const bool isPaid = Spend(record, "PurchaseSecondUnitSaveStateCommand");
    // The `|=` keeps a unit that is already owned when the payment fails.
    record.HasSecondUnit |= isPaid;
    return isPaid;
}

bool PurchaseThirdUnitSaveStateCommand::Execute(Record& record) const
{
    const bool isPaid = Spend(record, "PurchaseThirdUnitSaveStateCommand");
    record.HasThirdUnit |= isPaid;
    return isPaid;
}

bool UpgradeFoodProductionSaveStateCommand::Execute(Record& record) const
{
    const bool isPaid = Spend(record, "UpgradeFoodProductionSaveStateCommand");
    Increase(record.CurrentAgeFoodUpgradeIndex, isPaid ? 1 : 0);
    return isPaid;
}

bool UpgradeBaseHealthSaveStateCommand::Execute(Record& record) const
{
    const bool isPaid = Spend(record, "UpgradeBaseHealthSaveStateCommand");
    Increase(record.CurrentAgeHealthUpgradeIndex, isPaid ? 1 : 0);
    return isPaid;
}

void SummonCardSaveStateCommand::Execute(Record& record) const
{
    if (RequiredSummonsForNextLevel)
    {
        Increase(record.CurrentSummoningProgress);
        // With 3 required, the third summon raises the level and progress restarts at 0. Anything
        // above the requirement is not carried over.
        if (record.CurrentSummoningProgress >= *RequiredSummonsForNextLevel)
        {
            Increase(record.CurrentSummoningLevelIndex);
            record.CurrentSummoningProgress = 0;
        }
    }
    if (int* const card = FindTriple(record, CardIndex))
    {
        Increase(card[Record::COUNT]);
        return;
    }
    std::vector<int>& data = record.CardData.Edit();
    // A damaged save may end with an incomplete triple, which would shift the numbers of the new card.
    data.resize(data.size() - data.size() % Record::CardSize);
    // The first copy is the card itself, so the count of spares starts at 0. Adding at the end
    // keeps the order of the other cards.
    data.insert(data.end(), {CardIndex, 0, 0});
}

bool UpgradeCardSaveStateCommand::Execute(Record& record) const
{
    int* const card = FindTriple(record, CardIndex);
    if (!card)
    {
        LogWarning("UpgradeCardSaveStateCommand: Card with index {} not found for upgrade.", CardIndex);
        return false;
    }
    // Both checks come before the first write, so a refused upgrade leaves level and count as they
    // were.
    if (card[Record::COUNT] < Cost)
    {
        LogWarning("UpgradeCardSaveStateCommand: Not enough cards to upgrade card with index {}.", CardIndex);
        return false;
    }
    card[Record::COUNT] -= Cost;
    Increase(card[Record::LEVEL]);
    return true;
}

bool RepairSaveStateCommand::Execute(Record& record) const
{
    bool isRepaired = false;
    for (int* const age : {&record.UnlockedPlayerAgeIndex, &record.UnlockedEnemyAgeIndex})
    {
        // With a last index of 4, a saved 7 becomes 4.
        if (*age > LastAgeIndex)
        {
            LogWarning("RepairSaveStateCommand: There is no age with index {}. It reads as the last one.", *age);
            *age = LastAgeIndex;
            isRepaired = true;
        }
    }
    for (std::size_t i = 0; i < record.CardData->size(); ++i)
    {
        // The card's index is left alone, and only level and count are corrected: {4, -1, 2}
        // becomes {4, 0, 2}.
        if (i % Record::CardSize != Record::INDEX && (*record.CardData)[i] < 0)
        {
            LogWarning("RepairSaveStateCommand: A card's level or count is negative. It reads as 0.");
            record.CardData.Edit()[i] = 0;
            isRepaired = true;
        }
    }
    return isRepaired;
}
}
