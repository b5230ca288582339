/*
 * Checks the town's saved record, prices, yields, timers and pace against numbers worked out by
 * hand. The tests of the commands and of clock times need no game. The others start one, often
 * from a small `TownRecord`, act on the town directly or through the mayor's touches, let game
 * time pass, and then compare the stock, the panels and the saved record. The numbers follow from
 * the game's content, so a change of its balance changes them as well.
 */
#include "Engine/Json/Records.h"
#include "Engine/Time/Clock.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Tests/OasisTest.h"
#include "Games/ZiviVevuzer/Tests/TownPlanner.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <array>
#include <limits>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
constexpr int Most = std::numeric_limits<int>::max();

// Compares only the first resource of the price, so the kind must cost something.
int PriceOf(const std::string& kind)
{
    return Mayor::Town().GetBuildingCost(Mayor::Kind(kind)).front().Amount;
}

TEST(ZiviVevuzerRecord, CommandsKeepItsSavedForm)
{
    const ResourceType wood{1};
    // `Later` is a key that the record doesn't know. It must survive each reading and writing, as
    // the comparisons below show.
    auto record = FromJson<ZiviVevuzerSaveState>(Json::Parse(R"({"Later": 1})"), RecordFile);
    // A refused payment must not leave an entry either: the JSON below has no `Resources`,
    // although an empty list of blocks is written.
    EXPECT_FALSE((SubstractResourceSaveStateCommand{wood, 0}.Execute(record))) << "the player has never had any";
    StoreBlockDataCommand{}.Execute(record);
    EXPECT_EQ(ToJson(record), Json::Parse(R"({"Blocks": [], "Later": 1})"));

    AddResourceSaveStateCommand{wood, 5}.Execute(record);
    // Taking 6 from 5 changes nothing, so the 5 can still be taken afterwards. The resource then
    // stays in the record with 0.
    EXPECT_FALSE((SubstractResourceSaveStateCommand{wood, 6}.Execute(record)));
    EXPECT_TRUE((SubstractResourceSaveStateCommand{wood, 5}.Execute(record)));
    IncreaseBuildingLevelCommand{"Quarry"}.Execute(record);
    IncreaseBuildingLevelCommand{"Quarry"}.Execute(record);
    // The hall at the origin loses its coordinates altogether, and the quarry only its y. The
    // length of 3, 0, -4 is the root of 9 + 16, which is 5.
    StoreBlockDataCommand{{{{0, 0, 0}, "Town Hall"}, {{3, 0, -4}, "Quarry"}}}.Execute(record);
    EXPECT_EQ(ToJson(record), Json::Parse(R"({"Resources": {"1": 0},
        "Blocks": [{"Name": "Town Hall"}, {"Coordinates": {"x": 3, "z": -4, "magnitude": 5.0}, "Name": "Quarry"}],
        "BuildingLevels": {"Quarry": 2}, "Later": 1})"))
        << "vectors are saved without zeros, and with their length";
}

TEST(ZiviVevuzerRecord, DamagedNumbersReadAsTheNearestSoundOnesAndStayInStepWithTheTown)
{
    OasisTest game{TownRecord({"WHG"}, {{"Wood", -7}, {"Dates", Most}}, {{"Woodcutter", -2}, {"Date Grove", 99}})};
    EXPECT_EQ(game.Stock("Wood"), 0);
    EXPECT_EQ(game.Level("Date Grove"), 3) << "its last level";

    // If the record still held -7, adding 50 would make 43 there, too little for the price of 45.
    // The repaired 0 gives 50 and leaves 5 in the town and in the record alike.
    game.Town().AddResource({game.Resource("Wood"), 50});
    game.Town().AddResource({game.Resource("Dates"), 50});
    game.Town().UpgradeBuilding(game.First("Woodcutter"));
    game.Town().UpgradeBuilding(game.First("Date Grove"));

    EXPECT_EQ(game.Stock("Wood"), 50 - 45) << "only the woodcutter could be upgraded";
    // The dates were at the largest `int` already, so adding 50 must stop there instead of
    // wrapping around.
    EXPECT_EQ(game.Stock("Dates"), Most);
    EXPECT_EQ(*game.SavedRecord().Resources, (std::map<int, int>{{1, 5}, {3, Most}}));
    EXPECT_EQ(game.SavedRecord().BuildingLevels->at("Woodcutter"), 1);
}

