#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ShellTest.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterCommands.h"

#include <gtest/gtest.h>

using namespace Corvalenta;
using namespace Corvalenta::GrowthEater;

namespace
{
const GrowthEaterSaveState& RecordOf(const Application::ShellTest& shell)
{
    return shell.Get<Application::ISaveStateController>().GetCurrentState<GrowthEaterSaveState>(GAME_ID);
}
}

TEST(GrowthEaterRecord, SpentCoinsStaySpent)
{
    Application::ShellTest shell{{.Files = {{"growtheater.json", R"({ "Level": -4, "SizeLevel": 0 })"}}}};
    EXPECT_EQ(RecordOf(shell).Level, 1);
    EXPECT_EQ(RecordOf(shell).Coins, 10);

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

    GrowthEaterLevelCompleteCommand{false, 15}.Execute(record);
    EXPECT_TRUE(record.IsFreeTutorialAttempt());
    EXPECT_FALSE(record.AreBoostTokensAllowed());
    EXPECT_EQ(record.TimeLevel, 3);

    GrowthEaterLevelCompleteCommand{true, 70}.Execute(record);
    EXPECT_FALSE(record.IsFreeTutorialAttempt());
    EXPECT_TRUE(record.AreBoostTokensAllowed());
    EXPECT_EQ(record.TimeLevel, 1);
    EXPECT_EQ(record.Coins, 95);
    EXPECT_EQ(record.TotalBossFights, 2);
}

TEST(GrowthEaterRecord, SkinsFollowTheConfigurationAndAreUnlockedByTheirLastAdvertisement)
{
    GrowthEaterConfig config;
    config.SkinAvatarConfigs = {{"avatar", "", {}, 0}};
    config.SkinConfigs = {{"frog", "", {{0, 0}, {4, 0}}, 2}};
    GrowthEaterSaveState record;
    record.SkinStates = {{.ID = "gone", .Level = 2}};
    record.SelectedSkinId = "gone";

    GrowthEaterSkinMigrationCommand{config}.Execute(record);
    ASSERT_EQ(record.SkinStates.size(), 2u);
    EXPECT_EQ(record.SelectedSkinId, "avatar");
    EXPECT_TRUE(record.FindSkinState("avatar")->Unlocked());

    for (const int level : {0, 1})
    {
        GrowthEaterSkinUpgradeCommand{config.SkinConfigs[0], true}.Execute(record);
        EXPECT_EQ(record.FindSkinState("frog")->Level, level);
    }
    GrowthEaterSkinUpgradeCommand{config.SkinConfigs[0], false}.Execute(record);
    EXPECT_EQ(record.FindSkinState("frog")->Level, 2);
    EXPECT_EQ(record.Coins, 6);
}
