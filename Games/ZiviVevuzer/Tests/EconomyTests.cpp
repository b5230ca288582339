#include "Engine/Json/Records.h"
#include "Engine/Time/Clock.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Tests/OasisTest.h"
#include "Games/ZiviVevuzer/Tests/TownPlanner.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <limits>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
constexpr int Most = std::numeric_limits<int>::max();

int PriceOf(const std::string& kind)
{
    return Mayor::Town().GetBuildingCost(Mayor::Kind(kind)).front().Amount;
}

TEST(ZiviVevuzerRecord, CommandsKeepItsSavedForm)
{
    const ResourceType wood{1};
    auto record = FromJson<ZiviVevuzerSaveState>(Json::Parse(R"({"Later": 1})"), RecordFile);
    EXPECT_FALSE((SubstractResourceSaveStateCommand{wood, 0}.Execute(record)));
    StoreBlockDataCommand{}.Execute(record);
    EXPECT_EQ(ToJson(record), Json::Parse(R"({"Blocks": [], "Later": 1})"));

    AddResourceSaveStateCommand{wood, 5}.Execute(record);
    EXPECT_FALSE((SubstractResourceSaveStateCommand{wood, 6}.Execute(record)));
    EXPECT_TRUE((SubstractResourceSaveStateCommand{wood, 5}.Execute(record)));
    IncreaseBuildingLevelCommand{"Quarry"}.Execute(record);
    IncreaseBuildingLevelCommand{"Quarry"}.Execute(record);
    StoreBlockDataCommand{{{{0, 0, 0}, "Town Hall"}, {{3, 0, -4}, "Quarry"}}}.Execute(record);
    EXPECT_EQ(ToJson(record), Json::Parse(R"({"Resources": {"1": 0},
        "Blocks": [{"Name": "Town Hall"}, {"Coordinates": {"x": 3, "z": -4, "magnitude": 5.0}, "Name": "Quarry"}],
        "BuildingLevels": {"Quarry": 2}, "Later": 1})"));
}

TEST(ZiviVevuzerRecord, DamagedNumbersReadAsTheNearestSoundOnesAndStayInStepWithTheTown)
{
    OasisTest game{
        TownRecord({"WHG"}, fmt::format(R"("1": -7, "3": {})", Most), R"("Woodcutter": -2, "Date Grove": 99)")};
    EXPECT_EQ(game.Stock("Wood"), 0);
    EXPECT_EQ(game.Level("Date Grove"), 3);

    game.Town().AddResource({game.Resource("Wood"), 50});
    game.Town().AddResource({game.Resource("Dates"), 50});
    game.Town().UpgradeBuilding(game.First("Woodcutter"));
    game.Town().UpgradeBuilding(game.First("Date Grove"));

    EXPECT_EQ(game.Stock("Wood"), 5);
    EXPECT_EQ(game.Stock("Dates"), Most);
    EXPECT_EQ(*game.SavedRecord().Resources, (std::map<int, int>{{1, 5}, {3, Most}}));
    EXPECT_EQ(game.SavedRecord().BuildingLevels->at("Woodcutter"), 1);
}

TEST(ZiviVevuzerRecord, BlocksThatCannotStandAreSkippedAndWhatIsEssentialComesBack)
{
    OasisTest game{R"({"Resources": {"1": 0}, "Blocks": [{"Name": "Clay Hut"}, {"Name": "Quarry"},
        {"Name": "Pyramid", "Coordinates": {"x": 1}}, {"Name": "Clay Hut", "Coordinates": {"x": 1, "y": -1}},
        {"Name": "Clay Hut", "Coordinates": {"x": 6}}, {"Name": "Clay Hut", "Coordinates": {"y": 2147483647}},
        {"Name": "Town Hall", "Coordinates": {"x": 5}}]})"};

    EXPECT_EQ(game.CountLogged("is skipped"), 6);
    EXPECT_EQ(*game.SavedRecord().Blocks,
              (std::vector<ZiviVevuzerBlockData>{
                  {{0, 0, 0}, "Clay Hut"}, {{0, 0, 1}, "Town Hall"}, {{-1, 0, 0}, "Woodcutter"}}));
    EXPECT_EQ(game.Stock("Wood"), 30) << "who has nothing begins anew";
}