TEST(ZiviVevuzerRecord, BlocksThatCannotStandAreSkippedAndWhatIsEssentialComesBack)
{
    // After the first hut: a block in its cell, one of an unknown kind, one below the ground, one beside it, one much
    // too high, and a town hall that would be hidden on locked ground.
    OasisTest game{R"({"Resources": {"1": 0}, "Blocks": [{"Name": "Clay Hut"}, {"Name": "Quarry"},
        {"Name": "Pyramid", "Coordinates": {"x": 1}}, {"Name": "Clay Hut", "Coordinates": {"x": 1, "y": -1}},
        {"Name": "Clay Hut", "Coordinates": {"x": 6}}, {"Name": "Clay Hut", "Coordinates": {"y": 2147483647}},
        {"Name": "Town Hall", "Coordinates": {"x": 5}}]})"};

    // The open land of a new town reaches from -2 to 2, and the whole land from -5 to 5. So x = 6
    // is beside the ground, while x = 5 is on it but locked.
    EXPECT_EQ(game.CountLogged("is skipped"), 6);
    // Only the first hut is kept from the record. The hall and the woodcutter are the essential
    // blocks, built again on free cells next to it.
    EXPECT_EQ(*game.SavedRecord().Blocks,
              (std::vector<ZiviVevuzerBlockData>{
                  {{0, 0, 0}, "Clay Hut"}, {{0, 0, 1}, "Town Hall"}, {{-1, 0, 0}, "Woodcutter"}}));
    EXPECT_EQ(game.Stock("Wood"), 30) << "who has nothing begins anew";
}

TEST(ZiviVevuzerEconomy, PricesGrowWithEachCopyRoundToEvenAndNeverOverflow)
{
    // One woodcutter and two stone houses stand, so their next copies cost 1.5 and 1.5 * 1.5 times
    // the base. Both come to 22.5, which rounding half up would make 23.
    OasisTest game{TownRecord({"WHt"})};
    EXPECT_EQ(PriceOf("Clay Hut"), 8) << "of the first copy";
    EXPECT_EQ(PriceOf("Woodcutter"), 22) << "15 * 1.5 = 22.5";
    EXPECT_EQ(PriceOf("Stone House"), 22) << "10 * 1.5 * 1.5 = 22.5";

    constexpr int priceOfSecondWell = 75;
    // The price exceeds an `int` after some 45 wells, and even a `float` after some 210.
    for (int storey = 0; storey < 230; ++storey)
    {
        game.Place("Well", {2, storey, 2});
        // After storey 0 one well stands, so the price is that of the second. Up to storey 49, the
        // bound catches a price that wraps around. From storey 50 on, the price must be exactly
        // the largest `int`, since none is greater.
        ASSERT_GE(PriceOf("Well"), storey < 50 ? priceOfSecondWell : Most);
    }
}

// The yields below fit one rule: the base, plus base * 1.1 * (1 + 1.3 * level) for each further
// copy. Two groves at level 1 give 3 + 3.3 * 2.3 = 10.59, so 10. The store grows with the level
// even for a single copy.
TEST(ZiviVevuzerEconomy, StoresAndYieldsFollowLevelAndCopies)
{
    OasisTest game{TownRecord({"WGG", "QHQ", "Q.S"}, {}, {{"Town Hall", 2}, {"Woodcutter", 3}, {"Date Grove", 1}})};
    // Fractions are cut off.
    EXPECT_EQ(game.Works("Woodcutter").ResourceStorageCap(), 382) << "78 * (1 + 3 * 1.3)";
    EXPECT_EQ(game.Works("Woodcutter").GetGenerationAmount(), 4) << "without a second copy, its level adds nothing";
    EXPECT_EQ(game.Works("Date Grove").GetGenerationAmount(), 10) << "3 + 3 * 1.1 * (1 + 1.3)";
    EXPECT_EQ(game.Works("Quarry").GetGenerationAmount(), 12) << "4 + 4 * 2 * 1.1";
    // No market stands here, so the template itself is asked, and it must answer without a copy in
    // the town.
    EXPECT_EQ(game.Kind("Market").Production()->GetGenerationAmount(), 4) << "of a first copy";
}

