#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
// The names of these values are sent to analytics.
enum class BottomMetaBarState
{
    Games = 0,
    Progression = 1,
    Rewards = 2,
    Avatar = 3,
    Store = 4
};
// The screens that the Progression tab leads to. These names are sent to analytics, too.
enum class ProgressSubMenu
{
    BoostPass = 0,
    StarPass = 1,
    Missions = 2
};

// Sent to all screens when the bar has opened a tab, or another screen of the same tab, and when it has closed the tab.
struct CloseTabUIs
{
    std::optional<BottomMetaBarState> OpenedTab;
};

// Sent when a page opens that has a large button of its own to play on, and when it has gone.
struct GamePageShownQuery
{
    bool IsShown = false;
};

// Sent by a screen that leads to a game: the bar opens the list of games there.
struct ShowGameQuery
{
    GameId Game;
};

// The bar at the lower edge, from which all screens around the games are reached.
class IUniversalBottomMetaBarController
{
public:
    virtual const ReadOnlyProperty<std::optional<BottomMetaBarState>>& OpenedTab() const = 0;

    // Opens the screen of the bar, which stays hidden until `ShowUI` is called. Returns when `ct` is cancelled.
    virtual Task<> InitializeBar(CancellationToken ct) = 0;
    virtual void ShowUI() = 0;
    virtual void HideUI() = 0;

    virtual Task<> ShowGameSelection(CancellationToken ct) = 0;
    virtual Task<> ShowShop(Utils::BreadCrumb source, CancellationToken ct) = 0;
    virtual Task<> ShowMissions(CancellationToken ct) = 0; // no feature calls this at present
    virtual Task<> ShowStarRoad(CancellationToken ct) = 0;
    // Lets a new player choose the game to begin with, and returns it: `gameId`, if the list closes without a choice.
    virtual Task<std::optional<GameId>> ShowGameSelectionFirstTime(GameId gameId, CancellationToken ct) = 0;

protected:
    ~IUniversalBottomMetaBarController() = default;
};
}
