#include "Engine/Testing/Player.h"
#include "Games/TownMerge/Testing/Islander.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::TownMerge
{
PASTIME("TownMerge", {"create-house", 0.27}, {"level-up-by-merge", 7.5}, {"merge-item", 18})
{
    Islander islander{player};
    islander.AwaitIsland(30);
    return [islander]() mutable { islander.PlayOn(); };
}
}
