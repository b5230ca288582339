#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Games/GrowthEater/Testing/Gobbler.h"
#include "Shared/Testing/Pastime.h"

#include <fmt/format.h>

namespace Corvalenta::GrowthEater
{
// The numbers are the missions' progress per minute of play.
PASTIME("GrowthEater", {"complete-levels", 1.1}, {"edible-eaten", 640})
{
    return [&player, gobbler = Gobbler{player}]() mutable
    {
        const auto canTouch = [](const char* button) { return Spot(button).Look().Obstacle.empty(); };
        player.Await(
            [&] { return canTouch(Gobbler::Start) || canTouch(Gobbler::SizeBoost) || canTouch(Gobbler::SizeUpgrade); },
            "the menu can be touched", 20);
        player.Advance(1);
        // The button for the size boost is highlighted when the player gets the first tokens.
        if (!canTouch(Gobbler::Start) && canTouch(Gobbler::SizeBoost))
        {
            player.Tap(Gobbler::SizeBoost);
        }
        for (const char* upgrade : {Gobbler::SizeUpgrade, Gobbler::TimeUpgrade, Gobbler::ExpUpgrade})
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