TEST(ZiviVevuzerEconomy, ABatchWaitsForAVillagerThenForItsCostAndHalfTheHandsTakeTwiceAsLong)
{
    constexpr int batchPrice = 8;
    // One date is missing for the first batch, so that the need for villagers and the need for
    // dates show one after the other.
    OasisTest game{TownRecord({"WHM"}, {{"Dates", batchPrice - 1}}, {{"Town Hall", 3}})};
    BlockProduction& market = game.Works("Market");
    const auto shows = [&](const char* part) { return game.PanelPart(game.First("Market"), part).IsActive(); };
    game.Advance(2);
    EXPECT_TRUE(shows("_needVillagersIndicator"));
    EXPECT_EQ(market.GetProductionTimeText(), "Assign villagers!");

    market.TryAddVillager();
    game.Advance(2);
    EXPECT_FALSE(shows("_needVillagersIndicator"));
    EXPECT_TRUE(shows("_needResourceIndicator"));
    EXPECT_EQ(market.GetProductionTimeText(), "Every 30s") << "two villagers would need 15";

    game.Town().AddResource({game.Resource("Dates"), 2});
    // 7 + 2 - 8 leaves 1: the price is taken when the batch begins, not when it is done. The
    // checks after 29.5 and 31.1 seconds then enclose its 30 seconds.
    ASSERT_TRUE(game.AdvanceUntil([&] { return game.Stock("Dates") == 1; }, 1.1));
    game.Advance(29.5);
    EXPECT_EQ(market.StoredResources(), 0);
    game.Advance(1.6);
    EXPECT_EQ(market.StoredResources(), 4);
}

TEST(ZiviVevuzerEconomy, AFullStoreRestsUntilItIsEmptiedAndTheBarNeverShowsWhatWasSpentMeanwhile)
{
    OasisTest game{TownRecord({"GGG", "WHG", "G.G"}, {{"Dates", 1}})};
    ZiviVevuzerBlock& grove = game.At(1, -1);
    game.Advance(45);
    // Six groves yield 19 in each batch. Three batches make 57, and the fourth, at about 40
    // seconds, would make 76 but is cut to the cap of 58.
    ASSERT_EQ(grove.Production()->StoredResources(), 58) << "it is full";

    game.Collect(grove);
    // Spent right after the tap, so a bar that counted up to the collected sum alone would end at
    // 59.
    game.Town().DeductResource({game.Resource("Dates"), 11}, /*updateUI=*/true);
    game.Advance(1.5);
    EXPECT_EQ(game.TextOf("_resourceList/Dates"), "48") << "1 + 58 - 11";
    EXPECT_FALSE(game.PanelPart(grove, "_resourceIndicator").IsActive());
    // Some 9.5 seconds after the store was emptied it must still be empty. The full store has not
    // worked ahead, and the new batch starts from its beginning.
    game.Advance(8);
    EXPECT_EQ(grove.Production()->StoredResources(), 0) << "a batch takes 10 seconds";
    game.Advance(2);
    EXPECT_EQ(grove.Production()->StoredResources(), 19) << "one batch: 3 + 3 * 1.1 * 5";
}

