#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/Player.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockBehaviour.h"
#include "Games/RovivOvoduze/Testing/Restaurateur.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::RovivOvoduze
{
PASTIME("RovivOvoduze", {"clean-tables", 4.1}, {"earn-money", 280}, {"sell-burgers", 26})
{
    return [owner = Restaurateur{player}]() mutable
    {
        // The tutorial, which ends with this table, is silent between two steps.
        if (!owner.Instruction().empty() || !SavedLevel().IsUnlocked("Table 3"))
        {
            owner.FollowInstruction();
            return;
        }
        owner.Work();
        for (const UnlockUIBehaviour* pad : FindAllInScenes<UnlockUIBehaviour>(Search::Active))
        {
            const int price = pad->GetNode().GetAbove<UnlockBehaviour>(Search::All)->LeftToSpend();
            if (price > 0 && price <= SavedLevel().GameCurrency)
            {
                owner.GoTo(pad->GetNode());
                owner.Rest(2);
                break;
            }
        }
    };
}
}