TEST(ZiviVevuzerEconomy, PricesGrowWithEachCopyRoundToEvenAndNeverOverflow)
{
    OasisTest game{TownRecord({"WHt"})};
    EXPECT_EQ(PriceOf("Clay Hut"), 8);
    EXPECT_EQ(PriceOf("Woodcutter"), 22);
    EXPECT_EQ(PriceOf("Stone House"), 22);

    for (int storey = 0; storey < 230; ++storey)
    {
        game.Town().Blocks().CreateNewBlock(game.Town().Settings().FindPrefab("Well"), {}, {2, storey, 2}, false);
        ASSERT_GE(PriceOf("Well"), storey < 50 ? 75 : Most);
    }
}

TEST(ZiviVevuzerEconomy, StoresAndYieldsFollowLevelAndCopiesInSinglePrecision)
{
    OasisTest game{TownRecord({"WGG", "QHQ", "Q.S"}, {}, R"("Town Hall": 2, "Woodcutter": 3, "Date Grove": 1)")};
    EXPECT_EQ(game.Works("Woodcutter").ResourceStorageCap(), 382);
    EXPECT_EQ(game.Works("Woodcutter").GetGenerationAmount(), 4);
    EXPECT_EQ(game.Works("Date Grove").GetGenerationAmount(), 10);
    EXPECT_EQ(game.Works("Quarry").GetGenerationAmount(), 12);
    EXPECT_EQ(game.Kind("Market").Production()->GetGenerationAmount(), 4) << "of a first copy";
}

TEST(ZiviVevuzerEconomy, ABatchWaitsForAVillagerThenForItsCostAndHalfTheHandsTakeTwiceAsLong)
{
    OasisTest game{TownRecord({"WHM"}, R"("3": 7)", R"("Town Hall": 3)")};
    BlockProduction& market = game.Works("Market");
    const auto shows = [&](const char* part) { return game.PanelPart(game.First("Market"), part).IsActive(); };
    game.Advance(2);
    EXPECT_TRUE(shows("_needVillagersIndicator"));
    EXPECT_EQ(market.GetProductionTimeText(), "Assign villagers!");

    market.TryAddVillager();
    game.Advance(2);
    EXPECT_FALSE(shows("_needVillagersIndicator"));
    EXPECT_TRUE(shows("_needResourceIndicator"));
    EXPECT_EQ(market.GetProductionTimeText(), "Every 30s");

    game.Town().AddResource({game.Resource("Dates"), 2});
    ASSERT_TRUE(game.AdvanceUntil([&] { return game.Stock("Dates") == 1; }, 1.1));
    game.Advance(29.5);
    EXPECT_EQ(market.StoredResources(), 0);
    game.Advance(1.6);
    EXPECT_EQ(market.StoredResources(), 4);
}

TEST(ZiviVevuzerEconomy, AFullStoreRestsUntilItIsEmptiedAndTheBarNeverShowsWhatWasSpentMeanwhile)
{
    OasisTest game{TownRecord({"GGG", "WHG", "G.G"}, R"("3": 1)")};
    ZiviVevuzerBlock& grove = game.At(1, -1);
    game.Advance(45);
    ASSERT_EQ(grove.Production()->StoredResources(), 58);

    game.Collect(grove);
    game.Town().DeductResource({game.Resource("Dates"), 11}, true);
    game.Advance(1.5);
    EXPECT_EQ(game.TextOf("_resourceList/Dates"), "48");
    EXPECT_FALSE(game.PanelPart(grove, "_resourceIndicator").IsActive());
    game.Advance(10);
    EXPECT_EQ(grove.Production()->StoredResources(), 19);
}

