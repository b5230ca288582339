#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/UniversalBottomMetaBar/UniversalBottomMetaBarUIHandle.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IBoostPassController;
class IDailyLoginRewardsController;
class IGameSelectionController;
class ILoadingScreenController;
class IMissionRoadController;
class IMissionSystemController;
class IPlayerCharacterCustomizationController;
class ISaveStateController;
class IShopController;
class IUIController;
class IUniversalBottomMetaBarAnalyticsController;

class UniversalBottomMetaBarController final : public Service,
                                               public IUniversalBottomMetaBarController,
                                               private UniversalBottomMetaBarUIHandle::ICallbacks
{
public:
    UniversalBottomMetaBarController(
        IBoostPassController& boostPassController, IDailyLoginRewardsController& dailyLoginRewardsController,
        ILoadingScreenController& loadingScreenController, IMissionRoadController& missionRoadController,
        IGameSelectionController& gameSelectionController,
        IPlayerCharacterCustomizationController& playerCharacterCustomizationController,
        IMissionSystemController& missionSystemController, IShopController& shopController, IUIController& uiController,
        IUniversalBottomMetaBarAnalyticsController& analyticsController, ISaveStateController& saveStateController);

    const ReadOnlyProperty<std::optional<BottomMetaBarState>>& OpenedTab() const override { return _openedTab; }
    Task<> InitializeBar(CancellationToken ct) override;
    void ShowUI() override { _isShown = true; }
    void HideUI() override { _isShown = false; }
    Task<> ShowGameSelection(CancellationToken ct) override;
    Task<> ShowShop(Utils::BreadCrumb source, CancellationToken ct) override;
    Task<> ShowMissions(CancellationToken ct) override;
    Task<> ShowStarRoad(CancellationToken ct) override;
    Task<std::optional<GameId>> ShowGameSelectionFirstTime(GameId gameId, CancellationToken ct) override;

private:
    void GamesSelected() override;
    void GameSought(const GameId& game) override;
    Task<> ProgressionSelected(CancellationToken ct) override;
    Task<> AvatarSelected(CancellationToken ct) override;
    Task<> RewardsSelected(CancellationToken ct) override;
    Task<> StoreSelected(CancellationToken ct) override;
    void AndroidBackButtonPressed() override;
    void ContinueGamePressed() override;
    Task<> BoostPassSelected(CancellationToken ct) override;
    Task<> StarPassSelected(CancellationToken ct) override;
    Task<> MissionsSelected(CancellationToken ct) override;

    void OnTabOpened(const std::optional<BottomMetaBarState>& tab);
    void OnProgressSubMenuOpened(const std::optional<ProgressSubMenu>& subMenu);
    // Waits until the screen of a tab has closed. If no other tab has been opened in the meantime, the list of games
    // comes back if it is open, or else the game without the bar.
    Task<> Visit(Task<> screen, CancellationToken ct);
    // Returns false if the tab was open already.
    bool Open(BottomMetaBarState tab);
    bool Open(ProgressSubMenu subMenu);
    void OpenProgression(ProgressSubMenu subMenu);
    Task<> OpenMissionRoad(CancellationToken ct);
    Task<> OpenShop(Utils::BreadCrumb source, CancellationToken ct);
    std::optional<GameId> PlayedGame() const;
    // Shows the list of games. Returns the game to be played next, which may be the same as before.
    Task<std::optional<GameId>> SelectGame(std::optional<GameId> gameId, CancellationToken ct,
                                           std::function<void()> onShown = {});

    IBoostPassController& _boostPassController;
    IDailyLoginRewardsController& _dailyLoginRewardsController;
    ILoadingScreenController& _loadingScreenController;
    IMissionRoadController& _missionRoadController;
    IGameSelectionController& _gameSelectionController;
    IPlayerCharacterCustomizationController& _playerCharacterCustomizationController;
    IMissionSystemController& _missionSystemController;
    IShopController& _shopController;
    IUIController& _uiController;
    IUniversalBottomMetaBarAnalyticsController& _analyticsController;
    ISaveStateController& _saveStateController;

    Property<bool> _isShown{false};
    Property<bool> _isProgressSubmenuOpen{false};
    Property<bool> _isContinueEnabled{true};
    Property<std::optional<BottomMetaBarState>> _openedTab;
    Property<std::optional<ProgressSubMenu>> _openedProgressSubMenu;
    Property<bool> _isSelectingGame{false};
    int _runningSelections = 0;
    // Grows whenever a tab or its screen is opened, and when the player continues his game. By this number, a screen
    // that closes notices that something has followed it already.
    int _visits = 0;
};
}
