#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Games/GrowthEater/Testing/Gobbler.h"
#include "Shared/Testing/Pastime.h"

#include <fmt/format.h>

namespace Corvalenta::GrowthEater
{
namespace
{
constexpr const char* SizeBoost = "GESizeBoostButton";
constexpr const char* SizeUpgrade = "GESizeUpgradeButton";
}

PASTIME("GrowthEater", {"complete-levels", 1.1}, {"edible-eaten", 640})
{
    return [&player, gobbler = Gobbler{player}]() mutable
    {
        const auto canTouch = [](const char* button) { return Spot(button).Look().Obstacle.empty(); };
        player.Await([&] { return canTouch(Gobbler::Start) || canTouch(SizeBoost) || canTouch(SizeUpgrade); },
                     "the menu can be touched", 20);
        player.Advance(1);
        // The button for the size boost is highlighted when the player gets the first tokens.
        if (!canTouch(Gobbler::Start) && canTouch(SizeBoost))
        {
            player.Tap(SizeBoost);
        }
        for (const char* upgrade : {SizeUpgrade, "GETimeUpgradeButton", "GEExpUpgradeButton"})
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
