#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/ItemInventory/InventoryItemSaveState.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Testing/ApplicationServices.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/DedozIvozir/Testing/Runner.h"
#include "Games/GrowthEater/Testing/Gobbler.h"
#include "Games/Home/Testing/HomePlay.h"
#include "Games/RaraDuvavad/Testing/CampPlay.h"
#include "Games/RiruRazadav/Testing/Builder.h"
#include "Games/RovivOvoduze/Testing/Restaurateur.h"
#include "Main/Testing/Newcomer.h"
#include "Main/Tests/WholeProduct.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <set>
#include <string>
#include <vector>

namespace Corvalenta::Main
{
using namespace Application;

namespace
{
// One run of the program, by touches alone. With PICTURES=folder it leaves a picture of every tenth second.
class Sitting : public GameTest
{
public:
    Sitting(DateTime start, const PlayersFiles& files)
        : GameTest({}, {.Clock = {.Start = start}, .ScreenSize = {540, 960}}, files)
    {
        OnFrame = [this]
        {
            _wallet.Look();
            _screens.Look();
            TakePicture();
        };
    }

    const ApplicationSaveState& State() const
    {
        return ApplicationServices().Resolve<ISaveStateController>().GetCurrentState();
    }

    bool IsOpen(const std::string& game) const
    {
        return std::ranges::count(ApplicationServices().Resolve<IGameUnlockingController>().GetUnlockedGames(),
                                  GameId{game}) > 0;
    }

    void GoTo(const std::string& game)
    {
        if (Shared::IsRunning("Home"))
        {
            Back();
            Await(Shared::IsSelectionReady, "the list of games opens");
        }
        Shared::LeaveForGame(*this, game);
        EXPECT_TRUE(IsOpen(game)) << game << " at minute " << Minutes();
    }

    void ChopWoodUntilOpen(const std::string& game)
    {
        Shared::LeaveForGame(*this, "RaraDuvavad");
        RaraDuvavad::BeginToPlay(*this);
        while (!IsOpen(game) && Minutes() < 70)
        {
            PlayCampLevel(*this);
            if (IsShown("_missionSystemDisplay/_claimState"))
            {
                Tap("ClaimMissionRewardsButton");
                Advance(2);
                RaraDuvavad::AwaitLevel(*this);
            }
            if (IsShown("UniversalMetaUI/_starPassDisplay/_claimRewardAmountLabel"))
            {
                Shared::ClaimStarPassRewards(*this);
            }
        }
    }

    double Minutes() const { return GetEngine().GetClock().Now(TimeBase::Unscaled) / 60; }

    PlayersFiles Quit()
    {
        EXPECT_EQ(_wallet.Faults(), std::vector<std::string>{});
        EXPECT_EQ(_screens.Faults(), std::set<std::string>{});
        GetSession().End();
        return SavedFiles();
    }

private:
    void TakePicture()
    {
        static int count = 0;
        const char* const folder = std::getenv("PICTURES");
        if (folder && GetEngine().GetClock().FrameCount() % 600 == 0)
        {
            Drawing::Current().Screenshot(fmt::format("{}/{:03}.png", folder, ++count));
        }
    }