TEST(ZiviVevuzerEconomy, AnUpgradeCountsAtOnceAndAllCopiesRestUntilItsOneTimerEnds)
{
    OasisTest game{TownRecord({"WHW"}, R"("1": 45)")};
    ZiviVevuzerBlock& tapped = game.At(1, 0);
    ZiviVevuzerBlock& other = game.At(-1, 0);
    other.Production()->TryAddVillager();
    ASSERT_TRUE(game.AdvanceUntil([&] { return other.Production()->StoredResources() == 8; }, 11));

    game.Town().UpgradeBuilding(tapped);
    game.Advance(9.5);
    EXPECT_EQ(game.Stock("Wood"), 8) << "the store was handed out";
    EXPECT_EQ(game.Town().Villagers().IdleCount(), 2);
    EXPECT_EQ(game.SavedRecord().BuildingLevels->at("Woodcutter"), 1);
    EXPECT_FALSE(tapped.Ready() || other.Ready());
    EXPECT_TRUE(game.PanelPart(tapped, "_timerParent").IsActive());
    EXPECT_FALSE(game.PanelPart(other, "_timerParent").IsActive());

    game.Advance(1);
    EXPECT_TRUE(tapped.Ready() && other.Ready());
    EXPECT_TRUE(other.GetNode().FindBelow("Stage2")->IsActive());
    EXPECT_EQ(other.Production()->ResourceStorageCap(), 179);
}

TEST(ZiviVevuzerEconomy, CopiesThatAreBuiltDuringAnUpgradeOfTheirKindWaitForThatToo)
{
    OasisTest game{TownRecord({"W.H", "..."}, R"("1": 500)")};
    const auto build = [&](Vector3Int cell) -> const ZiviVevuzerBlock&
    { return game.Town().Blocks().CreateNewBlock(game.Town().Settings().FindPrefab("Woodcutter"), {}, cell, true); };
    const ZiviVevuzerBlock& before = build({0, 0, 0});
    game.Town().UpgradeBuilding(game.First("Woodcutter"));
    game.Advance(2);
    const ZiviVevuzerBlock& after = build({0, 0, 1});
    game.Advance(7.5);
    EXPECT_FALSE(before.Ready() || after.Ready()) << "The next upgrade would end together with this one.";
    game.Advance(1);
    EXPECT_TRUE(before.Ready() && after.Ready());
}

TEST(ZiviVevuzerEconomy, TheHallNeedsItsBuildingsAndAnyUpgradeThatEndsMeanwhileOpensTheLand)
{
    OasisTest game{TownRecord({".1.", "WHW", "..."}, R"("1": 85, "3": 10)")};
    ZiviVevuzerBlock& hall = game.First("Town Hall");
    EXPECT_FALSE(game.Town().CanUpgradeBuilding(hall));
    game.Town().Blocks().CreateNewBlock(game.Town().Settings().FindPrefab("Clay Hut"), {}, {1, 0, 1}, false);
    game.Town().UpdateResourceUI();
    EXPECT_EQ(game.CountLogged("Show upgrade notification: Truefor Town Hall"), 1);

    game.Town().UpgradeBuilding(hall);
    EXPECT_TRUE(game.Town().BuildingIsUnlocked(game.Kind("Quarry")));
    game.Town().UpgradeBuilding(game.First("Woodcutter"));
    game.SkipTimer(game.First("Woodcutter"));
    game.Advance(3);
    EXPECT_FALSE(hall.Ready());
    EXPECT_GT(game.OpenSpaces(), 25);
}

TEST(ZiviVevuzerEconomy, TheHallShowsAtTheEndOfAnUpgradeThatTheNextIsAffordable)
{
    OasisTest game{TownRecord({"1Q1", "WHW"}, R"("1": 190, "2": 60, "3": 70)", R"("Woodcutter": 1)")};
    ZiviVevuzerBlock& hall = game.First("Town Hall");
    game.Town().UpgradeBuilding(hall);
    game.SkipTimer(hall);
    game.Advance(0.5);
    EXPECT_TRUE(game.PanelPart(hall, "_upgradeNotification").IsActive());
}

