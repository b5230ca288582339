#include "Engine/Testing/Player.h"
#include "Games/TownMerge/Testing/Islander.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::TownMerge
{
// The numbers are the missions' progress per minute of play.
PASTIME("TownMerge", {"create-house", 0.4}, {"level-up-by-merge", 6.1}, {"merge-item", 21})
{
    Islander islander{player};
    islander.AwaitIsland(30);
    return [islander]() mutable { islander.PlayOn(); };
}
}
