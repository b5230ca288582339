#include "Shared/Testing/MetaPlay.h"

#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/Highlight/HighlightUI.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Testing/ApplicationServices.h"
#include "Engine/Scene/Scene.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"
#include "Shared/Testing/ShellScreens.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <fmt/format.h>
#include <functional>

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
constexpr const char* GamesButton = "UniversalMetaUI/_gameSelectionButton";
constexpr const char* GameSelection = "CarouselGameSelectionUIRoot";
constexpr double LongestScreen = 60;   // seconds that known screens and advertisements may last in a row
constexpr double LongestUntouched = 5; // seconds that an unknown screen may stay without any touch
constexpr int MostScrolls = 30;

double Now(const Player& player)
{
    return player.GetEngine().GetClock().Now(TimeBase::Unscaled);
}

std::string_view KeyOf(const UIRootBase& screen)
{
    return screen.ShownHandle()->AddressableKey();
}

bool CanTouch(const Spot& spot)
{
    return spot.Look().Obstacle.empty();
}

const GameContext* RunningGame()
{
    return FindInScenes<GameContext>(Search::Active);
}

// Looks again after the player's reaction time, because screens may have changed by themselves.
void TapIfStillThere(Player& player, const Spot& spot)
{
    player.Advance(player.Reaction);
    if (CanTouch(spot))
    {
        const Utils::Scope quick{[&player, usual = std::exchange(player.Reaction, 0)] { player.Reaction = usual; }};
        player.Tap(spot);
    }
}

void PressThrough(Player& player, const UIRootBase& screen, const KnownScreen& known)
{
    for (const std::string_view name : known.Buttons)
    {
        const Node* const button = screen.GetNode().FindBelow(name);
        if (button && CanTouch(*button))
        {
            TapIfStillThere(player, *button);
            return;
        }
    }
    player.Advance(0.1);
}

// Handles advertisements and known screens until neither is on top.
void ClearKnownScreens(Player& player)
{
    const double end = Now(player) + LongestScreen;
    while (true)
    {
        const UIRootBase* const screen = TopShellScreen();
        const KnownScreen* const known = screen ? FindKnownScreen(KeyOf(*screen)) : nullptr;
        if (!known && !IsAdShown())
        {
            return;
        }
        if (Now(player) > end)
        {
            throw PlayerError(
                fmt::format("The player cannot get past {}.", known ? KeyOf(*screen) : "an advertisement"));
        }
        if (IsAdShown())
        {
            player.Advance(0.1);
        }
        else
        {
            PressThrough(player, *screen, *known);
        }
    }
}

// Can be called from inside the player's `OnWaiting` hook, which is not called again while it runs.
void AwaitPastKnownScreens(Player& player, const Player::Condition& condition, std::string_view what)
{
    for (double waited = 0; !condition(); waited += 0.1)
    {
        if (waited > player.Patience)
        {
            player.Await(condition, what, 0);
        }
        ClearKnownScreens(player);
        player.AdvanceUntil(condition, 0.1);
    }
}

void ScrollToAndTap(Player& player, const Spot& card)
{
    const Vector2 screen = Screen::Current().Size.Get();
    for (int i = 0; i < MostScrolls && !CanTouch(card); ++i)
    {
        const float way = card.Look().Pixel.y < screen.y / 2 ? 0.3f : -0.3f;
        player.Drag(screen * Vector2(0.5f, 0.5f - way / 2), screen * Vector2(0.5f, 0.5f + way / 2), 0.5);
        player.Advance(0.5);
    }
    player.Tap(card);
}

void PlayFromCard(Player& player, const GameId& game)
{
    if (!IsSelectionReady())
    {
        player.Tap(GamesButton);
    }
    AwaitPastKnownScreens(player, IsSelectionReady, "the games are shown");
    // The cards still fade in, and a popup may appear before them.
    player.Advance(1);
    AwaitPastKnownScreens(player, IsSelectionReady, "the games are shown");

    const std::string card = fmt::format("_allGamesContainer/{}", game.ToString());
    if (!UISystem::Find(card))
    {
        throw PlayerError(fmt::format("The selection has no card of {}.", game.ToString()));
    }
    ScrollToAndTap(player, card);
    player.Tap("SingleGameUI/_playButton");
}

// Games highlight buttons of their own too, which the script has to follow. `IsGamesButtonHighlighted` tells them
// apart.
const HighlightUIHandle* AsHighlight(const UIRootBase& screen)
{
    return dynamic_cast<const HighlightUIHandle*>(screen.ShownHandle());
}

bool IsGamesButtonHighlighted(const HighlightUIHandle& highlight)
{
    const Ref<UIElement> button{UISystem::Find(GamesButton)};
    return highlight.IsShown && button && std::ranges::count(*highlight.Areas, button) > 0 &&
           CanTouch(button->GetNode());
}

const Node* FindClaimableTile()
{
    for (const Node* step : UISystem::Find("MissionRoadUIRoot/_stepElementContainer")->GetNode().Children())
    {
        const Node* const tile = step->FindBelow("_lowTierReward");
        if (tile && tile->FindBelow("_claimableIndicator")->IsActive() && CanTouch(*tile))
        {
            return tile;
        }
    }
    return nullptr;
}

class MetaLayerHook
{
public:
    explicit MetaLayerHook(Player& player) : _player(player) {}