TEST(ZiviVevuzerEconomy, AnUpgradeCountsAtOnceAndAllCopiesRestUntilItsOneTimerEnds)
{
    OasisTest game{TownRecord({"WHW"}, {{"Wood", 45}})};
    ZiviVevuzerBlock& tapped = game.At(1, 0);
    ZiviVevuzerBlock& other = game.At(-1, 0);
    other.Production()->TryAddVillager();
    // Two copies at level 0 yield 4 + 4 * 1.1 = 8.4, so 8. Only `other` has a villager, which
    // shows below that an upgrade of `tapped` reaches it too.
    ASSERT_TRUE(game.AdvanceUntil([&] { return other.Production()->StoredResources() == 8; }, 11));

    game.Town().UpgradeBuilding(tapped);
    game.Advance(9.5); // the upgrade takes 10 seconds
    // The upgrade takes all 45, then the 8 from the store of `other` are added. Its villager is
    // released as well, and the level is saved before the timer ends.
    EXPECT_EQ(game.Stock("Wood"), 8) << "the store was handed out";
    EXPECT_EQ(game.Town().Villagers().IdleCount(), Everybody);
    EXPECT_EQ(game.SavedRecord().BuildingLevels->at("Woodcutter"), 1);
    EXPECT_FALSE(tapped.Ready() || other.Ready());
    EXPECT_TRUE(game.PanelPart(tapped, "_timerParent").IsActive());
    EXPECT_FALSE(game.PanelPart(other, "_timerParent").IsActive());

    game.Advance(1);
    EXPECT_TRUE(tapped.Ready() && other.Ready());
    EXPECT_TRUE(other.GetNode().FindBelow("Stage2")->IsActive());
    EXPECT_EQ(other.Production()->ResourceStorageCap(), 179) << "78 * (1 + 1.3)";
}

TEST(ZiviVevuzerEconomy, TheHallNeedsItsBuildingsAndAnyUpgradeThatEndsMeanwhileOpensTheLand)
{
    // The player can pay for one upgrade of the hall, and one of the woodcutters.
    OasisTest game{TownRecord({".1.", "WHW", "..."}, {{"Wood", 40 + 45}, {"Dates", 10}})};
    ZiviVevuzerBlock& hall = game.First("Town Hall");
    EXPECT_FALSE(game.Town().CanUpgradeBuilding(hall)) << "it needs two huts";
    // With the hut in the map, this second one meets the need of the hall. The resources were
    // there from the start.
    game.Place("Clay Hut", {1, 0, 1});
    game.Town().UpdateResourceUI();
    EXPECT_EQ(game.CountLogged("Show upgrade notification: Truefor Town Hall"), 1);

    game.Town().UpgradeBuilding(hall);
    // The new level unlocks kinds at once, while the timer of the hall still runs.
    EXPECT_TRUE(game.Town().BuildingIsUnlocked(game.Kind("Quarry")));
    game.Town().UpgradeBuilding(game.First("Woodcutter"));
    game.SkipTimer(game.First("Woodcutter"));
    game.Advance(3);
    // The order matters: the hall must still be under construction when the woodcutter is done.
    // The land then opens by the level that the hall has already, not by its own timer.
    EXPECT_FALSE(hall.Ready());
    EXPECT_GT(game.OpenSpaces(), Mayor::FirstLand);
}

TEST(ZiviVevuzerEconomy, TheHallShowsAtTheEndOfAnUpgradeThatTheNextIsAffordable)
{
    // What the first two upgrades cost together.
    OasisTest game{TownRecord({"1Q1", "WHW"}, {{"Wood", 190}, {"Stone", 60}, {"Dates", 70}}, {{"Woodcutter", 1}})};
    ZiviVevuzerBlock& hall = game.First("Town Hall");
    // The first upgrade takes 40 of the 190 wood, so 150 is left for the next. The test adds
    // nothing afterwards: the notification has to appear without new income.
    game.Town().UpgradeBuilding(hall);
    game.SkipTimer(hall);
    game.Advance(0.5);
    EXPECT_TRUE(game.PanelPart(hall, "_upgradeNotification").IsActive());
}

