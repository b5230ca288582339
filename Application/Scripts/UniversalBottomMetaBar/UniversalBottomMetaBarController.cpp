/*
 * Drives the bottom bar: keeps which tab and submenu are open, shows their screens through the
 * controllers of the features, and decides what follows when a screen closes. A press on a tab
 * goes through `Open`, which changes `_openedTab` or `_openedProgressSubMenu`; their subscribers
 * tell other screens to close and report to analytics. `Visit` waits for a screen and learns from
 * `_visits` whether the player has gone elsewhere meanwhile. `SelectGame` runs the list of games,
 * and `_isSelectingGame` tells whether a closed screen leads back to that list or hides the bar.
 */
#include "Application/Scripts/UniversalBottomMetaBar/UniversalBottomMetaBarController.h"

#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/GameSelection/UI/ScrollToGameUIQuery.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UniversalBottomMetaBar/Analytics/IUniversalBottomMetaBarAnalyticsController.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* BreadCrumbId = "bottom_bar";
}

UniversalBottomMetaBarController::UniversalBottomMetaBarController(
    IBoostPassController& boostPassController, IDailyLoginRewardsController& dailyLoginRewardsController,
    ILoadingScreenController& loadingScreenController, IMissionRoadController& missionRoadController,
    IGameSelectionController& gameSelectionController,
    IPlayerCharacterCustomizationController& playerCharacterCustomizationController,
    IMissionSystemController& missionSystemController, IShopController& shopController, IUIController& uiController,
    IUniversalBottomMetaBarAnalyticsController& analyticsController, ISaveStateController& saveStateController)
    : _boostPassController(boostPassController),
      _dailyLoginRewardsController(dailyLoginRewardsController),
      _loadingScreenController(loadingScreenController),
      _missionRoadController(missionRoadController),
      _gameSelectionController(gameSelectionController),
      _playerCharacterCustomizationController(playerCharacterCustomizationController),
      _missionSystemController(missionSystemController),
      _shopController(shopController),
      _uiController(uiController),
      _analyticsController(analyticsController),
      _saveStateController(saveStateController)
{
}

Task<> UniversalBottomMetaBarController::InitializeBar(CancellationToken ct)
{
    // Subscribes before the bar is opened, so that the first press already closes other screens
    // and is reported.
    _openedTab.Subscribe(this, &UniversalBottomMetaBarController::OnTabOpened);
    _openedProgressSubMenu.Subscribe(this, &UniversalBottomMetaBarController::OnProgressSubMenuOpened);
    ICallbacks& callbacks = *this;
    return _uiController.ShowUI(std::make_shared<UniversalBottomMetaBarUIHandle>(_isShown, _isProgressSubmenuOpen,
                                                                                 _isContinueEnabled, _isSelectingGame,
                                                                                 _openedTab, callbacks),
                                std::move(ct));
}

void UniversalBottomMetaBarController::OnTabOpened(const std::optional<BottomMetaBarState>& tab)
{
    _uiController.SendQuery(CloseTabUIs{tab});
    // An empty `tab` differs from Progression as well, so the submenu also folds up when the tab
    // closes.
    if (tab != BottomMetaBarState::Progression)
    {
        _isProgressSubmenuOpen = false;
    }
    if (tab)
    {
        _analyticsController.TabSelected(*tab);
    }
}

void UniversalBottomMetaBarController::OnProgressSubMenuOpened(const std::optional<ProgressSubMenu>& subMenu)
{
    _analyticsController.ProgressSubMenuSelected(subMenu);
    // The tab stays the same when only the submenu changes, so `OnTabOpened` does not send this.
    // Without it, the screen of the previous submenu would not be told to close.
    _uiController.SendQuery(CloseTabUIs{BottomMetaBarState::Progression});
}

bool UniversalBottomMetaBarController::Open(BottomMetaBarState tab)
{
    // A press on the tab that is already open adds nothing to `_visits`, so the visit in progress
    // stays valid.
    const bool isNew = _openedTab != tab;
    // This changes before `_openedTab`: the screens that close because of that must not think that no other tab has
    // been opened.
    _visits += isNew;
    _openedTab = tab;
    return isNew;
}

bool UniversalBottomMetaBarController::Open(ProgressSubMenu subMenu)
{
    const bool isNew = _openedProgressSubMenu != subMenu;
    _visits += isNew;
    _openedProgressSubMenu = subMenu;
    return isNew;
}

std::optional<GameId> UniversalBottomMetaBarController::PlayedGame() const
{
    const ApplicationSaveState& state = _saveStateController.GetCurrentState();
    const std::optional<GameId> current = state.GetCurrentGame();
    // May still be empty if there is no starting game either, and callers have to cope with that.
    return current ? current : GetStartingGame(state);
}

