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

// Drags by `share` of the screen's height. A positive share leads towards the end of the list.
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
    for (const char* button : {"SingleGameUI/_likeButton", "SingleGameUI/_favouriteButton"})
    {
        player.Tap(button);
        player.Advance(0.5);
    }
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
    PlayFirstMinutes(player);
    FavourTheGameAndGoOn(player);
    player.Advance(2);
    player.Restart();
    player.Advance(8);
}
}