    WalletWatch _wallet{*this};
    ScreenWatch _screens;
};

void FollowTheStarPassToTheSecondGame(Sitting& player)
{
    PlayCampLevel(player);
    Shared::ClaimStarPassRewards(player);
    EXPECT_LT(player.Minutes(), 5) << "sooner than the clock would open it";
    player.GoTo("GrowthEater");

    GrowthEater::Gobbler gobbler{player};
    gobbler.AwaitMenu(1);
    player.Tap("ClaimMissionRewardsButton");
    for (int level = 1; level <= 6; ++level)
    {
        gobbler.AwaitMenu(level);
        if (level == 3)
        {
            player.Tap("GESizeBoostButton");
        }
        // Without more time one unlucky bump loses this level.
        if (level == 5)
        {
            player.Tap("GETimeUpgradeButton");
        }
        ASSERT_TRUE(gobbler.Play()) << "level " << level;
        player.Tap(GrowthEater::Gobbler::Continue);
    }
    gobbler.AwaitMenu(7);
    Shared::ClaimStarPassRewards(player);
    EXPECT_EQ(player.State().MissionSystemSaveState->CompletedMissionsCount, 1);
    EXPECT_EQ(player.State().DailyLoginRewardsSaveState->ClaimCount, 1);
}

void RunAFewRoads(Sitting& player)
{
    player.GoTo("DedozIvozir");
    DedozIvozir::Runner runner{player};
    runner.AwaitMenu();
    for (int level = 1; level <= 8; ++level)
    {
        runner.WinLevel();
    }
}

void OpenARestaurant(Sitting& player)
{
    player.GoTo("RovivOvoduze");
    RovivOvoduze::Restaurateur owner{player};
    for (const double end = player.Minutes() + 6; player.Minutes() < end;)
    {
        owner.FollowInstruction();
    }
    player.Stand(2);
}

PlayersFiles PlayFromNothing()
{
    Sitting player{{2025, 3, 12, 19, 0, 0}, {}};
    PlayFirstMinutes(player);
    FollowTheStarPassToTheSecondGame(player);
    RunAFewRoads(player);
    player.ChopWoodUntilOpen("RovivOvoduze");
    OpenARestaurant(player);
    EXPECT_FALSE(player.IsOpen("Home"));
    return player.Quit();
}

// The chests of the star pass may have given him furniture, which Home has him put up first.
void MoveIn(Sitting& player)
{
    player.GoTo("Home");
    if (!player.State().InventoryItems->empty())
    {
        const std::string item = player.State().InventoryItems->front().ItemId;
        player.Tap("Open Inventory");
        player.Advance(1);
        player.Drag("_panel/" + item, Vector3{-2, 0, 15}, 0.8);
        player.Tap("Close Inventory");
        EXPECT_NE(Home::FindItem(item), nullptr);
    }
    Home::BuyFirstLand(player);
}

PlayersFiles ComeBackOnTheHour(const PlayersFiles& files)
{
    Sitting player{{2025, 3, 12, 20, 1, 0}, files};
    RovivOvoduze::Restaurateur{player}.AwaitGame();
    MoveIn(player);
    player.Advance(3);
    return player.Quit();
}

void BuyGemsAndTryOnTheCap(Sitting& player)
{
    const int gems = player.State().PremiumCurrency;
    player.Tap("UniversalMetaUI/_premiumCurrencyButton");
    player.Tap("ShopUI/GemsTab");
    player.Tap("ShopUI/GemsPage/Small/_buyButton");
    player.Await([&] { return player.State().PremiumCurrency == gems + 500; }, "the gems have come");

    player.Tap("UniversalBottomMetaBar/_avatarsButton");
    player.Tap("PlayerCharacterCustomizationUI/_hatsTabButton");
    // The cap from Home's second chest was put on him at once; he tries how he looks without it.
    player.Advance(1);
    player.Tap(UISystem::Find("PlayerCharacterCustomizationUI/cap")->GetNode().Parent()->Child(0));
    player.Tap("PlayerCharacterCustomizationUI/cap");
    player.Tap("UniversalBottomMetaBar/_continueButton");
    player.Advance(1);
}

void WinAChestAndOpenItAtHome(Sitting& player)
{
    const StatsSaveState before = *player.State().StatsSaveState;
    player.GoTo("RiruRazadav");
    RiruRazadav::Builder builder{player};
    for (int level = 0; level < 3 && player.State().StatsSaveState->ChestsClaimedCount == before.ChestsClaimedCount;
         ++level)
    {
        builder.AwaitLevel(level);
        for (int marker = 0; level == 0 && marker < 4; ++marker)
        {
            builder.FollowMarker();
        }
        builder.WorkOnTasks();
        player.Tap("VictoryUI/_continueButtonWithAds");
        builder.AwaitLevel(level + 1);
    }

    player.GoTo("Home");
    player.AwaitShown("ChestSlotItemsUI/_openNowButton", 30);
    player.Advance(1);
    player.Tap("ChestSlotItemsUI/_openNowButton");
    player.Await([&] { return player.State().StatsSaveState->ChestsOpenedCount > before.ChestsOpenedCount; },
                 "the chest is open");
}

TEST(Newcomer, PlaysHisFirstHourAndComesBackTheNextDay)
{
    Sitting player{{2025, 3, 13, 19, 0, 0}, ComeBackOnTheHour(PlayFromNothing())};
    Shared::DealWithMetaLayer(player);
    Home::AwaitFreeInput(player);
    player.GoTo("DedozIvozir");
    DedozIvozir::Runner{player}.AwaitMenu();
    player.Advance(2);
    player.Await([&] { return player.State().DailyLoginRewardsSaveState->ClaimCount == 2; }, "the day's gift is his");

    BuyGemsAndTryOnTheCap(player);
    player.GoTo("RaraDuvavad");
    RaraDuvavad::BeginToPlay(player);
    RaraDuvavad::AwaitLevel(player);
    player.Await([] { return FindNode("cap") != nullptr; }, "he is seen with his cap", 2);

    WinAChestAndOpenItAtHome(player);
    player.Quit();
}
}
}