Task<> UniversalBottomMetaBarController::Visit(Task<> screen, CancellationToken ct)
{
    // If this visit gets number 6 and another tab then raises `_visits` to 7, the end of this
    // screen changes nothing, because the bar already belongs to the newer visit.
    const int visit = ++_visits;
    co_await std::move(screen);
    // A cancelled flow must not touch the tab or the bar any more.
    ct.ThrowIfCancelled();
    if (visit != _visits)
    {
        co_return;
    }
    if (_isSelectingGame)
    {
        // The list of games still runs below the closed screen, so the player returns to it.
        GamesSelected();
    }
    else
    {
        _openedTab = std::nullopt;
        HideUI();
    }
}

void UniversalBottomMetaBarController::GamesSelected()
{
    if (!_isSelectingGame)
    {
        // Nobody waits for this flow, so it runs on this object's own token.
        SelectGame(PlayedGame(), DestructionToken()).Forget();
    }
    else if (Open(BottomMetaBarState::Games))
    {
        // The list is already running and was only covered by another tab. If Games is open
        // already, nothing happens.
        _gameSelectionController.ForceUnhiddenFlag();
    }
}

void UniversalBottomMetaBarController::GameSought(const GameId& game)
{
    // Holds a copy of the id, because this may run long after `GameSought` has returned.
    auto scroll = [this, game] { _uiController.SendQuery(ScrollToGameUIQuery{game}, DestructionToken()).Forget(); };
    if (_isSelectingGame)
    {
        GamesSelected();
        scroll();
    }
    else
    {
        // There is no list to scroll yet, so the query waits until `SelectGame` has shown one.
        SelectGame(PlayedGame(), DestructionToken(), std::move(scroll)).Forget();
    }
}

Task<> UniversalBottomMetaBarController::ProgressionSelected(CancellationToken ct)
{
    Open(BottomMetaBarState::Progression);
    // A second press only folds up the submenu and leaves the screen behind it open.
    if (_isProgressSubmenuOpen)
    {
        _isProgressSubmenuOpen = false;
        return {};
    }
    _isProgressSubmenuOpen = true;
    ++_visits; // before the screens close, as in `Open`
    // Forgets the last submenu. If that was Star Pass, `Open` would otherwise not see it as new,
    // and `StarPassSelected` would show nothing.
    _openedProgressSubMenu = std::nullopt;
    return StarPassSelected(std::move(ct));
}

Task<> UniversalBottomMetaBarController::StarPassSelected(CancellationToken ct)
{
    // The empty task means that the screen is already open: there is nothing to start, and its
    // first visit goes on.
    return Open(ProgressSubMenu::StarPass) ? OpenMissionRoad(std::move(ct)) : Task<>{};
}

Task<> UniversalBottomMetaBarController::OpenMissionRoad(CancellationToken ct)
{
    const std::optional<GameId> game = PlayedGame();
    return game ? Visit(_missionRoadController.ShowMissionRoad(*game, ct), ct) : Task<>{};
}

Task<> UniversalBottomMetaBarController::BoostPassSelected(CancellationToken ct)
{
    // An empty `game` covers two cases here: the submenu was already open, or there is no game to
    // show a pass for.
    const std::optional<GameId> game = Open(ProgressSubMenu::BoostPass) ? PlayedGame() : std::nullopt;
    return game ? Visit(_boostPassController.ShowUI(*game, BreadCrumbId, ct), ct) : Task<>{};
}

Task<> UniversalBottomMetaBarController::MissionsSelected(CancellationToken ct)
{
    return Open(ProgressSubMenu::Missions) ? Visit(_missionSystemController.ShowWindow(ct), ct) : Task<>{};
}

Task<> UniversalBottomMetaBarController::RewardsSelected(CancellationToken ct)
{
    return Open(BottomMetaBarState::Rewards) ? Visit(_dailyLoginRewardsController.ShowDailyRewardWindow(ct), ct)
                                             : Task<>{};
}

Task<> UniversalBottomMetaBarController::AvatarSelected(CancellationToken ct)
{
    constexpr bool areThereHatNotifications = false;
    return Open(BottomMetaBarState::Avatar)
               ? Visit(_playerCharacterCustomizationController.ShowPlayerCustomizationUI(areThereHatNotifications, ct),
                       ct)
               : Task<>{};
}

Task<> UniversalBottomMetaBarController::StoreSelected(CancellationToken ct)
{
    // Checked here because `OpenShop` ignores the result of `Open` and would show the shop a
    // second time.
    if (_openedTab == BottomMetaBarState::Store)
    {
        return {};
    }
    const std::optional<GameId> game = PlayedGame();
    // The path of the source begins with the game, or "none", and `OpenShop` appends the bar to
    // it.
    return OpenShop(game ? game->ToString() : "none", std::move(ct));
}

Task<> UniversalBottomMetaBarController::OpenShop(Utils::BreadCrumb source, CancellationToken ct)
{
    Open(BottomMetaBarState::Store);
    return Visit(_shopController.ShowShop(source.Append(BreadCrumbId), ct), ct);
}