TEST(ZiviVevuzerEconomy, SettingsThatDivideCountAsOneAtLeast)
{
    // `StartingVillagers` is left out and stays at 1. With a divisor of 1, the two huts add two
    // more, so the capacity is 3, while `MaxVisibleVillagers` lets only 2 live in town.
    OasisTest game{TownRecord({"WH2"}),
                   {.Assets = R"({"key": "ZiviVevuzer/Settings", "ZiviVevuzerGeneralSettings": {
                        "BuildablePrefabs": ["ZiviVevuzer/ClayHut", "ZiviVevuzer/Woodcutter"],
                        "OtherBlockPrefabs": ["ZiviVevuzer/TownHall"], "MaxVisibleVillagers": 2,
                        "BlocksNeededPerVillager": 0, "AmountOfSecondsSkippedPerPremiumCurrency": -5,
                        "GroundSpaceUnlockBuilding": "ZiviVevuzer/TownHall", "TownHallBlock": "ZiviVevuzer/TownHall"}})",
                    .ExpectedErrors = {"BlocksNeededPerVillager", "AmountOfSecondsSkippedPerPremiumCurrency"}}};
    game.Advance(10);
    EXPECT_EQ(game.TextOf("ZiviVevuzerUI/_villagerCount"), "2/3") << "the capacity is shown without its limit";
    // 7 / 1 + 1 = 8.
    EXPECT_EQ(game.Town().GetSkipCostForSeconds(7), 8) << "one for each second, and one more";
    // `AtLeastOne` logs at each call, so two messages in all show that the settings are not
    // checked again whenever they are used.
    EXPECT_EQ(game.CountLogged("It counts as 1"), 2);
}

TEST(ZiviVevuzerEconomy, TimesReadAsOnAClock)
{
    // Minutes get a leading zero only after hours: 3723 is 3600 + 2 * 60 + 3.
    EXPECT_EQ(TimeData::FromSeconds(7).ToString(), "0:07");
    EXPECT_EQ(TimeData::FromSeconds(3723).ToString(), "1:02:03");
    EXPECT_EQ((TimeData{1, 0, 0}.SubtractSeconds(1).ToString()), "59:59");
    EXPECT_EQ((TimeData{0, 1, 30}.ToTimeSpan()), TimeSpan::FromSeconds(90));
}

TEST(ZiviVevuzerContent, EveryLevelUncoversPalmsAndRocksAndUnlocksSomething)
{
    OasisTest game;
    std::map<std::string, std::array<int, 6>> found; // how many of each kind lie on ground of each unlock level
    for (const auto& block : game.Town().Blocks().All())
    {
        // A new kind starts with zeros in all six places. `at` throws if a space has an unlock
        // level above 5.
        ++found[block->BlockName()].at(game.Town().Ground().SpaceBelow(block->Coordinates)->UnlockLevel());
    }
    // This must come before the lookups below, because `[]` would add a missing kind and so change
    // the size.
    EXPECT_EQ(found.size(), 4u) << "palms, rocks, hall and woodcutter: a hidden building would raise its kind's price";
    EXPECT_EQ(found["Palm"][0], 8) << "the wood for a new player's first buildings";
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
    // Minutes on the game's clock since the start, not for each level. The margin grows with them:
    // 0.7 around 1.5, and 6.6 around 31, so the last level may come between 24.4 and 37.6.
    for (const double minutes : {1.5, 6.0, 12.0, 19.0, 31.0})
    {
        planner.ReachNextLevel();
        EXPECT_NEAR(game.GetEngine().GetClock().Now() / 60, minutes, 0.4 + 0.2 * minutes);
    }
    planner.Buy("Bath House");

    EXPECT_EQ(game.OpenSpaces(), Mayor::WholeLand);
    EXPECT_EQ(game.Town().Villagers().Count(), 19) << "the first two, and one for every two houses";
    const ZiviVevuzerSaveState saved = game.SavedRecord();
    // After half an hour of play, the record must still agree with the town, block by block.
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
    // Gives the villagers time to arrive. 51 / 2 is 25 with the remainder dropped, and the first
    // two make 27.
    game.Advance(9);
    EXPECT_EQ(game.Town().Villagers().Count(), 27) << "the first two, and one for every two of 51 houses";
}
}
}
