#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Testing/GameService.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Testing/FindNode.h"
#include "Games/RovivOvoduze/Scripts/Counters/Counters.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomerBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomersController.h"
#include "Games/RovivOvoduze/Scripts/Economy/SalesController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/MilestoneController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Workers/WorkerBehaviour.h"
#include "Games/RovivOvoduze/Tests/RestaurantTest.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Testing/MetaPlay.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <set>

using namespace Corvalenta;
using namespace Corvalenta::RovivOvoduze;

namespace
{
// The player's mission is of that type, and the restaurant has no other.
Application::ShellOptions OnMission(const char* type)
{
    return {.SavedState = R"("MissionSystemSaveState": {"CurrentMissionGameId": "rovivovoduze",
                                                        "HasCompletedAllPresetMissions": true})",
            .Assets = fmt::format(R"({{ "key": "Corva Lenta/MissionListConfig", "labels": ["rovivovoduze"],
                "MissionListConfig": {{ "missionConfigs": [ {{ "type": "{}", "displayText": "It", "difficulty": "Easy",
                                                              "goal": {{ "type": "Integer", "intValue": 50 }} }} ] }} }})",
                                  type)};
}

// As if the player had stopped on the item's square.
void StopOn(const char* item)
{
    Place(item).Get<UnlockBehaviour>()->PlayerStopped.Raise();
}

// Waits for the first guest, and makes him order this many burgers.
Customer& OrderAtCounter(Player& player, int burgers)
{
    const auto& customers = Application::GameService<CustomersController>();
    player.Await([&] { return customers.NextCustomerAtCounter() != nullptr; }, "a guest orders", 30);
    Customer& order = customers.NextCustomerAtCounter()->Order;
    order = {.OrderAmount = burgers};
    return order;
}

// What fits on a grill, and on the packing table, at their first level.
constexpr int FullPile = 8;
}

TEST(RestaurantPiles, NoMoreLeavesThePlayerThanFitsAndAllOfItIsSaved)
{
    RestaurantTest test{BuiltUp() + "," + AllUpgrades};
    // Sends the workers home, and waits because one of them may just be filling his hands.
    FindInScenes<WorkerBehaviour>(Search::Active)->GetNode().Parent()->SetActive(false);
    test.Owner.Rest(1);

    PileNamed("Burger Machine 1 Burgers").SetTo(FullPile);
    test.PutPlayerAt(Place("Burger Machine 1"));
    const int carried = test.Hands().Count();
    ASSERT_GE(carried, FullPile);
    PileNamed("Packing Table Boxes").SetTo(FullPile); // so that nothing is packed
    PileNamed("Packing Table Burgers").SetTo(FullPile - 3);

    test.PutPlayerAt(Place(PackersPlace), 1.5);
    EXPECT_EQ(PileNamed("Packing Table Burgers").Amount(), FullPile);
    EXPECT_EQ(test.Hands().Count(), carried - 3);
    EXPECT_THAT(*SavedLevel().PileCounts, testing::Contains(testing::Pair("Packing Table Burgers", FullPile)));

    PileNamed("Packing Table Burgers").SetTo(FullPile - 1);
    test.Owner.Rest(0.5);
    EXPECT_EQ(test.Hands().Count(), carried - 3) << "he has not left the place";
    test.PutPlayerAt(Place("Entrance"));
    test.PutPlayerAt(Place(PackersPlace), 0.5);
    EXPECT_EQ(test.Hands().Count(), carried - 4);
}

TEST(RestaurantPiles, BurgersOfAHalfFilledBoxOutlastARestart)
{
    RestaurantTest test{BuiltUp() + R"(, "PileCounts": {"Packing Table Burgers": 7})"};
    const auto& table = *FindInScenes<ConversionCounter>(Search::Active);
    test.PutPlayerAt(Place(PackersPlace), 0.1);
    test.Await([&] { return table.Output().Amount() == 1 && table.StoredItems() == 3; },
               "four burgers are in a box, and three in the next one", 30);

    test.Return();
    EXPECT_EQ(PileNamed("Packing Table Burgers").Amount(), 3);
    EXPECT_EQ(PileNamed("Packing Table Boxes").Amount(), 1);
}

