#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsConfig.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsHelper.h"
#include "Engine/Content/Assets.h"
#include "Engine/Engine.h"
#include "Engine/Session.h"

#include <gtest/gtest.h>

namespace Corvalenta::Main
{
namespace
{
using namespace Application;

TEST(Leaderboards, LetANewcomerClimbToTheTopInEveryGameThatHasOpponents)
{
    Engine engine;
    const auto config =
        Assets::Current().Load<GameLeaderboardsConfig>("Application/GameLeaderboards/GameLeaderboardsConfig");
    int count = 0;
    for (const std::string& game : FindStarts())
    {
        const auto boards =
            Assets::Current().LoadAll<GameLeaderboardConfig>({GameLeaderboardConfig::Key, GameId{game}.ToString()});
        engine.RunFrame();
        if (boards.empty())
        {
            continue;
        }
        SCOPED_TRACE(game);
        ++count;
        for (const auto& [stars, rank] : {std::pair{0, 44}, {10, 12}, {100, 7}, {300, 4}, {1500, 1}})
        {
            const auto opponents = config->GetScores(*boards.front(), stars);
            const auto entries = GameLeaderboardsHelper::RankEntries(opponents, {.Score = stars}, *config);
            EXPECT_EQ(entries.back().Rank, rank) << "with " << stars << " stars";
        }

        // After fifty hours at 20 stars a minute, the best one still overtakes him in a night's absence, which counts
        // as 500 stars.
        const auto late =
            GameLeaderboardsHelper::RankEntries(config->GetScores(*boards.front(), 60500), {.Score = 60000}, *config);
        EXPECT_EQ(late.back().Rank, 2);

        // The curve of every opponent has a key at 3000 stars. He is shown as online less than 10 stars before it, and
        // less than 50 after it.
        for (const auto& [score, isOnline] : {std::pair{2990, false}, {2991, true}, {3049, true}, {3050, false}})
        {
            EXPECT_EQ(config->GetScores(*boards.front(), score).front().IsOnline, isOnline) << score;
        }
    }
    EXPECT_GT(count, 0);
}
}
}
