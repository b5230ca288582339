/*
 * Plays the hub as a player would and checks what the house, the save record and the log make of
 * it. A test describes its currency, games, rooms or prices in a HubTest, waits for the house,
 * then moves the player with Put, uses buttons with Tap and lets time pass with Advance before it
 * looks at the result. Standing on a pad starts a purchase, standing in a room opens its card, and
 * entering the coin pile collects it, so the order of positions matters. Room indexes count from
 * zero, but logged ids and room nodes from one: index 0 is room-1.
 */
#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Testing/GameService.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Games/GameHub/Scripts/Coins/VisitorCurrencyBankStack.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Progress/RoomPurchaseController.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Scripts/Visitors/VisitorBehaviour.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Games/GameHub/Tests/HubTest.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::GameHub
{
namespace
{
// Compares the clip of every recorded play, so a sound that was started twice counts as two.
auto CountPlays(const HubTest& hub, const char* clip)
{
    return std::ranges::count(hub.GetEngine().Get<Audio>().Plays(), clip, &AudioPlay::Clip);
}

TEST(GameHubPurchase, AnUnfinishedDepositComesBackWhenThePlayerLeaves)
{
    HubTest hub{{.State = R"("SoftCurrency": 40)", .Assets = Prices(100, 100)}};
    AwaitHouse(hub);
    hub.Put(PadOf(0));
    hub.Advance(0.28);
    // Looked at early, while whole steps are still being paid: 40 is thirteen steps of three and
    // one coin over, so the check would fail once the last coin has gone.
    EXPECT_EQ((40 - hub.Coins()) % 3, 0) << "a price of 100 is paid in steps of three coins";
    hub.Advance(3);
    // All 40 coins now lie on the pad, which is not enough for a price of 100, so the purchase
    // stays open until he walks away.
    EXPECT_EQ(hub.Coins(), 0);

    hub.Put(Corridor);
    hub.Advance(0.2);
    EXPECT_EQ(hub.Coins(), 40);
    // A deposit leaves no trace in the record; a room is entered there only when it has been paid
    // for in full.
    EXPECT_TRUE(hub.Hub().Rooms.empty());
}

TEST(GameHubPurchase, AQuickReentryPaysOnce)
{
    HubTest hub{{.State = R"("SoftCurrency": 1000)", .Assets = Prices(10, 70)}};
    AwaitHouse(hub);
    hub.Put(PadOf(0));
    // Waits for the exact moment when the full price of 10 is paid, so that he leaves and returns
    // while the purchase is being completed.
    hub.Await([&] { return hub.Coins() == 990; }, "the price lies on the pad");
    hub.Put(Corridor);
    hub.Put(PadOf(0));
    hub.Advance(3);

    // A second payment would show as 980 coins, a second room or a second building sound. The
    // saved balance and the one the hub reports have to agree.
    EXPECT_EQ(hub.State().SoftCurrency, 990);
    EXPECT_EQ(hub.Coins(), 990);
    EXPECT_EQ(hub.Hub().Rooms.size(), 1u);
    EXPECT_EQ(CountPlays(hub, "Sounds/Build"), 1);
    // The room for 10 is taken, so the cheapest one still to be had costs 70.
    EXPECT_EQ(hub.State().PriceOfCheapestExpansion, 70);
    EXPECT_EQ(
        hub.FirstMissing({R"(gh_room_unlock_complete {"id":"room-1","currency_cost":10,"sc":990,"duration":300.0})"}),
        "");
}

TEST(GameHubPurchase, AStepOntoTheNextPadPaysForThatRoomAlone)
{
    HubTest hub{{.State = R"("SoftCurrency": 1000)", .Assets = Prices(100, 70)}};
    AwaitHouse(hub);
    hub.GetEngine().GetClock().SetFrameTime(0.1); // a slow machine takes no longer
    hub.Put(PadOf(0));
    hub.Advance(1);
    // He goes from pad to pad without touching the corridor. The deposit on the first has to come
    // back although he is already paying for the second: 1000 - 70 = 930.
    hub.Put(PadOf(1));
    hub.Advance(4);

    EXPECT_EQ(hub.Coins(), 930);
    ASSERT_EQ(hub.Hub().Rooms.size(), 1u);
    EXPECT_EQ(hub.Hub().Rooms[0].Index, 1);
}

TEST(GameHubPurchase, AFreeRoomIsSavedAndOneWithANegativeCostIsNotSold)
{
    HubTest hub{{.State = R"("SoftCurrency": 5)", .Assets = Prices(0, -5)}};
    // Has to be announced before the house is loaded, because the message may come as soon as the
    // prices are read.
    hub.ExpectError("Room (Level 0 | -5 SC) has a negative cost");
    AwaitHouse(hub);
    BuyRoom(hub, 0);
    hub.Put(PadOf(1));
    hub.Advance(2);

    // Read from the saved file and not from the running hub: a room that moves no coins must cause
    // a save as well.
    EXPECT_EQ(hub.Record<GameHubSaveState>("gamehub.json").Rooms.size(), 1u);
    // Selling the second room at its price of -5 would have raised the balance to 10.
    EXPECT_EQ(hub.Coins(), 5);
    // Neither the room he owns nor the one that is not sold counts as the next expansion, so there
    // is no price at all.
    EXPECT_FALSE(hub.State().PriceOfCheapestExpansion);
}

TEST(GameHubPurchase, CancellingGivesTheDepositBack)
{
    HubTest hub{{.State = R"("SoftCurrency": 50)", .Assets = Prices(100, 100)}};
    AwaitHouse(hub);
    auto& purchases = Application::GameService<RoomPurchaseController>();
    hub.Put(PadOf(0));
    hub.Advance(0.5);
    // He still stands on the pad when the purchase is cancelled, so the 50 coins below also show
    // that paying does not start again at once.
    purchases.CancelCurrentPurchaseFlow();
    hub.Advance(0.2);
    EXPECT_EQ(hub.Coins(), 50);
    EXPECT_EQ(CountPlays(hub, "Sounds/Denied"), 1);

    // All rooms have been on sale from the beginning, so this has none to show, and takes no time.
    hub.Finish(purchases.ShowRoomsThatCanBeUnlocked({}), 0.1);
}

TEST(GameHubKeys, NAndKOnlyWorkForDevelopers)
{
    for (const bool isDeveloper : {false, true})
    {
        HubTest hub{{.HasDeveloperTools = isDeveloper}};
        AwaitHouse(hub);
        const ReadOnlyProperty canBeUnlocked{true};
        constexpr bool isLocked = true;
        // Two rooms that are in no house, both locked and open for purchase, so that the keys
        // alone decide what happens to them.
        RoomState first{{}, canBeUnlocked, isLocked, {}, {}};
        RoomState second{{}, canBeUnlocked, isLocked, {}, {}};
        // The task below is not awaited. It is stopped through this token while the two local
        // rooms it points to still exist.
        CancellationSource keys;
        Application::GameService<RoomPurchaseController>()
            .EDITOR_RoomUnlockByKeypress({&first, &second}, keys.Token())
            .Forget();
        // Lets the task start to listen before the keys are pressed.
        hub.Advance(0.1);

        hub.PressKey(Key::N);
        hub.PressKey(Key::K);
        hub.Advance(0.1);
        keys.Cancel();
        // Without developer tools neither key may do anything; with them, one press of N starts
        // the first room and leaves the second alone.
        EXPECT_EQ(first.IsBeingBuilt(), isDeveloper);
        EXPECT_FALSE(second.IsBeingBuilt()) << "each press of N is for one room";
        EXPECT_EQ(FindNode("Resource Scaler") != nullptr, isDeveloper) << "K adds a ticket to the pile in the lobby";
    }
}

TEST(GameHubRooms, AnEmptyRoomAsksForAGameOnlyWhileThereIsOneToPutIn)
{
    HubTest hub{{.Games = {"examplegame"}, .Rooms = {Built(0, "examplegame"), Built(1), Built(2)}}};
    AwaitHouse(hub);
    const std::string plus = CardPart(2, "_plus");
    // The only unlocked game already sits in room 0, so the empty rooms have nothing to ask for.
    EXPECT_FALSE(hub.IsShown(plus.c_str()));

    hub.Get<Application::IGameUnlockingController>().UnlockSpecificGame(Application::GameId("home"));
    // Checked without letting time pass: the card follows the unlocking directly.
    EXPECT_TRUE(hub.IsShown(plus.c_str()));

    hub.Put(RoomCenter(1));
    hub.Tap(CardPart(1, "_assignGameButton"));
    hub.Tap("GameSelectionUI/home");
    hub.Advance(1);
    // Room 1 took the last free game, so the sign in room 2 goes out although room 2 itself was
    // not touched.
    EXPECT_FALSE(hub.IsShown(plus.c_str()));
}

TEST(GameHubRooms, ASkipIsFreeUnderFiveMinutesAndElseTakesThirtyGems)
{
    // The cases lie just below and just above five minutes: with 4.9 left 7 gems stay 7, with 5.1
    // left 37 become 7, and 29 are too few, so nothing is taken and nothing is built.
    const struct
    {
        double MinutesLeft;
        int Gems;
        const char* Label;
        int GemsAfter;
        bool IsBuilt;
    } cases[] = {
        {4.9, 7, "Free", 7, true},
        {5.1, 37, "30", 7, true},
        {5.1, 29, "30", 29, false},
    };
    for (const auto& c : cases)
    {
        // The three amounts of gems differ, so the amount is enough to name the case.
        SCOPED_TRACE(c.Gems);
        HubTest hub{{.State = fmt::format(R"("PremiumCurrency": {})", c.Gems), .Rooms = {Building(0)}}};
        AwaitHouse(hub);
        hub.SetTimeLeft(c.MinutesLeft);
        hub.Put(RoomCenter(0));
        hub.Advance(0.6);
        // The label gives the price also to someone who cannot pay it.
        EXPECT_EQ(hub.TextOf(CardPart(0, "_skipPriceLabel").c_str()), c.Label);
        EXPECT_FALSE(hub.IsShown(CardPart(0, "_watchAdButton").c_str())) << "he has left no room yet";

        hub.Tap(CardPart(0, "_skipTimerButton"));
        hub.Advance(0.5);

        EXPECT_EQ(hub.State().PremiumCurrency, c.GemsAfter);
        EXPECT_EQ(hub.Hub().IsRoomUnlocked(0), c.IsBuilt);
        // The logged pc is the balance before the skip, 37 in the second case, and not the 7 that
        // are left. Doubled braces are how fmt writes a single one.
        EXPECT_EQ(
            hub.CountLogged(fmt::format(R"(gh_room_build_skip {{"id":"room-1","currency_cost":30,"pc":{},)", c.Gems)),
            c.IsBuilt ? 1 : 0)
            << "the price is reported for a free skip too";
    }
}

TEST(GameHubRooms, ABuildBeginsAnewWhereTheClockHasBeenSetBack)
{
    // By this clock more than the full ten minutes are left, which cannot happen while a build
    // runs normally. The timer is then cut back to its whole duration.
    HubTest hub{{.Rooms = {fmt::format(R"({{"Index": 0, "UnlockEndTime": "{}", "UnlockDuration": "00:10:00"}})",
                                       HubTest::BuildEnd)}}};
    AwaitHouse(hub);
    hub.Put(RoomCenter(0));
    hub.Advance(1);
    EXPECT_TRUE(hub.TextOf(CardPart(0, "_maximizedTimerText").c_str()).starts_with("9m")) << "of ten minutes";
    // The earlier end has to be in the record too, or the next start would find the old one again.
    EXPECT_LT(hub.Hub().FindRoom(0)->UnlockEndTime, DateTime::Parse(HubTest::BuildEnd)) << "also after a restart";
}

TEST(GameHubRooms, ARoomThatIsReadyAtTheStartShowsNoScaffoldAndOpensTheDoorWhenBuilt)
{
    // The end of the second room lies far in the past but the room is not marked as unlocked: its
    // time is over, and the player still has to open it himself.
    HubTest hub{{.Rooms = {Built(0), R"({"Index": 1, "UnlockEndTime": "2001-01-01T00:00:00Z"})"}}};
    AwaitHouse(hub);
    EXPECT_TRUE(FindNode("Room2")->FindBelow("_roomContentUnlockReady")->IsActive());
    EXPECT_FALSE(FindNode("Room2")->FindBelow("_roomContentTimerEffect")->IsActive());
    // One built room is not enough for the door. It appears when the second is opened by the
    // button below.
    EXPECT_FALSE(FindNode("_exitZone")->IsActive());

    hub.Put(RoomCenter(1));
    EXPECT_EQ(hub.TextOf(CardPart(1, "_maximizedTimerText").c_str()), "Ready!");
    hub.Tap(CardPart(1, "_buildButton"));
    hub.Advance(0.1);
    EXPECT_TRUE(FindNode("_newGamesBadge")->IsActive()) << "it hangs at the door, which is open now";
}

TEST(GameHubRooms, TheOpenCardLeavesTheLowerHalfOfTheScreenToTheThumb)
{
    HubTest hub{{.Games = {"home"}, .Rooms = {Built(0, "home")}}};
    AwaitHouse(hub);
    const Node& player = *FindNode("Player")->FindBelow("Character");
    for (const float height : {100.0f, 200.0f, 300.0f, 500.0f, 700.0f, 900.0f})
    {
        SCOPED_TRACE(height);
        // The last drag has moved him, so he is put back into the room each time and the distance
        // is measured from its centre.
        hub.Put(RoomCenter(0));
        hub.Advance(1);
        // Stops here if the card is closed, since a drag over an empty screen would prove nothing.
        ASSERT_TRUE(hub.IsShown(CardPart(0, "_playGameButton").c_str()));
        hub.Drag(Vector2(600, height), Vector2(500, height), 0.4);
        EXPECT_GT(glm::distance(player.Position(), RoomCenter(0)), 0.5) << "the thumb steers him";
    }
}

TEST(GameHubRooms, AnUnknownGameLeavesItsRoomEmptyAndAGameSitsInOneRoomOnly)
{
    HubTest hub{{.Games = {"gone", "home", "examplegame"}, .Rooms = {Built(0, "gone"), Built(1, "examplegame")}}};
    AwaitHouse(hub);
    hub.Put(RoomCenter(0));
    // The card offers this button only because the unknown game counts as none, while the record
    // goes on holding its name until another game takes its place.
    hub.Tap(CardPart(0, "_assignGameButton"));
    hub.Tap("GameSelectionUI/examplegame");
    hub.Advance(1);
    // Choosing a game that is placed elsewhere changes nothing and leaves the list open, so the
    // next tap can pick another.
    EXPECT_EQ(hub.Hub().Rooms[0].AssignedGame, "gone") << "the other game has a room already";

    hub.Tap("GameSelectionUI/home");
    hub.Advance(1);
    EXPECT_EQ(hub.Hub().Rooms[0].AssignedGameId(), Application::GameId("home"));

    hub.Tap(CardPart(0, "_removeGameButton"));
    hub.Advance(0.1);
    EXPECT_FALSE(hub.Hub().Rooms[0].AssignedGame);
    EXPECT_EQ(hub.FirstMissing({R"(gh_room_assign_game {"id":"room-1","game_id":"home"})",
                                R"(gh_room_remove_game {"id":"room-1","game_id":"home"})"}),
              "");
}

TEST(GameHubRooms, TheHouseIsNoGameForARoomAndFriendsAreNamedOnceThereIsADoor)
{
    // Two built rooms make a door; with the second still under construction there is none.
    for (const bool hasDoor : {false, true})
    {
        // An older record may hold the house in a room.
        HubTest hub{{.Games = {"home"}, .Rooms = {Built(0, "gamehub"), hasDoor ? Built(1) : Building(1)}}};
        AwaitHouse(hub);
        hub.Put(RoomCenter(0));
        hub.Tap(CardPart(0, "_assignGameButton"));
        hub.Advance(1);
        EXPECT_TRUE(hub.IsShown("GameSelectionUI/home"));
        EXPECT_FALSE(hub.IsShown("GameSelectionUI/gamehub"));
        EXPECT_EQ(hub.IsShown("GameSelectionUI/_showMeButton"), hasDoor);
    }
}

TEST(GameHubRooms, ShopWardrobeAndSettingsCanBeOpenedAndClosed)
{
    HubTest hub{{.State = R"("SoftCurrency": 12345)"}};
    AwaitHouse(hub);
    EXPECT_EQ(hub.TextOf("GameHubUI/_softCurrencyAmountLabel"), "12345");
    for (const char* const button : {"_shopButton", "_premiumCurrencyButton", "_boostTokensButton",
                                     "_characterCustomizationButton", "_settingsButton"})
    {
        SCOPED_TRACE(button);
        hub.Tap(std::string("GameHubUI/") + button);
        hub.Advance(1);
        // Closes whatever screen is on top, so the loop need not know which one a button opens.
        // The house must be back before the next button is tried.
        hub.Tap(*Shared::TopShellScreen()->GetNode().FindBelow("_closeButton"));
        AwaitHouse(hub);
    }
}

TEST(GameHubChests, NewOnesStrikeDownAndAnAdvertisementShortensTheirTimer)
{
    // Slots 1 and 3 hold a chest. Slot 1 stands on Stand2 and is seen at once; slot 3 has no
    // stand, so it must stay unseen.
    HubTest hub{{.State = Chests({NoChest, GemChest, NoChest, GemChest})}};
    AwaitHouse(hub);
    const auto slots = hub.Get<Application::IChestUnlockSlotsController>().GetChestUnlockSlots();
    EXPECT_TRUE(FindNode("Stand2")->FindBelow("Chest"));
    EXPECT_EQ(slots[1]->HasBeenSeen(), true);
    EXPECT_EQ(slots[3]->HasBeenSeen(), false) << "it has no stand";

    hub.Put(BeforeStand(1));
    // The box was opened last and is therefore the last child of the container.
    const Node& box = *FindNode("_overlayContainer")->Children().back();
    hub.Tap(*box.FindBelow("_startOpenButton"));
    hub.Advance(0.5);
    // Taken before the advertisement: comparing two end times gives exactly 30 minutes, however
    // long the watching takes.
    const UtcTime end = slots[1]->EndTime()->value();
    Shared::WatchRewardedAd(hub, *box.FindBelow("_watchAdButton"));
    hub.Advance(1);
    EXPECT_EQ(slots[1]->EndTime()->value(), end - TimeSpan::FromMinutes(30));
    EXPECT_GT(hub.CountLogged("gh_chest_slot_timer"), 0);

    Clock& clock = hub.GetEngine().GetClock();
    // The clock jumps instead of playing 27 minutes of frames. The short wait after it lets the
    // open box notice the change.
    clock.SetUtcNow(clock.UtcNow() + TimeSpan::FromMinutes(27));
    hub.Advance(1.5);
    EXPECT_FALSE(box.FindBelow("_watchAdButton")->IsActive()) << "it is free to open";
}

TEST(GameHubRooms, TheirSignsAreSeenFromTheCorridor)
{
    HubTest hub{{.Rooms = {Built(0, "home"), Built(1, "examplegame")}}};
    AwaitHouse(hub);
    // A point in the middle of the corridor, in neither room, from which both icons have to be
    // visible.
    constexpr Vector3 betweenFirstRooms{0, 0, 6};
    hub.Put(betweenFirstRooms);
    hub.Advance(2);
    EXPECT_TRUE(hub.IsShown(CardPart(0, "_gameIcon").c_str()));
    EXPECT_TRUE(hub.IsShown(CardPart(1, "_gameIcon").c_str()));
}

int CountGuests()
{
    // Inactive visitors are left out, so only those who are in the house at the moment count.
    return static_cast<int>(FindHouse()->GetAllBelow<VisitorBehaviour>(Search::Active).size());
}

TEST(GameHubGuests, TheyComeFromTwoRoomsOnAndOnlyQueueWhereThereIsNoGame)
{
    const std::vector oneRoom{Built(0, "home")};
    const std::vector twoRooms{Built(0), Built(1)};
    // Up to three more guests come than there are rooms.
    for (const auto& [rooms, guests] : {std::pair{oneRoom, 0}, {twoRooms, 2 + 3}})
    {
        HubTest hub{{.Rooms = rooms}};
        AwaitHouse(hub);
        hub.Advance(22);
        EXPECT_EQ(CountGuests(), guests);
        // Nobody plays in either case: one room brings no guests, and five guests in two rooms
        // without games only wait, so nothing is paid.
        EXPECT_EQ(hub.Hub().VisitorBankStack, 0);
    }
}

TEST(GameHubGuests, TwoRoomsBringAboutThirtyCoinsAMinuteWhichAreCollectedOnEnteringThePile)
{
    HubTest hub{{.State = R"("SoftCurrency": 5)", .Rooms = {Built(0, "home"), Built(1, "examplegame")}}};
    AwaitHouse(hub);
    hub.Put(CoinPile);
    // He stands on the pile while it grows. Only entering collects it, so the bank may fill up
    // under his feet: 62 give or take 12 allows 50 to 74 coins.
    hub.Advance(120);
    const int bank = hub.Hub().VisitorBankStack;
    EXPECT_NEAR(bank, 62, 12) << "after two minutes";
    EXPECT_EQ(FindNode("_currencyStack")->Get<VisitorCurrencyBankStack>()->CoinCount(), bank);

    // He has to step off and on again to collect.
    hub.Put(Corridor);
    hub.Put(CoinPile);
    EXPECT_EQ(hub.State().SoftCurrency, 5 + bank);
    EXPECT_EQ(hub.Hub().VisitorBankStack, 0);
    // The logged sc is the balance before the coins are added, still 5.
    EXPECT_TRUE(hub.HasReported(fmt::format(R"(gh_collect_visitor_stack {{"count":{},"sc":5}})", bank)));
}
}
}
