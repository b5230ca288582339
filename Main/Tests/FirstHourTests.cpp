/*
 * Plays a newcomer's first hour and the next morning with all games in one program, by touch and
 * on the game's own clock. Each Sitting is one run of the program, which starts from the files
 * that the previous one returned from Quit. While the scenes below play, its frame callback lets
 * the watches look for faults, and Quit reports what they found. The scenes build on each other:
 * they count on games, gems, the bag and missions from earlier ones, and their minutes run from
 * the first start, so their order matters.
 */
#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"
#include "Application/Scripts/ItemInventory/InventoryItemSaveState.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/GrowthEater/Testing/Gobbler.h"
#include "Games/Home/Testing/HomePlay.h"
#include "Games/RaraDuvavad/Testing/CampPlay.h"
#include "Games/RiruRazadav/Testing/Builder.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Testing/Restaurateur.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"
#include "Main/Testing/Newcomer.h"
#include "Main/Testing/Pastimes.h"
#include "Main/Tests/NewcomerWatches.h"
#include "Main/Tests/WholeProduct.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"

#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <optional>
#include <set>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

namespace Corvalenta::Main
{
using namespace Application;

namespace
{
// The games by the names that players read.
constexpr const char* TimberCamp = "RaraDuvavad";
constexpr const char* PicnicGobbler = "GrowthEater";
constexpr const char* ColorColossus = "DedozIvozir";
constexpr const char* PattyCorner = "RovivOvoduze";
constexpr const char* ToyboxTussle = "VerurAvivezer";
constexpr const char* CandyDrill = "ZazerOrivuv";
constexpr const char* TinyHarbor = "RiruRazadav";

const DateTime FirstStart{2025, 3, 12, 9, 0, 0};
// Only 23 hours after the first start, but on another date.
const DateTime NextMorning{2025, 3, 13, 8, 0, 0};
constexpr double SecondsBetweenPictures = 15;

// One run of the program, by touches alone and under all watches. With PICTURES=folder it leaves pictures there.
class Sitting : public GameTest
{
public:
    // The files are those of the player so far, and are empty for the first sitting. The clock
    // goes on from the given start.
    Sitting(DateTime start, const PlayersFiles& files)
        : GameTest({}, {.Clock = {.Start = start}, .ScreenSize = {540, 960}, .Seed = AnnounceSeed("Newcomer")}, files)
    {
        OnPause = [this] { Shared::ClaimFinishedMission(*this); };
        // The watches look after each frame, since a screen or a wrong amount may be there only
        // briefly.
        OnFrame = [this]
        {
            _wallet.Look();
            _screens.Look();
            _popups.Look();
            _locks.Look();
            NoteOpenedGames();
            TakePicture();
        };
    }

    const ApplicationSaveState& State() const
    {
        return ApplicationServices().Resolve<ISaveStateController>().GetCurrentState();
    }

    DateTime Date() const { return GetEngine().GetClock().UtcNow(); }
    // The time since the start of the first session, by which games open.
    double Minutes() const { return (Date() - *State().FirstSessionStartTime).TotalSeconds() / 60; }
    // The count becomes true if it is not zero.
    bool IsOpen(const std::string& game) const { return std::ranges::count(State().GetUnlockedGames(), GameId{game}); }

    bool IsSentTo(const std::string& game) const
    {
        return State().MissionSystemSaveState->CurrentMissionConfigId().Game == GameId{game};
    }

    // Knows only this sitting, because the watch begins anew with each one.
    bool HasSeen(const std::string& screen) const { return _popups.Seen().contains("Application/" + screen); }

    void GoTo(const std::string& game)
    {
        EXPECT_TRUE(IsOpen(game)) << game << " at minute " << Minutes();
        // Home is left by going back to the list of games, which must be ready before another can
        // be chosen. From other games LeaveForGame does it all.
        if (Shared::IsRunning("Home"))
        {
            Back();
            Await(Shared::IsSelectionReady, "the list of games opens");
        }
        Shared::LeaveForGame(*this, game);
    }

    // Between the rounds he takes what he has earned on the way.
    void PlayUntil(double minute, const Round& round)
    {
        // A round is not cut short, so play may end after the minute. If the minute has already
        // passed, nothing is played.
        while (Minutes() < minute)
        {
            round();
            Collect();
        }
    }

    void Collect()
    {
        Rest();
        // The label tells that there is a reward, and the free spot that the button can be touched
        // now. Otherwise the reward is left for a later call.
        if (IsShown("_starPassDisplay/_claimRewardAmountLabel") &&
            Spot{"_starPassDisplay/_button"}.Look().Obstacle.empty())
        {
            Shared::ClaimStarPassRewards(*this);
            Rest();
        }
    }

