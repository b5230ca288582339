/*
 * Opens the developers' menu on one page and checks that its controls change the save state. The
 * constructor of CheatsTest does all the navigation, so a test starts with its page open, taps a
 * control and reads the outcome from a label or from State().
 */
#include "Application/Scripts/Chest/ChestSaveState.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsSaveState.h"
#include "Application/Tests/Rewards/RewardsTest.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
constexpr bool IsDeveloper = true;

class CheatsTest : public RewardsTest
{
public:
    CheatsTest(const std::string& page, std::string savedState) : RewardsTest(std::move(savedState), {}, IsDeveloper)
    {
        PressKey(Key::Q); // opens the developers' menu
        AwaitShown("Cheats/_cheatPagesDropdown");
        // The dropdown can be up before the container has any pages, and choosing one has to wait
        // for them.
        Await([] { return !UISystem::Find("Cheats/_cheatsPagesContainer")->GetNode().Children().empty(); },
              "the pages are there");
        Dropdown& pages = *UISystem::Find("Cheats/_cheatPagesDropdown")->Get<Dropdown>();
        // Tries one index after another until the wanted name is chosen. The limit of 100 ends the
        // search if no page has that name.
        for (int index = 0; pages.ChosenOption() != page && index < 100; ++index)
        {
            pages.Set(index);
        }
        Advance(0.3);
        SavePicture("cheats-" + page);
    }
};
}

TEST(RewardCheats, AddAPendingChestThatIsNotCounted)
{
    CheatsTest test{"Chests", ""};
    test.Tap("Cheats/_addPendingRewardChestButton");
    EXPECT_EQ(test.State().RewardChests->at(0).ConfigType, "default");
    EXPECT_EQ(test.CountLogged("claim_chest"), 0);
}

TEST(RewardCheats, ChangeTheDailyLogin)
{
    CheatsTest test{
        "Daily login",
        R"("DailyLoginRewardsSaveState": { "ClaimCount": 1, "LastClaimLocalTime": "2025-03-09T11:05:00+02:00" })"};
    // The saved time is 11:05 at an offset of two hours, and the label shows it as 09:05 GMT.
    EXPECT_EQ(test.TextOf("Cheats/_currentClaimTimeValue"), "Sun, 09 Mar 2025 09:05:00 GMT");
    test.Tap("Cheats/_resetLastClaimTimeButton");
    EXPECT_EQ(test.TextOf("Cheats/_currentClaimTimeValue"), "(not set)");
    test.Tap("Cheats/_claimCounterInputField");
    test.Type("2");
    test.Type("x");
    EXPECT_EQ(test.State().DailyLoginRewardsSaveState->ClaimCount, 12) << "the 2 follows the 1, and the x is no number";
}

TEST(RewardCheats, ForgetTheDailyGifts)
{
    CheatsTest test{
        "Daily shop",
        R"("DailyShopRewardsSaveState": { "WatchCounts": { "secondAdPaidReward": 2 }, "LastClaims": { "free": "2025-03-12T09:00:00+02:00" } })"};
    // Each entry is written with a comma and a line break after it, so an empty map gives an empty
    // text.
    EXPECT_EQ(test.TextOf("Cheats/_adWatches"), "secondAdPaidReward: 2,\n");
    test.Tap("Cheats/_resetAdWatchesButton");
    EXPECT_EQ(test.TextOf("Cheats/_adWatches"), "");
    test.Tap("Cheats/_resetLastClaimTimeButton");
    EXPECT_TRUE(test.State().DailyShopRewardsSaveState->LastClaims->empty());
}
}
