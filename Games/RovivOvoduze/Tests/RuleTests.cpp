#include "Engine/Random/Random.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomersController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockConfigs.h"

#include <gtest/gtest.h>

using namespace Corvalenta;
using namespace Corvalenta::RovivOvoduze;

TEST(RestaurantRules, HandsHoldOneKindUpToTheCapacityAndAnyAmountOfTrash)
{
    using enum CarryableItemType;
    CarriedLoad load;
    EXPECT_EQ(load.Add(5, Burger, 4), 4);
    EXPECT_EQ(load.Add(1, Burger, 2), 0);
    EXPECT_EQ(load.Add(1, Trash, 9), 0);
    EXPECT_EQ(load.Remove(1, BurgerBox), 0);
    EXPECT_EQ(load.Remove(9, Anything), 4);
    EXPECT_EQ(load.Add(50, Trash, 4), 50);
}

TEST(RestaurantRules, AGuestsOrderAndStarsFollowWhatIsSoldAndBuilt)
{
    const struct
    {
        int Sold;
        const char* Table;
        int StarDraw;
        int VipDraw;
        int Order;
        int Stars;
    } cases[] = {{7, "Table 1", 0, 2, 5, 0},
                 {7, "Table 2", 49, 1, 15, 1},
                 {7, "Table 2", 50, 50, 1, 0},
                 {7, "Table 11", 49, 2, 3, 2}};
    for (const auto& c : cases)
    {
        RovivOvoduzeLevel level;
        level.Unlocks = {{c.Table, 1}};
        level.BurgersSold = c.Sold;
        Random random{1};
        random.QueueInts({c.StarDraw, c.VipDraw, c.Order});
        const Customer order = RollWalkIn(level, random);
        EXPECT_EQ(std::pair(order.OrderAmount, order.Stars), std::pair(c.Order, c.Stars)) << c.Table;

        level.BurgersSold = 6;
        EXPECT_EQ(RollWalkIn(level, random).OrderAmount, 1);
    }
}

TEST(RestaurantRules, APartlyPaidPrerequisiteCountsForUnlocksButNotForUpgrades)
{
    const UnlockOrderChart chart{{{{"Door"}, "Table"}, {{"Table"}, "Grill"}}, {{{"Door"}, "Till", 1, 2}}};
    RovivOvoduzeLevel level;
    level.Unlocks = {{"Door", 0, 5}};
    EXPECT_EQ(chart.Candidates(level), std::vector<std::string>{"Table"});
    EXPECT_FALSE(chart.OffersUpgrade(level, "Till", 1));

    UnlockItemSaveStateCommand{"Door"}.Execute(level);
    EXPECT_EQ(level.Unlocks.size(), 1u);
    EXPECT_TRUE(chart.OffersUpgrade(level, "Till", 2));
    EXPECT_FALSE(chart.OffersUpgrade(level, "Till", 3));
}

TEST(RestaurantRules, ARunningBoostGetsLongerAndAnEndedOneBeginsNow)
{
    const DateTime now{2024, 1, 1};
    const TimeSpan minute = TimeSpan::FromMinutes(1);
    RovivOvoduzeLevel level;
    AddBoosterEndTime{"shoe", minute, now}.Execute(level);
    AddBoosterEndTime{"shoe", minute, now + minute / 2}.Execute(level);
    EXPECT_EQ(level.GetBoosterByType("shoe"), now + minute * 2);
    AddBoosterEndTime{"shoe", minute, now + minute * 5}.Execute(level);
    EXPECT_EQ(level.GetBoosterByType("shoe"), now + minute * 6);
}