    // Waits until stars have flown, and what the shell has to show has come and gone. Touches what is pointed out.
    void Rest()
    {
        // The condition is never met, so this waits the full two seconds.
        AdvanceUntil([] { return false; }, 2);
        // One touch may lead to the next highlight, so this goes on until nothing is pointed out.
        while (const Node* const button = Shared::HighlightedByGame())
        {
            Tap(*button);
            AdvanceUntil([] { return false; }, 1);
        }
    }

    PlayersFiles Quit()
    {
        const std::vector<std::string> none;
        // Compared with empty collections rather than counted, so that a failure prints the faults
        // themselves.
        EXPECT_EQ(_wallet.Faults(), none);
        EXPECT_EQ(_screens.Faults(), std::set<std::string>{});
        EXPECT_EQ(_popups.Faults(), none);
        EXPECT_EQ(_locks.Faults(), none);
        EXPECT_EQ(_warnings.Faults(), none);
        _warnings.Stop();
        // A failure is reported with what is on the screen.
        if (!testing::Test::HasFailure())
        {
            GetSession().End();
        }
        // Read after the session has ended, so that the files hold what is saved at the end.
        return SavedFiles();
    }

    // Games that opened while no shell screen was on top, and so not by a reward.
    int GamesOpenedByTheClock = 0;

private:
    // A reward opens its game behind the screen on which it is taken.
    void NoteOpenedGames()
    {
        // Counting begins in Timber Camp, and goes on in other games because _openGames is no
        // longer zero.
        if (Shared::IsRunning(TimberCamp) || _openGames > 0)
        {
            const std::size_t before = std::exchange(_openGames, State().UnlockedGames->size());
            // The first look only sets the number: with 3 games open, before is 0 and nothing is
            // counted. If a later look finds 4 and no shell screen, one is added. Two games that
            // open in the same frame count once.
            GamesOpenedByTheClock += before > 0 && _openGames > before && !Shared::TopShellScreen() ? 1 : 0;
        }
    }

    void TakePicture()
    {
        static const char* const folder = std::getenv("PICTURES");
        // Seconds are counted from the first start in all sittings, so a later one does not
        // overwrite earlier pictures. Second 75 gives 0001m15.png, and the next picture is due at
        // second 90.
        if (const int second = static_cast<int>((Date() - FirstStart).TotalSeconds()); folder && second >= _nextPicture)
        {
            _nextPicture = second + SecondsBetweenPictures;
            Drawing::Current().Screenshot(fmt::format("{}/{:04}m{:02}.png", folder, second / 60, second % 60));
        }
    }

