#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"
#include "Main/Testing/Newcomer.h"

namespace Corvalenta::Main
{
namespace
{
constexpr const char* Games = "CarouselGameSelectionUIRoot/_allGamesContainer";

// The first game of the list is the one that is open from the start.
const UIElement& FirstCard()
{
    return *UISystem::Find(Games)->GetNode().Child(0).Get<UIElement>();
}

// By a share of the screen's height, towards the end of the list.
void Scroll(Player& player, float share)
{
    const Vector2 screen(Screen::Current().Size.Get());
    player.Drag(screen * 0.5f, screen * Vector2(0.5f, 0.5f + share), 0.8);
    player.Advance(1);
}

void OpenFirstCard(Player& player)
{
    player.Advance(1.5);
    const float clearOfTheBar = static_cast<float>(Screen::Current().Size->y) * 0.4f;
    for (int swipes = 0; swipes < 5 && FirstCard().ScreenCenter().y < clearOfTheBar; ++swipes)
    {
        Scroll(player, 0.2f);
    }
    player.Tap(FirstCard().GetNode());
    player.AwaitShown("SingleGameUI/_playButton");
}

// Unless an earlier run has left it there.
void SetMark(Player& player, const std::string& button)
{
    if (!player.IsShown((button + "/Mark").c_str()))
    {
        player.Tap(button);
        player.Advance(0.5);
    }
}

void FavourTheGameAndGoOn(Player& player)
{
    // The key is not heard while the game is still coming in.
    for (int presses = 0; presses < 10 && !UISystem::Find(Games); ++presses)
    {
        player.Back();
        player.Advance(1);
    }
    player.AwaitShown("CarouselGameSelectionUIRoot/_dailyMixContainer");
    Scroll(player, 0.3f);
    Scroll(player, -0.3f);
    OpenFirstCard(player);
    SetMark(player, "SingleGameUI/_likeButton");
    SetMark(player, "SingleGameUI/_favouriteButton");
    player.Tap("SingleGameUI/_closeButton");
    player.Tap("CarouselGameSelectionUIRoot/FavouritesTab");
    OpenFirstCard(player);
    player.Tap("SingleGameUI/_playButton");
    player.Await([] { return !UISystem::Find(Games); }, "the selection has gone");
}
}

// A new player's first minutes, a look at the other games, and a second start that goes on with the same game.
PLAY_THROUGH("Start")
{
    player.Advance(4);
    // With the files of an earlier run nobody is asked again.
    if (player.IsShown(ConsentButton))
    {
        PlayFirstMinutes(player);
    }
    FavourTheGameAndGoOn(player);
    player.Advance(2);
    player.Restart();
    player.Advance(8);
}
}
