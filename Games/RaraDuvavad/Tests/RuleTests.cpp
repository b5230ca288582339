/*
 * Checks the game's arithmetic and the saved form of a town without starting the engine or a
 * scene. Configurations are filled in by hand, or left at their defaults, and asked for single
 * results. Many cases sit right at a limit: a half that must be rounded, a list that has run out,
 * an empty list or the largest int. The expected numbers therefore fix the direction of rounding
 * as well as the formula.
 */
#include "Engine/Content/AssetKey.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeConfig.h"
#include "Games/RaraDuvavad/Scripts/Economy/EconomyEngine.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelEngine.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterConfig.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/ConversionOffer.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeConfig.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/SellingController.h"
#include "Games/RaraDuvavad/Scripts/UI/OverlayUI.h"

#include <array>
#include <gtest/gtest.h>
#include <limits>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
namespace
{
constexpr int Most = std::numeric_limits<int>::max();
}

// Where a rule rounds to the nearest number, halves go to the even neighbor: 52.5 gives 52.

TEST(RaraDuvavadRules, CostsAndValuesGrowBeyondTheirListsAndSaturate)
{
    const EconomyConfig economy{
        .StrengthUpgradeCosts = {100, 200, 400}, .CapacityUpgradeCosts = {}, .CostMultiplierPerLateUpgrade = 1.5f};
    // Beyond the list, the last cost is multiplied by 1.5 for each further level: level 3 costs
    // 400 * 1.5 = 600 and level 5 costs 400 * 1.5 * 1.5 * 1.5 = 1350. The largest level must give
    // the largest int and not overflow.
    for (const auto& [level, cost] : {std::pair{0, 100}, {2, 400}, {3, 600}, {5, 1350}, {Most, Most}})
    {
        EXPECT_EQ(economy.GetUpgradeCost(level, economy.StrengthUpgradeCosts), cost);
    }
    EXPECT_EQ(economy.GetUpgradeCost(4, {}), 0) << "the list of costs is empty";

    PlayerCharacterConfig player;
    player.StrengthValues = {10, 20, 30};
    player.StrengthIncreasePerLevel = 7.5f;
    // Beyond the list, strength grows by addition: level 3 has 30 + 7.5 = 37.5, rounded to 38, and
    // level 5 has 30 + 22.5 = 52.5, rounded to 52.
    for (const auto& [level, strength] : {std::pair{2, 30}, {3, 38}, {5, 52}, {Most, Most}})
    {
        EXPECT_EQ(player.StrengthAt(level), strength);
    }
}

TEST(RaraDuvavadRules, LaterSeasonsPayMoreForALog)
{
    // After the first season, by default 4.5 times as much for each completed season.
    for (const auto& [firstPrice, seasonIndex, price] :
         {std::array{3, 0, 3}, {3, 1, 14}, {3, 2, 27}, {1, 1, 4}, {5, 1, 22}, {8, Most, Most}})
    {
        EXPECT_EQ(EconomyConfig{}.GetLogPrice(firstPrice, seasonIndex), price);
    }
}

TEST(RaraDuvavadRules, AFifthOfTheHealthIsADamageState)
{
    constexpr float fullHealth = 50;
    // A state covers ten points here and includes its upper end, so 40 still belongs to state 3
    // and 41 to state 4. Health far below zero stays in state 0.
    for (const auto& [health, state] :
         {std::pair{fullHealth, 4}, {41.0f, 4}, {40.0f, 3}, {25.0f, 2}, {10.0f, 0}, {-70.0f, 0}})
    {
        EXPECT_EQ(TreeConfig::DamageState(health, fullHealth), state) << health;
    }
    EXPECT_EQ(TreeConfig::DamageState(5, 0), 0) << "a tree that never had any health";
}

TEST(RaraDuvavadRules, LevelsBeginAgainInEachSeason)
{
    const LevelCollectionConfig season{.Levels = std::vector<AssetKey<LevelConfig>>(10)};
    // Levels are counted on through all seasons: with ten levels to a season, 23 leaves a
    // remainder of 3. A season ends when the index plus one is a multiple of ten.
    EXPECT_EQ(season.IndexAfter(23), 3);
    EXPECT_TRUE(season.EndsSeason(29)) << "the thirtieth level is the last one of the third season";
    EXPECT_FALSE(LevelCollectionConfig{}.EndsSeason(0)) << "there are no levels";
}

TEST(RaraDuvavadRules, TreesCatchUpEveryFewLevels)
{
    LevelCollectionConfig season{.StrengthUpdateInterval = 3};
    EXPECT_TRUE(season.UpdatesReferenceStrength(5)) << "this is the sixth level";
    EXPECT_FALSE(season.UpdatesReferenceStrength(6));
    season.StrengthUpdateInterval = 0;
    EXPECT_TRUE(season.UpdatesReferenceStrength(6)) << "after every level";
}

