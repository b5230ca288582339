/*
 * Checks the numbers that the rewards configuration derives from its JSON fields, and that
 * unusable world and track assets are refused. The tests of stars, glider times and reward tables
 * parse a small text into a configuration and compare what one getter returns, so they need no
 * running game. The tests of the glider upgrade and of the refused assets drive a whole SlideTest
 * game instead.
 */
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Json/Records.h"
#include "Games/ZiruvAridi/Scripts/Analytics/ZiruvAridiAnalyticsController.h"
#include "Games/ZiruvAridi/Scripts/Configs/ZiruvAridiRewardsConfig.h"
#include "Games/ZiruvAridi/Tests/SlideTest.h"

namespace Corvalenta::ZiruvAridi
{
namespace
{
ZiruvAridiRewardsConfig Config(std::string_view json)
{
    return FromJson<ZiruvAridiRewardsConfig>(Json::Parse(json), "test");
}
}

TEST(ZiruvAridiConfig, EachPlaceCostsAStarUpToTheCap)
{
    // Ranks count from 1 here. The cases fit 3 minus the smaller of rank - 1 and the cap, kept
    // between 0 and 3: rank 8 with the cap 2 gives 3 - 2 = 1, and with the cap 8 it gives 0 rather
    // than -4.
    for (const auto& [cap, rank, stars] :
         {std::tuple{3, 0, 3}, {3, 1, 3}, {3, 2, 2}, {3, 3, 1}, {3, 4, 0}, {8, 8, 0}, {2, 8, 1}, {0, 8, 3}})
    {
        EXPECT_EQ(Config(fmt::format(R"({{ "_maxContestants": {} }})", cap)).StarsForRank(rank), stars)
            << "rank " << rank << " with the cap " << cap;
    }
}

TEST(ZiruvAridiConfig, AGliderGainsLessWithEachLevel)
{
    // `gains` is how many times the improvement per level has been added.
    for (const auto& [top, level, gains] :
         {std::tuple{5, 1, 0.0f}, {5, 2, 1.6f}, {5, 3, 2.8f}, {5, 5, 4.0f}, {0, 1, 0.0f}})
    {
        // With a top level of 5 the gains fit steps of 1.6, 1.2, 0.8 and 0.4, which add up to 4.0.
        // Level 3 thus lasts 3 + 0.5 * 2.8 = 4.4 seconds. A top level of 0 must still give the
        // plain start duration.
        const auto config = Config(fmt::format(
            R"({{ "_gliderMaxLevel": {}, "_gliderStartDuration": 3, "_gliderDurationImprovementPerLevel": 0.5 }})",
            top));
        EXPECT_FLOAT_EQ(config.GetGliderDuration(level), 3 + 0.5f * gains) << "level " << level << " of " << top;
    }
}

TEST(ZiruvAridiConfig, AGliderUpgradeCanBeSavedAndReported)
{
    SlideTest game;
    game.Modify(UpgradeGliderCommand{});
    // These numbers have nothing to do with the upgrade above. They differ from each other so that
    // two swapped fields would show: 2 is the count, 3 the level and 4 the attempt.
    MakeOwned<ZiruvAridiAnalyticsController>(game.Get<Application::IAnalyticsController>())
        ->SendUpgradeGlider(2, 3, 4, /*usedAd=*/true);
    game.Advance(0.1);
    EXPECT_EQ(game.SavedRecord().GliderLevel, 2);
    EXPECT_TRUE(game.HasReported(R"(ws_upgrade_glider {"count":2,"level":"3","attempt":4,"type":"ad"})"));
}

TEST(ZiruvAridiConfig, TheFirstLevelsHaveRewardTablesOfTheirOwn)
{
    const auto config =
        Config(R"({ "_rewardsForFirstLevels": [ { "SoftCurrencyForLevelByRank": [9, 8], "ExpForLevelByRank": [7, 6] } ],
                                    "_rewards": { "SoftCurrencyForLevelByRank": [5, 4], "ExpForLevelByRank": [3, 2] } })");
    // Ranks and levels count from 0 here. The list for the first levels has one entry, so level 0
    // uses it and level 1 falls back to the common tables. A rank outside the tables, -1 or 2,
    // gives empty rewards.
    constexpr int winner = 0, second = 1, third = 2, nobody = -1;
    constexpr int firstLevel = 0, laterLevel = 1;
    EXPECT_EQ(config.GetRewardsForRankOnLevel(second, firstLevel), (RankRewards{8, 6}));
    EXPECT_EQ(config.GetRewardsForRankOnLevel(winner, laterLevel), (RankRewards{5, 3}));
    EXPECT_EQ(config.GetRewardsForRankOnLevel(third, firstLevel), RankRewards{}) << "the tables have two ranks";
    EXPECT_EQ(config.GetRewardsForRankOnLevel(nobody, laterLevel), RankRewards{});
}

TEST(ZiruvAridiConfig, AWorldWithoutTracksAndATrackWithoutSizeAreRefused)
{
    // In the second case `Broken` has no size of its own. The bad size is in `Flat`, which it
    // names as its world, so the failure has to reach the asset that refers to it.
    const std::pair<const char*, const char*> cases[] = {
        {R"({ "key": "Broken", "SlideWorldConfig": { "slideWorld": null, "tracks": [] } })", "a world needs a track"},
        {R"([ { "key": "Broken", "SlideTrackConfig": { "slideWorld": "Flat" } },
              { "key": "Flat", "template": { "base": "ZiruvAridi/Tracks/Zigzag", "SlideTrack": { "size": 0 } } } ])",
         "size must be above 0"},
    };
    for (const auto& [assets, error] : cases)
    {
        SlideTest game{{.Assets = assets, .ExpectedErrors = {error}}};
        const AssetHandle broken = Assets::Current().Load("Broken");
        game.Advance(0.1);
        EXPECT_TRUE(broken.HasFailed());
    }
}
}