TEST(RestaurantSales, WhatAGuestHasGotIsPaidAfterARestartToo)
{
    RestaurantTest test{BuiltUp({.StationLevel = 2})};
    const Customer& order = OrderAtCounter(test, 15);
    PileNamed("Cashier Counter Burgers").SetTo(8);
    test.Await([&] { return order.CountOfOrderFilled == 8; }, "all eight are served", 20);
    const int money = AllMoney();

    test.Return();
    EXPECT_EQ(AllMoney(), money + 8 * SalesController::MoneyPerBurger);
}

TEST(RestaurantSales, BurgersCountForTheMissionWhileTheyAreHandedOver)
{
    RestaurantTest test{BuiltUp({.StationLevel = 2}), OnMission("sell-burgers")};
    const Customer& order = OrderAtCounter(test, 15);
    const ReadOnlyProperty<int>& sold =
        test.Get<Application::IMissionSystemController>().CurrentMission().Get()->IntValue();
    const int before = sold.Get();

    PileNamed("Cashier Counter Burgers").SetTo(8);
    test.Await([&] { return order.CountOfOrderFilled == 1; }, "he gets the first one", 20);
    EXPECT_EQ(sold.Get(), before + 8) << "the other seven are being handed over";
}

TEST(RestaurantPiles, SavedCountsMeetTheUpgradedCapacitiesAndHugeOnesCostNoObjects)
{
    constexpr int mostShownOnPile = 42;
    RestaurantTest test{BuiltUp({.StationLevel = 5}) +
                        R"(, "PileCounts": {"Burger Machine 1 Burgers": 24, "Table 3 Money": 2000000000})"};
    EXPECT_EQ(PileNamed("Burger Machine 1 Burgers").Amount(), 24) << "only a grill of the last level holds so many";

    PileOfThings& money = PileNamed("Table 3 Money");
    EXPECT_EQ(money.GetNode().ChildCount(), mostShownOnPile);
    EXPECT_EQ(std::ssize(money.RemoveFrom(1'999'999'990)), mostShownOnPile);
    EXPECT_EQ(money.Amount(), 10);
}

TEST(RestaurantPiles, WhatReceivesSeveralThingsAtOnceKeepsItsSize)
{
    RestaurantTest test{BuiltUp() + R"(, "PileCounts": {"Burger Machine 1 Burgers": 8})"};
    // Otherwise a frame begins exactly when the things arrive, and the first has not changed the size for the next.
    test.GetEngine().GetClock().SetTimeScale(0.7f);
    Node& target = Place("Cashier Counter");
    PileNamed("Burger Machine 1 Burgers").AnimateAndSetTo(0, target);
    test.Advance(2);
    EXPECT_EQ(target.LocalScale(), Vector3(1));
}

TEST(RestaurantPiles, WhatIsCarriedAndTheBackpackOutlastAChangeOfAvatar)
{
    RestaurantTest test{BuiltUp() + R"(, "PileCounts": {"Burger Machine 1 Burgers": 8})"};
    test.PutPlayerAt(Place("Burger Machine 1"));
    auto& hero = *FindInScenes<RovivOvoduzePlayerCharacterBehaviour>(Search::Active);
    const Ref<Node> formerAvatar = hero.Avatar()->GameObject();
    hero.SetWearingBackpack(true);

    Shared::PutOnNewAvatar(test, "chef");
    test.Owner.Rest(1);
    EXPECT_FALSE(formerAvatar);
    EXPECT_EQ(hero.Avatar()->FrontSlot()->ChildCount(), 2) << "without upgrades he carries two burgers";
    EXPECT_TRUE(hero.Avatar()->GameObject()->FindBelow("Backpack"));
    EXPECT_FALSE(hero.Avatar()->BackSlot()->IsActive()) << "his own bag would stick out";

    hero.SetWearingBackpack(false);
    EXPECT_FALSE(hero.Avatar()->GameObject()->FindBelow("Backpack"));
    EXPECT_TRUE(hero.Avatar()->BackSlot()->IsActive());
}

TEST(RestaurantSales, AGuestsStarCostsNoFrameAndLeavesTheJoystickUnderTheFinger)
{
    RestaurantTest test{BuiltUp(Everything) + R"(, "PileCounts": {"Cashier Counter Burgers": 32})"};
    test.Await([] { return SavedLevel().UnlockStars > 0; }, "the first star has brought whatever was pending", 60);
    test.Owner.Rest(3);

    const int stars = SavedLevel().UnlockStars;
    int releases = 0;
    test.Steer(0, 1);
    const Subscription listening =
        Application::GameService<Shared::IJoystickController>().Released().Subscribe([&] { ++releases; });
    test.Await([&] { return SavedLevel().UnlockStars > stars; }, "the next star", 60);
    EXPECT_FALSE(Application::GameService<TimeScaleController>().IsPaused());
    test.Advance(1);
    EXPECT_EQ(releases, 0);
}

TEST(RestaurantSales, MoneyAndSoldGoodsStayAsTheyAreAcrossLeaving)
{
    // With the second upgrade, all earnings are one and a half times as high, rounded down.
    constexpr int pricePerBox = 36;
    constexpr int tipPerBurger = 7;
    RestaurantTest test{
        BuiltUp({.StationLevel = 2}) +
        R"(, "Upgrades": {"EarningsMultiplierLevel": 2}, "PileCounts": {"Cashier Counter Burgers": 12, "Drive Thru Boxes": 8})"};
    test.Await([] { return PileNamed("Drive Thru Money").Amount() > 0; }, "a car has paid", 30);
    EXPECT_EQ(PileNamed("Drive Thru Money").Amount(), (8 - PileNamed("Drive Thru Boxes").Amount()) * pricePerBox);
    test.Await([] { return PileNamed("Table 1 Money").Amount() > 0; }, "a guest has tipped", 60);
    EXPECT_EQ(PileNamed("Table 1 Money").Amount(), tipPerBurger);

    for (const char* id : {"Cashier Counter Burgers", "Cashier Counter Money", "Drive Thru Boxes", "Drive Thru Money"})
    {
        EXPECT_THAT(*SavedLevel().PileCounts, testing::Contains(testing::Pair(id, PileNamed(id).Amount())));
    }

    // The player leaves while the bills are in the air.
    test.PutPlayerAt(Place("Drive Thru Counter/_unlockedContent/Cash"), 0.1);
    const int money = AllMoney();
    ASSERT_GT(SavedLevel().GameCurrency, 0);
    test.Return();
    EXPECT_EQ(AllMoney(), money);
}

TEST(RestaurantSales, OnlyThePlayersLeavingEndsHisStaffing)
{
    RestaurantTest test{BuiltUp() + "," + AllUpgrades};
    test.PutPlayerAt(Place("Cashier Counter"));
    auto& workPlace = *Place("Cashier Counter").GetBelow<WorkForceBehaviour>(Search::Active);

    workPlace.OnTriggerExit(*FindInScenes<WorkerBehaviour>(Search::Active)->Get<Collider>());
    EXPECT_TRUE(workPlace.IsStaffed()) << "only a worker has left";
    test.PutPlayerAt(Place("Burger Machine 1"));
    EXPECT_FALSE(workPlace.IsStaffed());
}

TEST(RestaurantSales, GoOnAfterAListenerOfStarsHasFailed)
{
    struct Failing : IUnlockStarsListener
    {
        int Calls = 0;
        Task<> UnlockStarsGiven(int, std::string, CancellationToken) override
        {
            ++Calls;
            throw std::runtime_error{"no stars today"};
        }
    } failing;
    RestaurantTest test{BuiltUp(Everything) + R"(, "GameCurrency": 0, "PileCounts": {"Cashier Counter Burgers": 32})"};
    test.ExpectError("no stars today");
    Application::GameService<UnlockStarsController>().RegisterUnlockStarsGiven(failing);
    EXPECT_TRUE(test.AdvanceUntil([&] { return failing.Calls >= 2; }, 60));
}

TEST(RestaurantPads, TwoPadsNeverGetMoreThanTheWalletHeld)
{
    RestaurantTest test{BuiltUp() + R"(, "GameCurrency": 100)"};
    StopOn("Table 4");
    StopOn("Packing Table");
    test.Owner.Rest(1);
    EXPECT_EQ(SavedLevel().GameCurrency, 0);
    EXPECT_EQ(SavedLevel().SpentOn("Table 4") + SavedLevel().SpentOn("Packing Table"), 100);
}

TEST(RestaurantPads, ASecondStopDuringAPaymentBuysNothingMore)
{
    constexpr int priceOfSecondLevel = 80;
    RestaurantTest test{BuiltUp() + R"(, "GameCurrency": 5000)"};
    StopOn("Burger Machine 1");
    test.Advance(0.1);
    StopOn("Burger Machine 1");
    test.Owner.Rest(2);
    EXPECT_EQ(SavedLevel().FindUnlock("Burger Machine 1")->UpgradeLevel, 2);
    EXPECT_EQ(SavedLevel().GameCurrency, 5000 - priceOfSecondLevel);
    EXPECT_TRUE(test.HasReported(R"(sb_item_upgraded {"level":"2","id":"Burger Machine 1"})"));
}

TEST(RestaurantPads, WhoCollectsTipsBuysNoTableByTheWay)
{
    for (const auto& [built, offered] : {std::pair{2, "Table 4"}, {5, "Table 6"}, {7, "Table 8"}, {11, "Table 12"}})
    {
        RestaurantTest test{BuiltUp({.Tables = built}) + R"(, "GameCurrency": 5000)"};
        ASSERT_TRUE(Place(std::string(offered) + "/_lockedContent").IsActive());
        for (int table = 1; table <= built; ++table)
        {
            const Vector3 money = Place(fmt::format("Table {}/_unlockedContent/Tips", table)).Position();
            const Vector3 edgeNearerToSquares = money + Vector3(0.5f, 0, 0);
            test.PutPlayerAt(edgeNearerToSquares);
            EXPECT_FALSE(SavedLevel().FindUnlock(offered)) << "at table " << table;
        }
    }
}

TEST(RestaurantTables, EnteringCleansNoneButBuildingOneDoes)
{
    // The money is just enough for the fourth table.
    RestaurantTest test{BuiltUp() + R"(, "GameCurrency": 20)", OnMission("clean-tables")};
    const auto mission = test.Get<Application::IMissionSystemController>().CurrentMission().Get();
    ASSERT_TRUE(mission);
    const ReadOnlyProperty<int>& cleaned = mission->IntValue();
    EXPECT_EQ(cleaned.Get(), 0);

    test.PutPlayerAt(Place("Table 4"), 3);
    EXPECT_EQ(cleaned.Get(), 1);
    EXPECT_GT(glm::distance(Application::GameService<PlayerController>().PlayerPosition(), Place("Table 4").Position()),
              1)
        << "he was left inside the table";

    PileNamed("Table 1 Trash").SetTo(6);
    test.PutPlayerAt(Place("Table 1/_unlockedContent/Seat0"));
    EXPECT_EQ(cleaned.Get(), 2);
}

TEST(RestaurantTables, TheGuestWithoutASeatAsksForACleanTableIfTrashKeepsHimFromOne)
{
    RestaurantTest test{BuiltUp()};
    auto& tables = Application::GameService<TableController>();
    for (const int trash : {0, 6})
    {
        for (const CustomerTable* table : tables.Tables())
        {
            table->TrashPile().SetTo(trash);
        }
        tables.UpdateTablesClean();
        EXPECT_EQ(FindNode("_tableRequest")->Get<WorldText>()->Text(), trash > 0 ? "CLEAN\nTABLE?" : "TABLE,\nPLEASE!");
        EXPECT_EQ(FindNode("_tableRequest")->IsSelfActive(), trash > 0);
    }
}

TEST(RestaurantMarks, WorkAsSoonAsThePlayersRingTouchesThemAndCostNothing)
{
    RestaurantTest test{BuiltUp() + R"(, "GameCurrency": 5000, "PileCounts": {"Burger Machine 1 Burgers": 8})"};
    const auto holdsAfterTouching = [&](const std::string& mark, float side)
    {
        constexpr float radiusOfRing = 0.5f; // to the middle of its line
        const float distance = Place(mark).Get<WorldShape>()->Size().x / 2 + radiusOfRing;
        test.PutPlayerAt(Place(mark).Position() + Vector3(side * distance, 0, 0));
        return test.Hands().Type();
    };
    constexpr float left = -1;
    constexpr float right = 1;
    for (const float side : {left, right})
    {
        SCOPED_TRACE(side);
        EXPECT_EQ(holdsAfterTouching("Burger Machine 1/_unlockedContent/Mat", side), CarryableItemType::Burger);
        EXPECT_EQ(holdsAfterTouching("Cashier Counter/_unlockedContent/Mat", side), CarryableItemType::Nothing);
        PileNamed("Table 1 Trash").SetTo(2);
        EXPECT_EQ(holdsAfterTouching("Table 1/_unlockedContent/Stains/Mat", side), CarryableItemType::Trash);
        test.PutPlayerAt(Place("Bin"));
    }
    EXPECT_TRUE(std::ranges::all_of(SavedLevel().Unlocks, [](const UnlockAndLevel& unlock)
                                    { return unlock.UpgradeLevel == 1 && unlock.SpentCurrency == 0; }))
        << "an upgrade was paid for on the way";
}

// At the back wall the camera stops following the player, who may still turn there.
TEST(RestaurantView, StaysCalmWhileThePlayerTurnsAroundAtTheGrill)
{
    RestaurantTest test{BuiltUp()};
    test.PutPlayerAt(Place("Burger Machine 1/_unlockedContent/Mat"), 2);
    const Node& camera = Camera::Main()->GetNode();
    float farthest = 0;
    test.OnFrame = [&, calm = camera.Position()]
    { farthest = std::max(farthest, glm::distance(calm, camera.Position())); };
    test.Steer(0, 1);
    test.Advance(0.2);
    test.Steer(0, -1);
    test.Advance(0.2);
    test.OnFrame = nullptr;
    EXPECT_LT(farthest, 0.05f);
}

TEST(RestaurantRecord, ALostNameOfTheLevelIsFoundAgainAndAPaidPadCompletes)
{
    RestaurantTest test{
        "",
        {.Files = {{"rovivovoduze.json", R"({"LastLevel": "Gone", "Levels": [{"Name": "Devorevira", "GameCurrency": -5,
        "HasBeenGivenInitialMoney": true, "Unlocks": [{"Name": "Entrance", "SpentCurrency": 99}]}]})"}}}};
    EXPECT_EQ(Application::GameService<RestaurantRecord>().State().Levels->size(), 1u);
    EXPECT_EQ(AllMoney(), 150) << "what the first table, grill and counter cost";
    test.PutPlayerAt(Place("StartingMoney"), 2);
    test.PutPlayerAt(Place("Entrance"), 2);
    EXPECT_TRUE(SavedLevel().IsUnlocked("Entrance"));
    test.AdvanceUntil([&] { return test.Owner.Instruction() == "Create a table!"; });
    EXPECT_EQ(test.Owner.Instruction(), "Create a table!");
}

TEST(RestaurantRecord, ImpossibleSeatsAndSpotsAreDroppedAndAFullTableWithoutBurgersIsEmptied)
{
    // At table 1, two guests share a seat, and that of a third does not exist. Table 2 is full, but has no burgers.
    RestaurantTest test{BuiltUp() + R"(, "PileCounts": {"Table 1 Burgers": 2}, "CustomersAtTables": {
        "1": {"SeatIndexes": [{"BurgerCount": 2}, {"BurgerCount": 1}, {"SeatIndex": 7}]},
        "2": {"SeatIndexes": [{"BurgerCount": 1}, {"SeatIndex": 1, "BurgerCount": 1}]}},
        "SpawnedPowerups": {"Boosts": [{"PositionIndex": 9, "Type": "money_booster", "EndTime": "2100-01-01T00:00:00Z"}]})"};
    EXPECT_EQ(SavedLevel().CustomersAtTables->at(1).SeatIndexes.size(), 1u);
    EXPECT_TRUE(SavedLevel().CustomersAtTables->at(2).SeatIndexes.empty());
    EXPECT_TRUE(SavedLevel().SpawnedPowerups->Boosts.empty());
    EXPECT_EQ(test.CountLogged("has no free seat"), 2);
}

TEST(RestaurantStaff, SellsForTwentyMinutesWithNobodyAtTheJoystickAndNobodyStuck)
{
    RestaurantTest test{BuiltUp(Everything) + "," + AllUpgrades};
    test.Owner.Rest(19 * 60);

    const std::vector<CustomerBehaviour*> before = FindAllInScenes<CustomerBehaviour>(Search::Active);
    const std::vector<Ref<CustomerBehaviour>> guests(before.begin(), before.end());
    const int sold = SavedLevel().BurgersSold;
    const int fromCars = PileNamed("Drive Thru Money").Amount();
    std::set<const WorkerBehaviour*> haveCarried;
    std::set<const WorkerBehaviour*> haveDelivered;
    test.AdvanceUntil(
        [&]
        {
            for (const WorkerBehaviour* worker : FindAllInScenes<WorkerBehaviour>(Search::Active))
            {
                if (worker->Load().Count() > 0)
                {
                    haveCarried.insert(worker);
                }
                else if (haveCarried.contains(worker))
                {
                    haveDelivered.insert(worker);
                }
            }
            return false;
        },
        60);
    EXPECT_EQ(haveDelivered.size(), 5u) << "some workers have delivered nothing in the last minute";
    EXPECT_GT(SavedLevel().BurgersSold, sold + 5);
    EXPECT_GT(PileNamed("Drive Thru Money").Amount(), fromCars);
    EXPECT_TRUE(test.AdvanceUntil(
        [&] { return std::ranges::none_of(guests, [](const auto& guest) { return static_cast<bool>(guest); }); }, 300))
        << "some guests do not leave";
}

TEST(RestaurantGuests, WhoCrowdAtTheBusStopDuringAPauseStillLeave)
{
    constexpr int seatsAtAllTables = 36;
    RestaurantTest test{RushHour()};
    const auto leaving = []
    {
        return std::ranges::count(FindAllInScenes<CustomerBehaviour>(Search::Active), CustomerState::Leaving,
                                  &CustomerBehaviour::State);
    };
    test.Await([&] { return leaving() == seatsAtAllTables; }, "all have eaten", 60);
    Application::GameService<TimeScaleController>().Pause();
    test.Advance(25);
    Application::GameService<TimeScaleController>().Unpause();
    test.Advance(2);
    EXPECT_EQ(leaving(), 0);
}

TEST(RestaurantSales, AGuestsStarDoesNotLockAnOpenOffer)
{
    RestaurantTest test{BuiltUp({.Tables = 4, .StationLevel = 5}) +
                            R"(, "PileCounts": {"Cashier Counter Burgers": 32})",
                        {.SavedState = R"("UnlockedGames": ["rovivovoduze", "home"])"}};
    test.Tap("OverlayUI/_badgeButton");
    test.AwaitShown("PremiumToGameCurrencyOfferPopupUI/_closeButton");
    const int stars = SavedLevel().UnlockStars;
    // With these stars the tutorial of the games button is due, which lets nothing else be touched.
    test.Modify(Application::MissionRoadGainPointsCommand{.Amount = 200});
    test.AdvanceUntil([&] { return SavedLevel().UnlockStars > stars; }, 60);
    test.Advance(1);
    test.Tap("PremiumToGameCurrencyOfferPopupUI/_closeButton");
}

TEST(RestaurantLeaving, BehindAPopupThatOpenedWithANewTableIsNoError)
{
    RestaurantTest test{BuiltUp() + R"(, "GameCurrency": 5000)"};
    // Enough stars for the step of the star pass from which on there are daily rewards.
    test.Modify(Application::MissionRoadGainPointsCommand{.Amount = 1000});
    test.LeaveShellScreensOpen();
    StopOn("Table 4");
    test.AwaitShown("DailyLoginRewardsUI/_claimButton");
}

TEST(RestaurantLeaving, InTheMiddleOfAllWorkLeavesNothingBehind)
{
    RestaurantTest test{RushHour(), {.SavedState = R"("UnlockedGames": ["rovivovoduze", "examplegame"])"}};
    test.PutPlayerAt(Place("HR Office"), 4);
    Shared::LeaveForGame(test, "ExampleGame");
    EXPECT_TRUE(test.AdvanceUntil([] { return !FindInScenes<PileOfThings>(Search::All); }));
}
