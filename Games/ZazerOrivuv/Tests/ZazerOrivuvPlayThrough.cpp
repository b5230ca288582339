#include "Engine/Testing/PlayThrough.h"
#include "Games/ZazerOrivuv/Scripts/Scene/IZazerOrivuvEngine.h"
#include "Games/ZazerOrivuv/Testing/Driller.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>

using namespace Corvalenta;
using ZazerOrivuv::Driller;

namespace
{
void AwaitLevel(Player& player, Driller& driller, int number)
{
    driller.AwaitLevel();
    player.Await([&] { return player.TextOf("LevelProgressBarUI/_currentLevelText") == std::to_string(number); },
                 fmt::format("level {} is played", number), 1);
}

void AwaitBoost(Player& player)
{
    player.Await([] { return Driller::Level().IsBoostActive().Get(); }, "the extra life begins with a boost");
}
}

PLAY_THROUGH("ZazerOrivuv")
{
    Driller driller{player};
    for (int level = 1; level <= 2; ++level)
    {
        AwaitLevel(player, driller, level);
        driller.Dig();
        player.Advance(1.5);
        player.Tap(Driller::NextLevel);
    }

    AwaitLevel(player, driller, 3);
    driller.Crash();
    Shared::WatchRewardedAd(player, Driller::Revive);
    AwaitBoost(player);

    driller.Crash();
    player.Tap(Driller::GiveUp);
    player.Advance(1);
    player.Tap(Driller::TryAgain);
    AwaitLevel(player, driller, 3);
}
