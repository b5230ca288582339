/*
 * Checks the rules of the restaurant on plain objects, without a scene or a running shell: what
 * hands can hold, what guests order, what may be built or upgraded, and how long boosts last. Each
 * test builds a small load, chart or level, applies calls or commands to it, and compares the
 * results. Time and chance are passed in, so the limits can be hit exactly.
 */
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
    constexpr int capacity = 4;
    CarriedLoad load;
    EXPECT_EQ(load.Add(5, Burger, capacity), 4);
    // The hands hold 4 and the capacity is now 2, so the room is 2 - 4 = -2. The result must still
    // be 0, and the burgers stay.
    EXPECT_EQ(load.Add(1, Burger, capacity / 2), 0) << "a boost has ended, and the hands are too full";
    EXPECT_EQ(load.Add(1, Trash, 2 * capacity), 0) << "there is room, but the hands hold burgers";
    EXPECT_EQ(load.Remove(1, BurgerBox), 0);
    // Asking for 9 gives the 4 that are there. This also empties the hands, without which the
    // trash below would be refused.
    EXPECT_EQ(load.Remove(9, Anything), 4);
    EXPECT_EQ(load.Add(50, Trash, capacity), 50);
}

TEST(RestaurantRules, AGuestsOrderAndStarsFollowWhatIsSoldAndBuilt)
{
    constexpr int singleBurgers = 6; // the first guests want one burger each
    // Draws at the limits of their chances.
    constexpr int givesStars = 49;
    constexpr int givesNoStars = 50;
    constexpr int isVip = 1;
    constexpr int isNoVip = 2;
    const struct
    {
        const char* Name;
        const char* Table;
        int StarDraw;
        int VipDraw;
        int Order;
        int Stars;
    } cases[] = {{"too early for stars", "Table 1", givesStars, isNoVip, 5, 0},
                 {"a VIP, who orders much", "Table 2", givesStars, isVip, 15, 1},
                 {"no luck", "Table 2", givesNoStars, isNoVip, 1, 0},
                 {"two stars, late in the game", "Table 11", givesStars, isNoVip, 3, 2}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        RovivOvoduzeLevel level;
        level.Unlocks = {{c.Table, 1}};
        level.BurgersSold = singleBurgers + 1;
        Random random{1};
        // The draws are used in this order: stars, VIP, amount. All three are needed even where
        // stars are impossible: if the first case skipped its star draw, 49 would decide on the
        // VIP and 2 would become the order instead of 5.
        random.QueueInts({c.StarDraw, c.VipDraw, c.Order});
        const Customer order = RollWalkIn(level, random);
        EXPECT_EQ(std::pair(order.OrderAmount, order.Stars), std::pair(c.Order, c.Stars));

        // One burger fewer sold, 6 instead of 7, and the guest still belongs to the first ones,
        // whose order is 1 whatever the table.
        level.BurgersSold = singleBurgers;
        EXPECT_EQ(RollWalkIn(level, random).OrderAmount, 1);
    }
}

TEST(RestaurantRules, APartlyPaidPrerequisiteCountsForUnlocksButNotForUpgrades)
{
    const UnlockOrderChart chart{.PrerequisitesAndUnlocks = {{.Prerequisites = {"Door"}, .Unlock = "Table"},
                                                             {.Prerequisites = {"Table"}, .Unlock = "Grill"}},
                                 .UpgradeUnlocks = {{.Prerequisites = {"Door"},
                                                     .Unlock = "Till",
                                                     .MinimumLevelForPrequisite = 1,
                                                     .MaximumLevelForPrequisite = 2}}};
    RovivOvoduzeLevel level;
    // Level 0 with 5 paid means begun but not finished. That is enough to offer the table, but not
    // the grill, since the table has no entry yet.
    level.Unlocks = {{.Name = "Door", .UpgradeLevel = 0, .SpentCurrency = 5}};
    EXPECT_EQ(chart.Candidates(level), std::vector<std::string>{"Table"});
    // Level 1 of the till lies within its range of 1 to 2, so it is the unfinished door that
    // prevents the upgrade.
    EXPECT_FALSE(chart.OffersUpgrade(level, "Till", 1));

    // Finishing the door must raise the entry that exists. A second entry of the same name would
    // make the size 2.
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
    // The first boost ends at minute 1. At half a minute it still runs, so the next minute is
    // added to its end, not to the present, which gives minute 2.
    AddBoosterEndTime{"shoe", minute, now + minute / 2}.Execute(level);
    EXPECT_EQ(level.GetBoosterByType("shoe"), now + minute * 2);
    // At minute 5 the boost is long over, so its old end no longer counts: 5 + 1 = 6.
    AddBoosterEndTime{"shoe", minute, now + minute * 5}.Execute(level);
    EXPECT_EQ(level.GetBoosterByType("shoe"), now + minute * 6);
}
