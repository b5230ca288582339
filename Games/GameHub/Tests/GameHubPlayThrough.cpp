#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Node.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Shared/Testing/MetaPlay.h"

namespace Corvalenta::GameHub
{
namespace
{
constexpr const char* CoinsLabel = "GameHubUI/_softCurrencyAmountLabel";
constexpr int ThirdRoomPrice = 40;

void BuildRoom(Player& player, int room)
{
    BuyRoom(player, room);
    EnterRoom(player, room);
    player.Tap(CardPart(room, "_buildButton"));
    player.Tap(CardPart(room, "_assignGameButton"));
}

// Returns its id.
std::string PickFirstGame(Player& player)
{
    player.Await([&] { return player.IsShown("GameSelectionUI/_itemContainer"); }, "the games are listed");
    const Node& card = FindNode("GameSelectionUI")->FindBelow("_itemContainer")->Child(0);
    std::string game = card.Name();
    player.Tap(card);
    return game;
}

void ComeBack(Player& player)
{
    player.Await([] { return Spot::TouchArea().Look().Obstacle.empty(); }, "the other game can be played", 30);
    player.Advance(2);
    player.Back();
    player.Await(Shared::IsSelectionReady, "the list of games opens");
    Shared::LeaveForGame(player, "GameHub");
}

void EarnForThirdRoom(Player& player)
{
    for (int round = 0; std::stoi(player.TextOf(CoinsLabel)) < ThirdRoomPrice; ++round)
    {
        if (round == 12)
        {
            throw PlayerError("the guests do not pay enough for the third room");
        }
        WalkInHouse(player, {5, 0, -2});
        player.Stand(20);
        WalkInHouse(player, CoinPile);
        player.Stand(1.5);
    }
}
}

PLAY_THROUGH("GameHub")
{
    Shared::DealWithMetaLayer(player);
    AwaitHouse(player);

    // The hub is his only game, unless the program has one that every player begins with.
    BuildRoom(player, 0);
    const bool hasAnotherGame = PickFirstGame(player) != "gamehub";
    LeaveHouse(player, [&] { player.Tap(CardPart(0, "_playGameButton")); });
    if (hasAnotherGame)
    {
        ComeBack(player);
    }

    AwaitHouse(player);
    BuildRoom(player, 1);
    if (hasAnotherGame)
    {
        PickFirstGame(player);
        player.Tap("TutorialCompleteMessageUI/_continueButton");
    }
    else
    {
        player.Tap("GameSelectionUI/_showMeButton");
    }
    player.Advance(3);
    EarnForThirdRoom(player);
    BuyRoom(player, 2);

    VisitFirstFriend(player);
    player.Tap("VisitingSocialPlayerUI/_likebutton");
    player.Advance(1);
    // In a program without a second game the friend has none either.
    const int room = DoesRoomStand(1) ? 1 : 0;
    EnterRoom(player, room);
    LeaveHouse(player, [&] { player.Tap(CardPart(room, "_playGameVisitingButton")); });
}
}