    void operator()()
    {
        ClearKnownScreens(_player);
        UIRootBase* const screen = TopShellScreen();
        const HighlightUIHandle* const highlight = screen ? AsHighlight(*screen) : nullptr;
        if (highlight && IsGamesButtonHighlighted(*highlight))
        {
            // The tutorial counts as completed only after a game has been started from its card.
            PlayFromCard(_player, RunningGame()->GetGameId());
            AwaitPastKnownScreens(_player, [] { return !TopShellScreen() || HighlightedByGame(); }, "the game goes on");
        }
        else
        {
            WatchStranger(highlight ? nullptr : screen);
        }
    }

private:
    void WatchStranger(UIRootBase* screen)
    {
        if (_stranger != screen)
        {
            _stranger = screen;
            _strangerSince = Now(_player);
        }
        if (screen && std::min(Now(_player) - _strangerSince, _player.TimeSinceTouch()) > LongestUntouched)
        {
            throw PlayerError(fmt::format("The player does not know what to do with {}.", KeyOf(*screen)));
        }
    }

    Player& _player;
    Ref<UIRootBase> _stranger;
    double _strangerSince = 0;
};
}

void DealWithMetaLayer(Player& player)
{
    player.OnWaiting = MetaLayerHook(player);
}

void WatchRewardedAd(Player& player, const Spot& button)
{
    player.Tap(button);
    player.Await(IsAdShown, "the advertisement begins");
    player.Await([] { return !IsAdShown(); }, "the advertisement has ended", LongestScreen);
}

void ClaimStarPassRewards(Player& player)
{
    constexpr const char* close = "MissionRoadUIRoot/_closeButton";
    player.Tap("UniversalMetaUI/_starPassDisplay/_button");
    player.Await([&] { return player.IsShown(close); }, "the star pass is open");
    player.Advance(1.5);
    // The first reward is highlighted, and nothing else can be touched until the player takes it. With slow frames the
    // highlight appears late.
    player.Await([] { return FindClaimableTile() || CanTouch(close); }, "the star pass can be touched");
    if (const Node* const tile = FindClaimableTile())
    {
        player.Tap(*tile);
        player.Advance(1);
        player.AwaitShown(close);
        player.Advance(1);
    }
    if (CanTouch("MissionRoadUIRoot/_claimAllButton"))
    {
        player.Tap("MissionRoadUIRoot/_claimAllButton");
        player.Advance(1);
    }
    player.Tap("UniversalBottomMetaBar/_continueButton");

    // At the end of the pass a question appears if rewards remain that cost money. The player leaves them, and is shown
    // the next pass.
    constexpr const char* leave = "MissionRoadCloseConfirmationUI/_leaveButton";
    player.Advance(0.5);
    if (player.IsShown(leave))
    {
        player.Tap(leave);
        player.Tap("MissionRoadCompletionCelebrationUI/_continueButton");
        player.Tap(close);
    }
}

void PutOnNewAvatar(Player& player, const std::string& id)
{
    auto& services = ApplicationServices();
    services.Resolve<IAvatarsController>().AddAvatar(AvatarId{id}, /*isNewAvatar=*/false);
    // What answers the shell's screens would stumble over the wardrobe.
    const Utils::Scope answering{[&player, onWaiting = std::exchange(player.OnWaiting, nullptr)]() mutable
                                 { player.OnWaiting = std::move(onWaiting); }};
    Task<> wardrobe = services.Resolve<IPlayerCharacterCustomizationController>().ShowPlayerCustomizationUI(
        /*areThereHatNotifications=*/false, {});
    player.Tap("PlayerCharacterCustomizationUI/" + id);
    player.Tap("PlayerCharacterCustomizationUI/_closeButton");
    player.Await([&] { return wardrobe.IsDone(); }, "the wardrobe is closed");
}

void ClaimFinishedMission(Player& player)
{
    constexpr const char* button = "UniversalMetaUI/_missionSystemDisplay/_button";
    const auto isWaiting = [&] { return player.IsShown("_missionSystemDisplay/_claimState"); };
    if (isWaiting() && CanTouch(button))
    {
        // Taps without a reaction time: the game may hide the panel in the next moment, and not show it again for a
        // long time.
        const Utils::Scope quick{[&player, usual = std::exchange(player.Reaction, 0)] { player.Reaction = usual; }};
        player.Tap(button);
        AwaitPastKnownScreens(player, std::not_fn(isWaiting), "the next mission comes");
    }
}

bool IsSelectionReady()
{
    const UIRootBase* const screen = TopShellScreen();
    return screen && KeyOf(*screen).ends_with(GameSelection) && screen->ShownHandle()->State() == UIState::Idle;
}

bool IsRunning(const std::string& game)
{
    return RunningGame() && RunningGame()->GetGameId() == GameId(game);
}

void LeaveForGame(Player& player, const std::string& game)
{
    // Switches the `OnWaiting` hook off, which would follow the tutorial of the games button back into the running
    // game.
    const Utils::Scope undisturbed{[&player, hook = std::exchange(player.OnWaiting, nullptr)]
                                   { player.OnWaiting = hook; }};
    player.OnWaiting = [&player] { ClearKnownScreens(player); };
    PlayFromCard(player, GameId(game));
    player.Await([&] { return IsRunning(game); }, fmt::format("{} runs", game));
}
}