    WalletWatch _wallet{*this};
    ScreenWatch _screens;
    PopupWatch _popups;
    LockWatch _locks;
    WarningWatch _warnings;
    std::size_t _openGames = 0;
    double _nextPicture = 0;
};

void BeginInTimberCamp(Sitting& player)
{
    // Everything checked below is what these minutes must have left in the saved state.
    PlayFirstMinutes(player);
    const ApplicationSaveState& state = player.State();
    EXPECT_TRUE(ApplicationServices().Resolve<IUserConsentController>().HasAgreedToTerms());
    EXPECT_EQ(state.GetFirstVisitedGame(), GameId{TimberCamp});
    EXPECT_GT(state.MissionRoadSaveState->TryGetStarsGainedByGameId(GameId{TimberCamp}), 0);
    EXPECT_TRUE(state.MissionRoadSaveState->HasCollectedFirstStepReward);

    EXPECT_TRUE(player.HasSeen("BoostTokensFreeTutorialTokensUI"));
    EXPECT_TRUE(state.BoostTokens->HasReceivedFreeTutorialTokens(GameId{TimberCamp}));
}

void BeLedToTheSecondGame(Sitting& player)
{
    // The limit of ten minutes ends the loop if the mission does not come. Then the checks below
    // fail instead of the test running forever.
    while (!player.IsSentTo(PicnicGobbler) && player.Minutes() < 10)
    {
        RaraDuvavad::PlayCampLevel(player);
        player.Collect();
    }
    EXPECT_EQ(player.State().MissionSystemSaveState->CompletedMissionsCount, 3)
        << "those before Picnic Gobbler's, claimed where they were finished";
    EXPECT_TRUE(player.IsShown("UniversalMetaUI/_gameSelectionNotification"));
    player.GoTo(PicnicGobbler);
}

void EatATown(Sitting& player)
{
    // The pastime is begun before the start button is awaited, and its rounds are played only
    // after he has collected.
    const Round round = BeginPastime(PicnicGobbler, player);
    player.AwaitShown(GrowthEater::Gobbler::Start, 20);
    player.Collect();
    player.PlayUntil(12, round);
    EXPECT_TRUE(player.IsSentTo(ColorColossus));
}

void MoveOn(Sitting& player, const std::string& game, double untilMinute)
{
    // The game must be running before its pastime begins.
    player.GoTo(game);
    player.PlayUntil(untilMinute, BeginPastime(game, player));
}

// Patty Corner has neither rounds nor breaks in which he could take what he has earned.
void OpenARestaurant(Sitting& player)
{
    player.GoTo(PattyCorner);
    // Like PlayUntil, but without collecting between the errands.
    for (const Round errand = BeginPastime(PattyCorner, player); player.Minutes() < 30;)
    {
        errand();
    }
    player.Stand(2);
    EXPECT_TRUE(RovivOvoduze::SavedLevel().IsUnlocked("Table 3")) << "he has got through the tutorial";
    player.Collect();
}

void BuyGems(Sitting& player)
{
    const int gems = player.State().PremiumCurrency;
    player.Tap("UniversalMetaUI/_premiumCurrencyButton");
    player.Tap("ShopUI/GemsTab");
    player.Tap("ShopUI/GemsPage/Small/_buyButton");
    player.Tap("UniversalBottomMetaBar/_continueButton");
    player.Rest();
    // The small pack holds 500 gems.
    EXPECT_EQ(player.State().PremiumCurrency, gems + 500);
}

// What he would miss first.
auto BelongingsOf(const Sitting& player)
{
    const ApplicationSaveState& state = player.State();
    // The tuple holds copies, so it can still be compared when the sitting it was taken from is
    // gone.
    return std::tuple{state.SoftCurrency,
                      state.PremiumCurrency,
                      state.BoostTokens->TokenCount,
                      state.MissionRoadSaveState->TotalStarsGained(),
                      state.MissionSystemSaveState->CompletedMissionsCount,
                      state.DailyLoginRewardsSaveState->ClaimCount};
}

// The chests of the star pass may have given him furniture, which Home has him put up first.
void MoveIn(Sitting& player)
{
    player.GoTo("Home");
    // With an empty inventory there is nothing to put up, and he goes straight to the land.
    if (!player.State().InventoryItems->empty())
    {
        const std::string item = player.State().InventoryItems->front().ItemId;
        player.Tap("Open Inventory");
        player.Advance(1);
        constexpr Vector3 freeLawn{-2, 0, 15};
        player.Drag("_panel/" + item, freeLawn, 0.8);
        player.Tap("Close Inventory");
        // The drag has worked if the item now stands in Home.
        EXPECT_NE(Home::FindItem(item), nullptr);
    }
    Home::BuyFirstLand(player);
}

void AwaitCamp(Sitting& player)
{
    RaraDuvavad::BeginToPlay(player);
    RaraDuvavad::AwaitLevel(player);
    player.Rest();
}

void BuyBag(Sitting& player)
{
    player.Tap("UniversalMetaUI/_premiumCurrencyButton");
    player.Tap("ShopUI/LooksTab");
    player.Tap("ShopUI/_backAttachmentPack/_buyButton");
    player.Tap("UniversalBottomMetaBar/_continueButton");
    player.Rest();
}

const std::string& BagOf(const Sitting& player)
{
    // Throws if no bag has been unlocked, so BuyBag must come first.
    return player.State().AvatarsSaveState->GetExtensions("Back").UnlockedExtensions->at(0);
}

bool IsBagSeen(const Sitting& player)
{
    // Looks for a node with the bag's name in the scene, whichever game is running.
    return FindNode(BagOf(player)) != nullptr;
}

void ChooseBag(Sitting& player, bool wearsIt)
{
    const std::string bag = "PlayerCharacterCustomizationUI/" + BagOf(player);
    player.Tap("UniversalMetaUI/_premiumCurrencyButton");
    player.Tap("UniversalBottomMetaBar/_avatarsButton");
    player.Tap("PlayerCharacterCustomizationUI/_backAttachmentsTabButton");
    player.Advance(1);
    // The choice to wear nothing has no name to look for here; it is the first child beside the
    // bag.
    const Node& none = UISystem::Find(bag)->GetNode().Parent()->Child(0);
    player.Tap(wearsIt ? Spot{bag} : Spot{none});
    player.Tap("UniversalBottomMetaBar/_continueButton");
    player.Rest();
    EXPECT_EQ(IsBagSeen(player), wearsIt);
}

void ChopWoodWithABag(Sitting& player)
{
    player.GoTo(TimberCamp);
    AwaitCamp(player);
    BuyBag(player);
    // Takes the bag off first and puts it on last, because WinAChestAndOpenItAtHome expects him to
    // wear it the next morning.
    for (const bool wearsIt : {false, true})
    {
        ChooseBag(player, wearsIt);
    }
    player.PlayUntil(60, [&] { RaraDuvavad::PlayCampLevel(player); });
}

void WinAChestAndOpenItAtHome(Sitting& player)
{
    // A copy, since the state itself changes while he plays.
    const StatsSaveState before = *player.State().StatsSaveState;
    player.GoTo(TinyHarbor);
    RiruRazadav::Builder builder{player};
    // Plays at most three levels, and stops after the first that brings a chest.
    for (int level = 0; level < 3 && player.State().StatsSaveState->ChestsClaimedCount == before.ChestsClaimedCount;
         ++level)
    {
        builder.AwaitLevel(level);
        constexpr int markersOfFirstLevel = 4;
        // Markers are followed in the first level only; for later levels the condition is false at
        // once.
        for (int marker = 0; level == 0 && marker < markersOfFirstLevel; ++marker)
        {
            builder.FollowMarker();
        }
        builder.WorkOnTasks();
        player.Tap("VictoryUI/_continueButtonWithAds");
        builder.AwaitLevel(level + 1);
    }
    // Claimed but not yet opened: the chest can only be opened at Home.
    EXPECT_EQ(player.State().StatsSaveState->ChestsOpenedCount, before.ChestsOpenedCount) << "it was sent home";

    player.GoTo("Home");
    player.AwaitShown("ChestSlotItemsUI/_openNowButton", 30);
    player.Advance(1);
    EXPECT_TRUE(IsBagSeen(player)) << "it was put on in another game";
    player.Tap("ChestSlotItemsUI/_openNowButton");
    // If no level brought a chest, there is none to open and this is not met.
    player.Await([&] { return player.State().StatsSaveState->ChestsOpenedCount > before.ChestsOpenedCount; },
                 "the chest is open");
}

void PlayFortyMinutes(Sitting& player)
{
    BeginInTimberCamp(player);
    BeLedToTheSecondGame(player);
    EatATown(player);
    // The minutes are counted from the first start, not from the change of game: Color Colossus is
    // played from about minute 12 to 20.
    MoveOn(player, ColorColossus, 20);
    EXPECT_GE(player.State().MissionSystemSaveState->CompletedMissionsCount, 5) << "they lead from game to game";
    EXPECT_EQ(player.State().DailyLoginRewardsSaveState->ClaimCount, 1);
    OpenARestaurant(player);
    MoveOn(player, ToyboxTussle, 40);
    // Leaves the battle for the menu before he goes to the shop.
    VerurAvivezer::BattlePlayer{player}.ReachMenu();
    BuyGems(player);
    EXPECT_GT(player.GamesOpenedByTheClock, 0);
    EXPECT_TRUE(player.HasSeen("GameUnlockRewardUI")) << "others came with the star pass";
}

void PlayToTheFullHour(Sitting& player)
{
    // The program has been started again, so the pastime has to be begun anew.
    player.PlayUntil(45, BeginPastime(ToyboxTussle, player));
    VerurAvivezer::BattlePlayer{player}.ReachMenu();
    MoveOn(player, CandyDrill, 54);
    MoveIn(player);
    ChopWoodWithABag(player);
    // Still closed at the full hour, so that the next morning has something new to offer.
    EXPECT_FALSE(player.IsOpen(TinyHarbor));
}

// Tiny Harbour, which gives chests to take home, opens overnight.
void ComeBackInTheMorning(Sitting& player)
{
    AwaitCamp(player);
    EXPECT_TRUE(player.HasSeen("DailyLoginRewardsUI"));
    EXPECT_EQ(player.State().DailyLoginRewardsSaveState->ClaimCount, 2);
    WinAChestAndOpenItAtHome(player);
}

TEST(Newcomer, PlaysHisFirstHourAndComesBackTheNextMorning)
{
    // An optional, because each new sitting has to replace the one before: emplace destroys the
    // old one and then builds the next in its place.
    std::optional<Sitting> player{std::in_place, FirstStart, PlayersFiles{}};
    PlayFortyMinutes(*player);

    const auto belongings = BelongingsOf(*player);
    // Taken beforehand, since the order in which the arguments below are evaluated is not fixed,
    // and Quit ends the session.
    const DateTime now = player->Date();
    // Quit runs while the old sitting still exists, as arguments are evaluated before emplace is
    // entered.
    player.emplace(now, player->Quit());
    VerurAvivezer::BattlePlayer{*player}.ReachMenu();
    // Nothing may be lost or given twice by ending and starting the program.
    EXPECT_EQ(BelongingsOf(*player), belongings);
    PlayToTheFullHour(*player);

    player.emplace(NextMorning, player->Quit());
    ComeBackInTheMorning(*player);
    // The files are no longer needed, but the faults of the last sitting are reported only here.
    player->Quit();
}
}
}
