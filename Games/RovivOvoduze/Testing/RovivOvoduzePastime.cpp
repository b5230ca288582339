#include "Engine/Testing/Player.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Testing/Restaurateur.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::RovivOvoduze
{
// The numbers are the missions' progress per minute of play.
PASTIME("RovivOvoduze", {"clean-tables", 4.3}, {"earn-money", 300}, {"sell-burgers", 27})
{
    return [owner = Restaurateur{player}]() mutable
    {
        // The tutorial ends with the third table. Until then its text may be empty between two steps.
        if (!owner.Instruction().empty() || !SavedLevel().IsUnlocked("Table 3"))
        {
            owner.FollowInstruction();
            return;
        }
        owner.Work();
        owner.BuySomething();
    };
}
}
