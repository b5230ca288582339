#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/Player.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Testing/Builder.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::RiruRazadav
{
PASTIME("RiruRazadav")
{
    return [&player, builder = Builder{player}]() mutable
    {
        // If he left the last time between the last task and the reward, the level is won as soon as it opens.
        const auto isReady = [&]
        {
            const auto* const level = FindInScenes<RiruRazadavEngine>(Search::Active);
            return level && (!level->IsBusy() || player.IsShown(Builder::VictoryScreen));
        };
        player.Await(isReady, "the level can be played", 30);
        const int level = Builder::Level().LevelIndex();
        const auto isLed = [] { return FindNode("_ftueIndicator")->IsActive() && !Builder::Level().IsLevelComplete(); };
        for (builder.WorkOnTasks(isLed); isLed(); builder.WorkOnTasks(isLed))
        {
            builder.FollowMarker();
        }
        player.Tap("VictoryUI/_continueButtonWithAds");
        builder.AwaitLevel(level + 1);
    };
}
}