TEST(ZiviVevuzerEconomy, SettingsThatDivideCountAsOneAtLeast)
{
    OasisTest game{TownRecord({"WH2"}),
                   {.Assets = R"({"key": "ZiviVevuzer/Settings", "ZiviVevuzerGeneralSettings": {
                        "BuildablePrefabs": ["ZiviVevuzer/ClayHut", "ZiviVevuzer/Woodcutter"],
                        "OtherBlockPrefabs": ["ZiviVevuzer/TownHall"], "MaxVisibleVillagers": 2,
                        "BlocksNeededPerVillager": 0, "AmountOfSecondsSkippedPerPremiumCurrency": -5,
                        "GroundSpaceUnlockBuilding": "ZiviVevuzer/TownHall", "TownHallBlock": "ZiviVevuzer/TownHall"}})",
                    .ExpectedErrors = {"BlocksNeededPerVillager", "AmountOfSecondsSkippedPerPremiumCurrency"}}};
    game.Advance(10);
    EXPECT_EQ(game.TextOf("ZiviVevuzerUI/_villagerCount"), "2/3") << "the capacity is shown without its limit";
    EXPECT_EQ(game.Town().GetSkipCostForSeconds(7), 8);
    EXPECT_EQ(game.CountLogged("It counts as 1"), 2);
}

TEST(ZiviVevuzerEconomy, TimesReadAsOnAClock)
{
    EXPECT_EQ(TimeData::FromSeconds(7).ToString(), "0:07");
    EXPECT_EQ(TimeData::FromSeconds(3723).ToString(), "1:02:03");
    EXPECT_EQ((TimeData{1, 0, 0}.SubtractSeconds(1).ToString()), "59:59");
    EXPECT_EQ((TimeData{0, 1, 30}.ToTimeSpan()), TimeSpan::FromSeconds(90));
}

TEST(ZiviVevuzerContent, EveryLevelUncoversPalmsAndRocksAndUnlocksSomething)
{
    OasisTest game;
    std::map<std::string, std::array<int, 6>> found;
    for (const auto& block : game.Town().Blocks().All())
    {
        ++found[block->BlockName()].at(game.Town().Ground().SpaceBelow(block->Coordinates)->UnlockLevel());
    }
    EXPECT_EQ(found.size(), 4u) << "nothing else is hidden, for it would count";
    EXPECT_EQ(found["Palm"][0], 8);
    for (int level = 1; level <= 5; ++level)
    {
        SCOPED_TRACE(level);
        for (const int count : {found["Palm"][level], found["Rock"][level]})
        {
            EXPECT_TRUE(count >= 3 && count <= 5) << count;
        }
        EXPECT_TRUE(std::ranges::any_of(game.Town().BuildableBlockPrefabs(), [&](const auto& kind)
                                        { return kind->RequiredTownHallLevelToUnlock() == level; }));
    }
}

TEST(ZiviVevuzerPacing, TheLastLevelTakesAboutHalfAnHourAndLeavesRoomForItsBathHouse)
{
    OasisTest game;
    Shared::DealWithMetaLayer(game);
    TownPlanner planner{game};
    for (const double minutes : {1.5, 6.0, 12.0, 19.0, 31.0})
    {
        planner.ReachNextLevel();
        EXPECT_NEAR(game.GetEngine().GetClock().Now() / 60, minutes, 0.4 + 0.2 * minutes);
    }
    planner.Buy("Bath House");

    EXPECT_EQ(game.OpenSpaces(), 11 * 11);
    EXPECT_EQ(game.Town().Villagers().Count(), 19);
    const ZiviVevuzerSaveState saved = game.SavedRecord();
    EXPECT_EQ(*saved.Blocks, game.Town().Blocks().Layout());
    EXPECT_EQ(saved.ResourceCountFor(*game.Resource("Gold")), game.Stock("Gold"));
}

TEST(ZiviVevuzerContent, TheFullestTownIsAsFullAsItSays)
{
    OasisTest game{FullestTown()};
    EXPECT_EQ(game.Town().Blocks().All().size(), 90u);
    EXPECT_EQ(
        game.Town().Blocks().Where([](const ZiviVevuzerBlock& block) { return block.Production() != nullptr; }).size(),
        15u);
    game.Advance(9);
    EXPECT_EQ(game.Town().Villagers().Count(), 27);
}
}
}
