#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Testing/Builder.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::RiruRazadav
{
PASTIME("RiruRazadav")
{
    return [&player, builder = Builder{player}]() mutable
    {
        // A level that he has left between its last task and the reward is won as it opens.
        player.Await(
            [&]
            { return Spot(Builder::EraseButton).Look().Obstacle.empty() || player.IsShown(Builder::VictoryScreen); },
            "the level can be played", 30);
        const int level = Builder::Level().LevelIndex();
        builder.WorkOnTasks();
        player.Tap("VictoryUI/_continueButtonWithAds");
        builder.AwaitLevel(level + 1);
    };
}
}
