/*
 * Lists the members that are read from and written to the save, and carries out the two commands
 * that change it.
 */
#include "Games/TownMerge/Scripts/SaveState/TownMergeSaveState.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::TownMerge
{
FIELDS(TownMergeSaveState, PrototypeSaveString, As<Utils::SavedCount>(PremiumPurchaseCount), Unknown)
FIELDS(BlockData, Coordinates, ID, Level, StackCount, Sunken, Character)
FIELDS(TownMergeSaveData, Blocks, CompletedCharacterBlocks, DiscoveredItems, Playerlevel, XpCount, TutorialStep,
       CoinCount)

void TownMergePrototypeSaveCommand::Execute(TownMergeSaveState& record) const
{
    record.PrototypeSaveString = PrototypeSaveString;
}

void TownMergePremiumGiftPurchaseCommand::Execute(TownMergeSaveState& record) const
{
    // The sum stops at the largest int, so a very large count can't wrap round to a negative one.
    record.PremiumPurchaseCount = Utils::AddSaturated(record.PremiumPurchaseCount, 1);
}
}
