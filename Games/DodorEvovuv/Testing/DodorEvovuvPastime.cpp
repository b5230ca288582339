/*
 * Plays one whole round on each call of the returned function, from the upgrades to the tap that
 * leaves the result screen. The driver lives inside that function and serves all rounds.
 */
#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Games/DodorEvovuv/Testing/Driver.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::DodorEvovuv
{
PASTIME("DodorEvovuv")
{
    return [&player, driver = Driver{player}]() mutable
    {
        driver.AwaitRound();
        for (const std::string card : {Driver::FirePowerCard, Driver::FireRateCard})
        {
            // A card that asks for an advertisement hides this node, so only upgrades for coins
            // are tapped.
            const bool isForCoins = player.IsShown((card + "/_supplyCost").c_str());
            if (isForCoins && Spot(card).Look().Obstacle.empty())
            {
                player.Tap(card);
            }
        }
        driver.Drive();
        if (driver.AwaitResult())
        {
            // The prize screen comes before the one with the play button, so it has to be
            // dismissed first.
            driver.DeclineDoubling();
            player.Tap(Driver::PlayAgain);
        }
        else
        {
            player.Tap(Driver::Retry);
        }
        player.Advance(1);
    };
}
}
