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

TEST(RaraDuvavadRules, CostsAndValuesGrowBeyondTheirListsAndSaturate)
{
    const EconomyConfig economy{
        .StrengthUpgradeCosts = {100, 200, 400}, .CapacityUpgradeCosts = {}, .CostMultiplierPerLateUpgrade = 1.5f};
    for (const auto& [level, cost] : {std::pair{0, 100}, {2, 400}, {3, 600}, {5, 1350}, {Most, Most}})
    {
        EXPECT_EQ(economy.GetUpgradeCost(level, economy.StrengthUpgradeCosts), cost);
    }
    EXPECT_EQ(economy.GetUpgradeCost(4, {}), 0);

    PlayerCharacterConfig player;
    player.StrengthValues = {10, 20, 30};
    player.StrengthIncreasePerLevel = 7.5f;
    for (const auto& [level, strength] : {std::pair{2, 30}, {3, 38}, {5, 52}, {Most, Most}})
    {
        EXPECT_EQ(player.StrengthAt(level), strength);
    }
}

TEST(RaraDuvavadRules, LaterSeasonsPayMoreForALog)
{
    for (const auto& [reward, season, price] :
         {std::array{3, 0, 3}, {3, 1, 14}, {3, 2, 27}, {1, 1, 4}, {5, 1, 22}, {8, Most, Most}})
    {
        EXPECT_EQ(EconomyConfig{}.GetLogPrice(reward, season), price);
    }
}

TEST(RaraDuvavadRules, AFifthOfTheHealthIsADamageState)
{
    for (const auto& [health, state] :
         {std::pair{50.0f, 4}, {41.0f, 4}, {40.0f, 3}, {25.0f, 2}, {10.0f, 0}, {-70.0f, 0}})
    {
        EXPECT_EQ(TreeConfig::DamageState(health, 50), state);
    }
    EXPECT_EQ(TreeConfig::DamageState(5, 0), 0);
}

TEST(RaraDuvavadRules, TreesCatchUpEveryFewLevels)
{
    LevelCollectionConfig season{std::vector<AssetKey<LevelConfig>>(10), 3};
    EXPECT_EQ(season.IndexAfter(23), 3);
    EXPECT_TRUE(season.EndsSeason(29));
    EXPECT_TRUE(season.UpdatesReferenceStrength(5));
    EXPECT_FALSE(season.UpdatesReferenceStrength(6));
    season.StrengthUpdateInterval = 0;
    EXPECT_TRUE(season.UpdatesReferenceStrength(6));
    EXPECT_FALSE(LevelCollectionConfig{}.EndsSeason(0));
}

TEST(RaraDuvavadRules, TheTownsSizeDecidesCostsAndReward)
{
    const BuilderModeConfig config{{10, 20, 30}, {{"Hamlet", 5, 1.25f}, {"Village", 10, 1.5f}}};
    for (const auto& [size, wood, count] : {std::array{1, 45, 1}, {0, 9, 0}, {0, 120, 5}, {5, 65, 2}})
    {
        EXPECT_EQ(config.GetPendingBuildingCount(size, wood), count);
    }
    for (const auto& [size, reward] : {std::pair{0, 0}, {4, 40}, {5, 62}, {7, 88}, {12, 180}})
    {
        EXPECT_EQ(config.Reward(size), reward);
    }
    EXPECT_EQ(config.NextGoal(5)->DisplayName, "Village");
    EXPECT_EQ(config.NextGoal(12), nullptr);
    EXPECT_EQ((BuilderModeConfig{{0, -3}, {}}.GetPendingBuildingCount(0, 7)), 7);
    EXPECT_EQ(BuilderModeConfig{}.GetPendingBuildingCount(0, 7), 7);
}

TEST(RaraDuvavadRules, AnOfferIsWorthTheDearerUpgrade)
{
    const auto offer = [](float factor, float discount, int cost)
    {
        const auto made =
            PremiumCurrencyConversionOfferConfig{.UpgradeCoinsFactor = factor, .Discount = discount}.MakeOffer(cost, 20,
                                                                                                               {});
        return std::array{made.RewardedCoinsAmount, made.RequiredPremiumCurrency, made.DiscountPercentage};
    };
    EXPECT_EQ(offer(1.5f, 0.25f, 250), (std::array{380, 22, 25}));
    EXPECT_EQ(offer(1, 0, 30), (std::array{100, 20, 0}));
    EXPECT_EQ(offer(1, 0.125f, 101), (std::array{110, 17, 12}));
}

TEST(RaraDuvavadRules, ADamagedTownKeepsWhatIsWhole)
{
    using Buildings = std::vector<BuilderModeBuildingData>;
    const BuilderModeBuildingData house{{1, 0, -2}, BuilderModeBuildingType::House};
    const BuilderModeBuildingData far{{-1000, 300, 1000}, BuilderModeBuildingType::Grass};
    EXPECT_EQ(SerializeBuildings(Buildings{house}), "AQAAAAAAAAD+////AQ==");

    const std::string text = SerializeBuildings(Buildings{house, far});
    EXPECT_EQ(ReadBuildings(text), (Buildings{house, far}));
    EXPECT_EQ(ReadBuildings(text.substr(0, 27)), Buildings{house});
    EXPECT_EQ(ReadBuildings("no town at all"), Buildings{});
    EXPECT_EQ(ReadBuildings(SerializeBuildings(Buildings{{{0, -1, 0}}, house, {{1001, 0, 0}}, {{0, 1 << 30, 0}}})),
              Buildings{house});
}

TEST(RaraDuvavadRules, NoTowerIsTooHighToBeKept)
{
    std::vector<BuilderModeBuildingData> tower;
    for (int storey = 0; storey < 6000; ++storey)
    {
        tower.push_back({{0, storey, 0}, BuilderModeBuildingType::House});
    }
    EXPECT_EQ(ReadBuildings(SerializeBuildings(tower)), tower);
}

TEST(RaraDuvavadRules, DialsShowNoHoursAndSalesSpeedUp)
{
    for (const auto& [seconds, text] : {std::pair{75.0, "1m 15s"}, {60.0, "1m 0s"}, {59.9, "59s"}, {3725.0, "2m 5s"}})
    {
        EXPECT_EQ(BoosterButton::TimerText(TimeSpan::FromSeconds(seconds)), text);
    }
    for (const auto& [index, seconds] : {std::pair{5, 0.08}, {6, 0.0765}, {25, 0.01}, {99, 0.01}})
    {
        EXPECT_NEAR(SellingController::SecondsAfterLog(index), seconds, 1e-9);
    }
}
}
