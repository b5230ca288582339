#include "Engine/Random/Random.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Engine/Testing/GameTest.h"
#include "Main/Tests/WholeProduct.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace Corvalenta::Main
{
namespace
{
constexpr double MeanSecondsOfALife = 90;
constexpr int LivesForEachEffort = 4;

// Thrown to end a life in the middle of the fingers' play.
struct Killed
{
};

// Scripts/soak runs this under the sanitizers, with an effort of 10 for each hour of game time.
TEST(Soak, RandomFingersAndKillsDoNoHarm)
{
    const std::uint64_t seed = AnnounceSeed("Soak");
    Random random{seed};
    const std::vector<std::string> games = AllGames();
    PlayersFiles files = random.Chance(0.75f) ? FilesWithOpenGames(games) : PlayersFiles{};
    ScreenWatch screens;
    DateTime date{2025, 3, 12, 10, 0, 0};

    for (std::uint64_t life = 0; life < LivesForEachEffort * Effort() && !HasFailure(); ++life)
    {
        const std::string start = random.Chance(0.7f) ? random.Pick(games) : "";
        SCOPED_TRACE(fmt::format("life {}, begun in \"{}\"", life, start));
        GameTest game{start, {.Clock = {.Start = date}, .Seed = seed + life}, files};
        WalletWatch wallet{game};
        const double end = 2 * MeanSecondsOfALife * random.Unit();
        game.OnFrame = [&]
        {
            wallet.Look();
            screens.Look();
            if (game.GetEngine().GetClock().Now(TimeBase::Unscaled) > end)
            {
                throw Killed{};
            }
        };
        try
        {
            while (true)
            {
                Fiddle(game, random, end);
            }
        }
        catch (const Killed&)
        {
        }
        EXPECT_EQ(wallet.Faults(), std::vector<std::string>{});

        // A killed program saves nothing more: the next one gets the files as they are before this one is closed.
        files = game.SavedFiles();
        const double hoursAway = random.Chance(0.3f) ? random.Float(0, 30) : 0;
        date = game.GetEngine().GetClock().UtcNow() + TimeSpan::FromSeconds(hoursAway * 3600);
    }
    EXPECT_EQ(screens.Faults(), std::set<std::string>{});
}
}
}