void UniversalBottomMetaBarController::ContinueGamePressed()
{
    // Outdates the visits in progress before the tab closes. A screen that closes because of that
    // would otherwise lead back to the list, as a selection may still be running.
    ++_visits;
    _openedTab = std::nullopt;
    _gameSelectionController.ContinueCurrentGame();
    HideUI();
}

void UniversalBottomMetaBarController::AndroidBackButtonPressed()
{
    // The loading cover would hide the list of games, which would then lie above the next game.
    if (_loadingScreenController.IsShown())
    {
        return;
    }
    // Where no other screen is open, hiding the bar leads back to the game. New players who are choosing their first
    // game have none yet.
    if (_isShown && _isContinueEnabled)
    {
        HideUI();
    }
    else
    {
        // The list may have been hidden by another tab. Without the bar, this key is the only way back to it.
        GamesSelected();
    }
}

Task<std::optional<GameId>> UniversalBottomMetaBarController::SelectGame(std::optional<GameId> gameId,
                                                                         CancellationToken ct,
                                                                         std::function<void()> onShown)
{
    // Stays empty if there is no `gameId`: no list is shown then, but the event at the end is
    // still sent.
    std::optional<GameId> result;
    if (gameId)
    {
        // Counted, because a selection may start while an older one is still ending. With two
        // running, the end of the first leaves 1, and `_isSelectingGame` stays true for the
        // second.
        ++_runningSelections;
        _isSelectingGame = true;
        // The bar is also hidden if the end of the current game cancels this flow before the screens have closed.
        const Utils::Scope running{[this]
                                   {
                                       HideUI();
                                       // Must come last, because the next list may be waiting for it and show the bar.
                                       _isSelectingGame = --_runningSelections > 0;
                                   }};
        if (!Open(BottomMetaBarState::Games))
        {
            // The tab stays open when the player chooses a game in the list. The screens that lie over that game have
            // to close all the same.
            _uiController.SendQuery(CloseTabUIs{BottomMetaBarState::Games});
        }
        constexpr bool isClosingAllowed = true;
        const std::optional<std::string> gameFeatureId; // has no effect
        result = co_await _gameSelectionController.ShowGameSelectionUI(
            *gameId, {gameId->ToString(), BreadCrumbId}, std::move(onShown), isClosingAllowed, gameFeatureId, ct);
        // Closing the list without a choice counts as staying with the game from before.
        result = result ? result : gameId;
    }
    // If a list was shown, `running` has ended by now, so the bar was told to hide before the
    // event goes out.
    _analyticsController.GameSelected(gameId, result);
    co_return result;
}

Task<> UniversalBottomMetaBarController::ShowGameSelection(CancellationToken ct)
{
    // A list that the player has just left may still be closing. Another one would keep it open.
    co_await First(_isSelectingGame, std::logical_not<>{});
    // Has to follow the wait, because the end of the older selection hides the bar.
    ShowUI();
    co_await SelectGame(PlayedGame(), ct);
}

Task<> UniversalBottomMetaBarController::ShowShop(Utils::BreadCrumb source, CancellationToken ct)
{
    ShowUI();
    return OpenShop(std::move(source), std::move(ct));
}

void UniversalBottomMetaBarController::OpenProgression(ProgressSubMenu subMenu)
{
    ShowUI();
    Open(BottomMetaBarState::Progression);
    // Set directly, because `ProgressionSelected` would fold up an open submenu, and would open
    // Star Pass otherwise.
    _isProgressSubmenuOpen = true;
    // The result is not needed: the callers show their screen even if this submenu was the last
    // one open.
    Open(subMenu);
}

Task<> UniversalBottomMetaBarController::ShowMissions(CancellationToken ct)
{
    OpenProgression(ProgressSubMenu::Missions);
    return Visit(_missionSystemController.ShowWindow(ct), ct);
}

Task<> UniversalBottomMetaBarController::ShowStarRoad(CancellationToken ct)
{
    OpenProgression(ProgressSubMenu::StarPass);
    return OpenMissionRoad(std::move(ct));
}

Task<std::optional<GameId>> UniversalBottomMetaBarController::ShowGameSelectionFirstTime(GameId gameId,
                                                                                         CancellationToken ct)
{
    // Takes the old value before the next line changes it, and puts it back however this flow
    // ends, cancellation included.
    const Utils::Scope continuing{[this, before = _isContinueEnabled.Get()] { _isContinueEnabled = before; }};
    _isContinueEnabled = false;
    co_await _loadingScreenController.HideLoadingScreen(ct);
    _analyticsController.ShowingGameSelectionFirstTime(gameId);
    ShowUI();
    // Never empty here, since `SelectGame` falls back to the `gameId` it was given.
    const std::optional<GameId> result = co_await SelectGame(gameId, ct);
    _analyticsController.FirstGameSelectionResult(gameId, result);
    // The caller gets the choice only when the bar is no longer shown. Continuing stays disabled
    // until then, because `continuing` lives as long as this flow.
    co_await First(_isShown, std::logical_not<>{});
    co_return result;
}
}
