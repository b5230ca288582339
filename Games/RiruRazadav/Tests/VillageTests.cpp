/*
 * Checks how villagers find land, farm it, earn coins and wear the player's hat. The towns are
 * laid from cells, and the tests then let time pass or touch blocks, and compare fields and coins.
 * Several ask `Village` for land directly, because its choice cannot be told apart from the
 * outside. The waiting times follow from the pace of growing, harvesting and idling.
 */
#include "Games/RiruRazadav/Scripts/Village/Farm.h"
#include "Games/RiruRazadav/Scripts/Village/RiruRazadavCharacter.h"
#include "Games/RiruRazadav/Scripts/Village/Village.h"
#include "Games/RiruRazadav/Tests/HarbourTest.h"

#include <gmock/gmock.h>

namespace Corvalenta::RiruRazadav
{
namespace
{
Village& People()
{
    return *FindInScenes<Village>(Search::Active);
}

std::vector<RiruRazadavCharacter*> Villagers()
{
    return People().GetNode().GetAllBelow<RiruRazadavCharacter>(Search::Active);
}

void AwaitField(HarbourTest& game)
{
    game.Await([] { return Builder::Town().FarmAmount() == 1; }, "a field is planted");
}
}

TEST(RiruRazadavVillage, HelpersSpeedUpTheHarvest)
{
    const RiruRazadavGameSettings settings;
    EXPECT_FLOAT_EQ(settings.HarvestSpeed(1), 0.2f);
    // One worker and two helpers make 1 + 2 * 0.7 = 2.4 times the speed.
    EXPECT_FLOAT_EQ(settings.HarvestSpeed(3), 0.2f * 2.4f) << "each helper does 0.7 of the first one's work";
}

TEST(RiruRazadavVillage, AHarvestCountsOnceWhenItsCoinHasLanded)
{
    HarbourTest game{{.Cells = HouseAndGarden}};
    AwaitField(game);
    // Five seconds of growth, 0.2 of the clip and one of flight; a worker earns nothing by idling.
    game.Advance(5.9);
    // At 5.9 seconds the crop has been cut, but its coin is still in the air and not yet counted.
    // It lands at about 6.2, before the next look at 6.5.
    EXPECT_EQ(game.Town().FarmAmount(), 0);
    EXPECT_EQ(game.Level().Coins(), 100);
    game.Advance(0.6);
    EXPECT_EQ(game.TextOf("GameUI/_coinCountAnim"), "104") << "a harvest brings four coins";
    EXPECT_EQ(game.SavedRecord().Coins, 104);
}

TEST(RiruRazadavVillage, WhoHasNoLandStandsInTheSeaAndEarnsByIdling)
{
    HarbourTest game{{.Cells = LoneHouse}};
    // Idling pays after 5 and after 10 seconds, so 12.5 bring two coins, with room on both sides.
    game.Advance(12.5);
    EXPECT_NEAR(Villagers().at(0)->GetNode().Position().y, RiruRazadavCharacter::WadingHeight, 0.01f);
    EXPECT_EQ(game.SavedRecord().Coins, 102) << "he earns one coin in five seconds";

    game.Build({1, 0, -1});
    AwaitField(game);
}

TEST(RiruRazadavVillage, AFieldTakesThreeWorkersAndTheFirstMayStay)
{
    // Four storeys bring four villagers for a single field, one more than may work on it. Idling
    // pays nothing here, so the coins tell the number of harvests: 100 + 2 * 4 = 108.
    HarbourTest game{{.Cells = {{0, 0, 0}, Garden, {0, 1, 0}, {0, 2, 0}, {0, 3, 0}, {0, 4, 0}},
                      .Assets = Rules(R"("ContinueFarmingSameSpot": true, "VillagetIdleReward": 0)")}};
    AwaitField(game);
    const Ref<Farm> farm = game.Town().GetBlock(Garden)->MyFarm;
    game.Await([&] { return !farm->CanJoinHarvest(); }, "three work on it");
    // The fourth villager is turned away while three are at work.
    EXPECT_EQ(People().RequestFarm(game.Town().GetBlock(Garden)->Top()), nullptr);
    game.Await([&] { return farm->CanJoinHarvest(); }, "the helpers are released", 3);
    game.Await([] { return Builder::Level().Coins() == 108; }, "it has been harvested twice");
    // The same field has been harvested twice, and was not replaced by a new one in between.
    EXPECT_EQ(game.Town().GetBlock(Garden)->MyFarm, farm);
}

TEST(RiruRazadavVillage, AFieldEndsWithItsLandItsLastWorkerOrAHouseOnIt)
{
    const std::pair<const char*, void (*)(HarbourTest&)> ends[] = {
        {"its land is erased", [](HarbourTest& game) { game.LongPress(Garden); }},
        {"its worker's house is erased", [](HarbourTest& game) { game.LongPress({0, 1, 0}); }},
        {"a house is built on it", [](HarbourTest& game) { game.Build({1, 1, 0}); }},
    };
    for (const auto& [name, end] : ends)
    {
        SCOPED_TRACE(name);
        HarbourTest game{{.Cells = HouseAndGarden}};
        AwaitField(game);
        end(game);
        EXPECT_EQ(FindInScenes<Farm>(Search::All), nullptr);

        std::vector<int> earned;
        // Subscribed after the field's end, so that coins which the touch itself may bring are not
        // counted.
        const Subscription coins = game.Level().CoinsAdded().Subscribe([&](int amount) { earned.push_back(amount); });
        game.Advance(8);
        // Eight seconds hold one idle reward, at five, and not yet the second. The three cases
        // leave one, no and two villagers, so they expect as many ones.
        EXPECT_EQ(earned, std::vector<int>(Villagers().size(), 1))
            << "each villager has earned one coin by idling, and the crop is lost";
    }
}

TEST(RiruRazadavVillage, FarmlandIsChosenWithoutDepthAndReservedUntilAPlanting)
{
    HarbourTest game{{.Cells = {{1, 0, 0}, {0, 0, 5}}}};
    // Each call also reserves the block it returns, which is why three calls in a row give
    // different answers. Seen from the origin, {0, 0, 5} is 0 away sideways and {1, 0, 0} is 1, so
    // the one farther back comes first.
    const auto next = [] { return People().GetClosestFarmableBlock(Vector3(0)); };
    EXPECT_EQ(next(), game.Town().GetBlock({0, 0, 5}));
    EXPECT_EQ(next(), game.Town().GetBlock({1, 0, 0}));
    EXPECT_EQ(next(), nullptr);
    // A planting frees the reservations. The planted block itself stays taken, so the other one is
    // offered again.
    ASSERT_NE(People().RequestFarm({0, 0.5f, 5}), nullptr);
    EXPECT_EQ(next(), game.Town().GetBlock({1, 0, 0}));
}

TEST(RiruRazadavVillage, FieldsCanBeKeptAwayFromHouses)
{
    HarbourTest game{
        {.Cells = {{0, 0, 0}, {1, 0, 1}, {2, 0, 0}, {0, 1, 0}}, .Assets = Rules(R"("NoFarmsNextToBuildings": true)")}};
    // This land touches the house only at a corner, which is enough to refuse it. The land two
    // cells away is accepted.
    EXPECT_EQ(People().RequestFarm({1, 0.5f, 1}), nullptr);
    EXPECT_FALSE(game.Town().GetBlock({1, 0, 1})->GetNode().FindBelow("_farmSpot")->IsActive());
    EXPECT_NE(People().RequestFarm({2, 0.5f, 0}), nullptr);
}

TEST(RiruRazadavVillage, TheOldestVillagerWearsThePlayersHat)
{
    // The first of them is there before the hat has been loaded.
    HarbourTest game{
        {.Cells = {{0, 1, 0}, {2, 1, 0}}, .SavedState = R"("AvatarsSaveState": { "UnlockedAvatarExtensions": {
                          "Hats": { "UnlockedExtensions": ["crown"], "Current": "crown" } } })"}};
    const Ref<Node> hat = People().GetNode().FindBelow("Prop Slot/crown");
    ASSERT_TRUE(hat && hat->IsActive());
    EXPECT_TRUE(hat->IsBelow(Villagers().at(0)->GetNode()));
    EXPECT_FLOAT_EQ(hat->WorldScale().x, 0.3f) << "villagers are people at 0.3 of their size";

    game.LongPress({0, 1, 0});
    ASSERT_EQ(game.TextOf("GameUI/Villagers"), "1");
    // The hat has passed to the villager who is now the oldest, and did not go with its first
    // wearer.
    EXPECT_TRUE(hat->IsActive() && hat->IsBelow(Villagers().at(0)->GetNode()));

    game.Advance(1);
    game.LongPress({2, 1, 0});
    // Without villagers the hat is put away but not destroyed, as the reference to it is still
    // used here.
    EXPECT_FALSE(hat->IsActive());
}
}
