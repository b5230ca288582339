/*
 * Plays the hub through its main steps: two rooms built, a game played, a visit to a friend or the
 * end of the tutorial, a third room earned from the guests, and one more visit. The order matters,
 * since guests come only once two rooms are unlocked, and their coins help to pay for the third. A
 * trip into another game is a LeaveHouse followed by ComeBack, which returns by way of the list of
 * games.
 */
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Node.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Shared/Testing/MetaPlay.h"

namespace Corvalenta::GameHub
{
namespace
{
constexpr const char* CoinsLabel = "GameHubUI/_softCurrencyAmountLabel";
// Must not be below the real price, because EarnForThirdRoom stops at this balance and BuyRoom
// then waits until the room is paid for.
constexpr int ThirdRoomPrice = 24;

void BuildRoom(Player& player, int room)
{
    BuyRoom(player, room);
    EnterRoom(player, room);
    player.Tap(CardPart(room, "_buildButton"));
    player.Tap(CardPart(room, "_assignGameButton"));
}

void PickFirstGame(Player& player)
{
    player.Await([&] { return player.IsShown("GameSelectionUI/_itemContainer"); }, "the games are listed");
    player.Tap(FindNode("GameSelectionUI")->FindBelow("_itemContainer")->Child(0));
}

void ComeBack(Player& player)
{
    // While the other game is loading it hears no key.
    for (int tries = 0; !player.AdvanceUntil(Shared::IsSelectionReady, 3); ++tries)
    {
        // Gives up after ten presses of the back key, with a wait before each and one after the
        // last.
        if (tries == 10)
        {
            throw PlayerError("the list of games does not open");
        }
        player.Back();
    }
    Shared::LeaveForGame(player, "GameHub");
}

void PlayAtFriends(Player& player)
{
    VisitFirstFriend(player);
    player.Tap("VisitingSocialPlayerUI/_likebutton");
    player.Advance(1);
    // In a program with a single game the friend has no other either.
    const int room = DoesRoomStand(1) ? 1 : 0;
    EnterRoom(player, room);
    LeaveHouse(player, [&] { player.Tap(CardPart(room, "_playGameVisitingButton")); });
    ComeBack(player);

    // As long as he has no second game, his own rooms answer only after he has been at the door.
    AwaitHouse(player);
    WalkInHouse(player, FrontDoor);
    player.Tap("SocialPlayerListUI/_closeButton");
    player.Advance(1);
}

void EarnForThirdRoom(Player& player)
{
    // The label is read before each round, so a player who already has 24 coins skips the waiting.
    // Starting from zero, it takes eight guests at 3 coins each.
    for (int round = 0; std::stoi(player.TextOf(CoinsLabel)) < ThirdRoomPrice; ++round)
    {
        if (round == 12)
        {
            throw PlayerError("the guests do not pay enough for the third room");
        }
        // He waits among his guests, and then beside the pile.
        EnterRoom(player, 0);
        player.Stand(6);
        WalkInHouse(player, BesideCoinPile);
        player.Stand(8);
        WalkInHouse(player, CoinPile);
        player.Stand(1.5);
    }
}
}

PLAY_THROUGH("GameHub")
{
    Shared::DealWithMetaLayer(player);
    AwaitHouse(player);

    BuildRoom(player, 0);
    PickFirstGame(player);
    // Waiting for the old house to go keeps a later AwaitHouse from taking it for the new one.
    LeaveHouse(player, [&] { player.Tap(CardPart(0, "_playGameButton")); });
    ComeBack(player);

    AwaitHouse(player);
    BuildRoom(player, 1);
    player.Advance(1);
    if (player.IsShown("GameSelectionUI/_versionWithoutGames"))
    {
        player.Tap("GameSelectionUI/_showMeButton");
        player.Advance(3);
        PlayAtFriends(player);
    }
    else // he was slow, and a second game has opened
    {
        PickFirstGame(player);
        player.Tap("TutorialCompleteMessageUI/_continueButton");
    }

    EarnForThirdRoom(player);
    BuyRoom(player, 2);
    EnterRoom(player, 2);
    player.Tap(CardPart(2, "_skipTimerButton"));
    player.Advance(2);
    player.Tap(CardPart(2, "_assignGameButton"));
    player.Advance(1);
    // Whether another game can be chosen by now depends on the progress so far, so both outcomes
    // are accepted.
    if (player.IsShown("GameSelectionUI/_versionWithoutGames"))
    {
        player.Tap("GameSelectionUI/_closeButton");
    }
    else
    {
        PickFirstGame(player);
    }
    player.Advance(2);

    VisitFirstFriend(player);
    WalkInHouse(player, Corridor);
    player.Stand(4);
}
}
