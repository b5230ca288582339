#include "Engine/Testing/Player.h"
#include "Games/GrowthEater/Testing/Gobbler.h"
#include "Shared/Testing/Pastime.h"

#include <fmt/format.h>

namespace Corvalenta::GrowthEater
{
PASTIME("GrowthEater", {"complete-levels", 1.1}, {"edible-eaten", 360})
{
    return [&player, gobbler = Gobbler{player}]() mutable
    {
        player.AwaitShown(Gobbler::Start, 20);
        player.Advance(1);
        for (const char* upgrade : {"GESizeUpgradeButton", "GETimeUpgradeButton", "GEExpUpgradeButton"})
        {
            if (player.IsShown(upgrade) && !player.IsShown(fmt::format("{}/_adUpgradeVisual", upgrade).c_str()))
            {
                player.Tap(upgrade);
            }
        }
        gobbler.Play();
        player.Tap(Gobbler::Continue);
    };
}
}