TEST(RaraDuvavadRules, TheTownsSizeDecidesCostsAndReward)
{
    const BuilderModeConfig config{.BuildingCosts = {10, 20, 30},
                                   .Goals = {{.DisplayName = "Hamlet", .BuildingCount = 5, .CoinMultiplier = 1.25f},
                                             {.DisplayName = "Village", .BuildingCount = 10, .CoinMultiplier = 1.5f}}};
    // The first price is the one at the town's size, and the last price repeats. With one house
    // and 45 wood, the next costs 20 and the 30 after it is too much. From an empty town, 120 wood
    // pays for 10 + 20 + 30 + 30 + 30, which is five houses.
    for (const auto& [size, wood, newBuildings] : {std::array{1, 45, 1}, {0, 9, 0}, {0, 120, 5}, {5, 65, 2}})
    {
        EXPECT_EQ(config.GetPendingBuildingCount(size, wood), newBuildings);
    }
    // Each house pays 10 coins, times the multiplier of the last goal that was reached.
    for (const auto& [size, reward] : {std::pair{0, 0}, {4, 40}, {5, 62}, {7, 88}, {12, 180}})
    {
        EXPECT_EQ(config.Reward(size), reward);
    }
    EXPECT_EQ(config.NextGoal(5)->DisplayName, "Village");
    EXPECT_EQ(config.NextGoal(12), nullptr);
    // A price below one counts as one piece of wood, and so does a missing price, so 7 pieces give
    // 7 houses.
    EXPECT_EQ((BuilderModeConfig{.BuildingCosts = {0, -3}}.GetPendingBuildingCount(0, 7)), 7) << "no house is free";
    EXPECT_EQ(BuilderModeConfig{}.GetPendingBuildingCount(0, 7), 7) << "no house is free";
}

TEST(RaraDuvavadRules, AnOfferFollowsThePriceOfAnUpgrade)
{
    // An upgrade counts as at least 100 coins. Coins are rounded up to tens, and gems down.
    constexpr int gemsPerUpgrade = 20;
    const struct
    {
        float Upgrades; // that the coins pay for
        float Discount;
        int UpgradeCost;
        int Coins, Gems, Percent;
    } cases[] = {
        {1.5f, 0.25f, 250, 380, 22, 25},
        {1, 0, 30, 100, 20, 0},
        {1, 0.125f, 101, 110, 17, 12},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.UpgradeCost);
        const PremiumCurrencyConversionOfferConfig config{.UpgradeCoinsFactor = c.Upgrades, .Discount = c.Discount};
        const PremiumCurrencyToCoinsConversionOffer offer = config.MakeOffer(c.UpgradeCost, gemsPerUpgrade, {});
        EXPECT_EQ(offer.RewardedCoinsAmount, c.Coins);
        EXPECT_EQ(offer.RequiredPremiumCurrency, c.Gems);
        EXPECT_EQ(offer.DiscountPercentage, c.Percent);
    }
}

TEST(RaraDuvavadRules, ADamagedTownKeepsWhatIsWhole)
{
    using Buildings = std::vector<BuilderModeBuildingData>;
    const BuilderModeBuildingData house{{1, 0, -2}, BuilderModeBuildingType::House};
    const BuilderModeBuildingData far{{-1000, 300, 1000}, BuilderModeBuildingType::Grass};
    // A round trip alone would still pass if writing and reading changed together. The fixed text
    // makes sure that towns saved earlier can be read.
    EXPECT_EQ(SerializeBuildings(Buildings{house}), "AQAAAAAAAAD+////AQ==") << "the format of existing files";

    const std::string text = SerializeBuildings(Buildings{house, far});
    EXPECT_EQ(ReadBuildings(text), (Buildings{house, far}));
    EXPECT_EQ(ReadBuildings(text.substr(0, 27)), Buildings{house}) << "the text ends within the second house";
    EXPECT_EQ(ReadBuildings("no town at all"), Buildings{});

    const BuilderModeBuildingData underground{{0, -1, 0}}, tooFar{{1001, 0, 0}}, tooHigh{{0, 1 << 30, 0}};
    // A building outside the limits is left out without ending the reading, so the house between
    // the bad ones survives. An x of 1001 is too far, while the 1000 and -1000 above are still
    // accepted.
    EXPECT_EQ(ReadBuildings(SerializeBuildings(Buildings{underground, house, tooFar, tooHigh})), Buildings{house});
}

TEST(RaraDuvavadRules, NoTowerIsTooHighToBeKept)
{
    std::vector<BuilderModeBuildingData> tower;
    for (int storey = 0; storey < 6000; ++storey)
    {
        // The storeys reach y 5999, so a limit on height must leave room for them.
        tower.push_back({{0, storey, 0}, BuilderModeBuildingType::House});
    }
    EXPECT_EQ(ReadBuildings(SerializeBuildings(tower)), tower);
}

TEST(RaraDuvavadRules, DialsShowNoHours)
{
    // Whole hours are dropped: 3725 seconds are 62 minutes and 5 seconds and show as 2m 5s.
    // Fractions of a second are cut off and not rounded.
    for (const auto& [seconds, text] : {std::pair{75.0, "1m 15s"}, {60.0, "1m 0s"}, {59.9, "59s"}, {3725.0, "2m 5s"}})
    {
        EXPECT_EQ(BoosterButton::TimerText(TimeSpan::FromSeconds(seconds)), text);
    }
}

TEST(RaraDuvavadRules, SalesSpeedUp)
{
    // The expected pauses shrink by 0.0035 seconds for each log after index 5, which reaches 0.01
    // at index 25: 0.08 - 20 * 0.0035. From there the pause stays the same.
    for (const auto& [index, seconds] : {std::pair{5, 0.08}, {6, 0.0765}, {25, 0.01}, {99, 0.01}})
    {
        EXPECT_NEAR(SellingController::SecondsAfterLog(index), seconds, 1e-9);
    }
}
}
