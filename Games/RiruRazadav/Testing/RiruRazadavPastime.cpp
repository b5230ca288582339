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
        player.AwaitShown(Builder::EraseButton, 30);
        const int level = Builder::Level().LevelIndex();
        builder.WorkOnTasks();
        player.Tap("VictoryUI/_continueButtonWithAds");
        builder.AwaitLevel(level + 1);
    };
}
}
