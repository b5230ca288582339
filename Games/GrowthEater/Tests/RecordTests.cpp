/*
 * Checks how the game's saved record is read and how commands change it. Two tests start a whole
 * application from the text of a save file and look at the record through the save state
 * controller. The other two execute commands directly on a record in memory, where no file is
 * involved. In each test the later checks build on the changes made by the earlier commands.
 */
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ShellTest.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterCommands.h"

#include <gtest/gtest.h>

using namespace Corvalenta;
using namespace Corvalenta::GrowthEater;

namespace
{
// The record is looked up anew at each call, so a check after a restart reads what the restarted
// application holds.
const GrowthEaterSaveState& RecordOf(const Application::ShellTest& shell)
{
    return shell.Get<Application::ISaveStateController>().GetCurrentState<GrowthEaterSaveState>(GAME_ID);
}
}

TEST(GrowthEaterRecord, ImpossibleLevelsBecomeTheFirst)
{
    Application::ShellTest shell{{.Files = {{"growtheater.json", R"({ "Level": -4, "SizeLevel": 0 })"}}}};
    EXPECT_EQ(RecordOf(shell).Level, 1);
    EXPECT_EQ(RecordOf(shell).SizeLevel, 1);
}

TEST(GrowthEaterRecord, SpentCoinsStaySpent)
{
    Application::ShellTest shell{{.Files = {{"growtheater.json", "{}"}}}};
    ASSERT_EQ(RecordOf(shell).Coins, 10) << "a file without coins is read as a new player's";

    // The price is all of the 10 coins. The restart follows at once, so the change must be saved
    // instantly to be found again afterwards.
    shell.Get<Application::ISaveStateController>().ModifyState(GrowthEaterStatUpgradeCommand{UpgradeType::Size, 10},
                                                               Application::SerializationTime::Instant);
    shell.RestartApplication();

    EXPECT_EQ(RecordOf(shell).Coins, 0);
    EXPECT_EQ(RecordOf(shell).SizeLevel, 2);
}

TEST(GrowthEaterRecord, ALossPaysAndBringsHelpAndAWinTakesTheUpgrades)
{
    GrowthEaterSaveState record;
    record.Level = 2;
    record.TimeLevel = 3;

    // A loss keeps the time upgrade at level 3; the win below sets it back to 1.
    GrowthEaterLevelCompleteCommand{.Won = false, .Coins = 15}.Execute(record);
    EXPECT_TRUE(record.IsFreeTutorialAttempt());
    EXPECT_FALSE(record.AreBoostTokensAllowed());
    EXPECT_EQ(record.TimeLevel, 3);

    GrowthEaterLevelCompleteCommand{.Won = true, .Coins = 70}.Execute(record);
    EXPECT_FALSE(record.IsFreeTutorialAttempt());
    EXPECT_TRUE(record.AreBoostTokensAllowed());
    EXPECT_EQ(record.TimeLevel, 1);
    EXPECT_EQ(record.Coins, 95) << "10 from the start, 15 and 70";
    // Lost fights count as well as won ones.
    EXPECT_EQ(record.TotalBossFights, 2);
}

TEST(GrowthEaterRecord, SkinsFollowTheConfigurationAndAreUnlockedByTheirLastAdvertisement)
{
    GrowthEaterSkinConfig frog;
    frog.ID = "frog";
    frog.AdUnlockCount = 2;
    frog.SkinCosts = {{}, {.CoinCost = 4}};
    GrowthEaterSkinConfig avatar;
    avatar.ID = "avatar";
    GrowthEaterConfig config;
    config.SkinAvatarConfigs = {avatar};
    config.SkinConfigs = {frog};
    GrowthEaterSaveState record;
    // The only skin in the record is missing from the configuration. Migration has to drop it, add
    // the two configured ones and move the selection to the avatar.
    record.SkinStates = {{.ID = "gone", .Level = 2}};
    record.SelectedSkinId = "gone";

    GrowthEaterSkinMigrationCommand{config}.Execute(record);
    ASSERT_EQ(record.SkinStates.size(), 2u);
    EXPECT_EQ(record.SelectedSkinId, "avatar");
    EXPECT_TRUE(record.FindSkinState("avatar")->Unlocked());

    // The frog needs two advertisements: the first leaves it at level 0, the second unlocks it at
    // level 1.
    for (const int level : {0, 1})
    {
        GrowthEaterSkinUpgradeCommand{.Skin = frog, .AdWatched = true}.Execute(record);
        EXPECT_EQ(record.FindSkinState("frog")->Level, level);
    }
    // Without an advertisement the upgrade is paid for in coins. The cost comes from the second
    // entry of SkinCosts, leaving 10 - 4 = 6.
    GrowthEaterSkinUpgradeCommand{.Skin = frog, .AdWatched = false}.Execute(record);
    EXPECT_EQ(record.FindSkinState("frog")->Level, 2);
    EXPECT_EQ(record.Coins, 6) << "the frog's second level costs 4 of 10";
}
