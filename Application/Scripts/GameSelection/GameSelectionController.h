/*
 * Declares the controller behind the game selection, which is at once the service that the rest of
 * the application calls and the receiver of callbacks from its two screens. Calls from outside
 * open the list or ask about tutorials and locks; callbacks from the screens change the properties
 * below, which link the list, the page and the waiting `ShowGameSelectionUI`. Only the tutorial
 * flags and the player's marks go to the save state; the fields here last as long as the
 * controller.
 */
#pragma once

#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/GameSelection/UI/CarouselGameSelectionUIHandle.h"
#include "Application/Scripts/GameSelection/UI/SingleGameUIHandle.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class GameCatalog;
class GameCrossPromotion;
class GamePreferences;
class IAnalyticsController;
class IApplicationQuittingController;
class IGameSelectionAnalyticsController;
class IGameUnlockingController;
class ISaveStateController;
class IShareController;
class IUIBlockerController;
class IUIController;
class LockedGameFlow;
struct GameUnlockRequirement;

// The callback interfaces are private bases, so that only a screen which was handed the controller
// as `ICallbacks` can use them. Both have an `OnGameSelected`: the one that returns a task answers
// a tapped card, the other answers "Play" on a page.
class GameSelectionController final : public Service,
                                      public IGameSelectionController,
                                      private CarouselGameSelectionUIHandle::ICallbacks,
                                      private SingleGameUIHandle::ICallbacks
{
public:
    // Groups the dependencies into one constructor argument. All members are references, so each
    // object must outlive the controller.
    struct Services
    {
        GameCatalog& Catalog;
        GamePreferences& Preferences;
        LockedGameFlow& LockedGames;
        GameCrossPromotion& CrossPromotion;
        IAnalyticsController& Analytics;
        IGameSelectionAnalyticsController& SelectionAnalytics;
        IGameUnlockingController& GameUnlocking;
        IHighlightController& Highlight;
        ISaveStateController& SaveState;
        ITimeController& Time;
        IUIBlockerController& UIBlocker;
        IUIController& UI;
        IShareController& Share;
        IApplicationQuittingController& Quitting;
    };

    explicit GameSelectionController(Services services);

    Event<GameId>& NextGameRequested() override { return _nextGameRequested; }
    bool ShouldShowForcedSecondGameTutorial() const override;
    bool ShouldShowGameSelectionTutorial() const override;
    bool IsGameSelectionAvailable() const override;
    const ReadOnlyProperty<bool>& IsGameSelectionLocked() const override { return _isGameSelectionLocked; }
    bool IsPlayingPromotedGame() const override;
    Task<> Setup(CancellationToken ct) override;
    Task<std::optional<GameId>> ShowGameSelectionUI(GameId currentGame, Utils::BreadCrumb source,
                                                    std::function<void()> onShowComplete, bool isClosingAllowed,
                                                    std::optional<std::string> gameFeatureId,
                                                    CancellationToken ct) override;
    Task<> TryShowGameCrossPromotionUI(GameId currentGame, CancellationToken ct) override;
    bool HasNewPromotedGames() const override;
    void UpdateGameSelectionLockedState() override;
    // Replaces a path that was scheduled earlier; only the latest one is reported.
    void SchedulePromotedGamePath(std::string path) override { _promotedGamePath = std::move(path); }
    void LockInCurrentPromotedGamePath() override;
    Utils::Scope RegisterGameFeatureProvider(IGameSelectionGameFeatureProvider& provider) override;
    // Leaves `_latestSelectedGame` as it is, so `ShowGameSelectionUI` returns the game it was
    // called with unless "Play" was pressed on a page.
    void ContinueCurrentGame() override { _readyToCloseGameSelection = true; }
    void ForceUnhiddenFlag() override { _isCarouselHidden = false; }

private:
    // Callbacks of the list of games.
    Task<> OnGameSelected(GameId selectedGame, Utils::BreadCrumb source, CancellationToken ct) override;
    void CloseInvoked() override;
    // Only hides the list. The closing flag is not touched, so `ForceUnhiddenFlag` can bring the
    // same list back.
    void RequestToHide() override { _isCarouselHidden = true; }

    // Callbacks of a game's page.
    void OnGameSelected(const GameId& selectedGame, const Utils::BreadCrumb& source) override;
    void GameLikedClicked(const GameId& gameId) override;
    void GameFavouritedClicked(const GameId& gameId) override;
    void GameShared(const GameId& gameId) override;
    void AnotherGameSelected(const GameId& gameId, const Utils::BreadCrumb& source) override;
    std::vector<std::shared_ptr<IGameSelectionGameFeature>> GetGameFeatures(const GameId& gameId) override;

    // Prepares the list of games or the page of a game: makes `game` the viewed one, reports the opening, and returns
    // the data that both screens need.
    GameScreenData BeginScreen(std::vector<GameUnlockingInfo> gameList, const GameId& game,
                               const Utils::BreadCrumb& source);
    // Shows the page of a game. Returns true if the player pressed "Play".
    Task<bool> ShowSingleGameSelectionInternal(GameId game, Utils::BreadCrumb source, CancellationToken ct);
    // Shows the popup for a locked game, and turns the page to that game if the popup returns
    // true.
    Task<> OfferLockedGame(GameUnlockRequirement requirement, Utils::BreadCrumb source, CancellationToken ct);
    // The game that is running, or ran last. A default-constructed id if there was none yet.
    GameId RunningGame() const;

    Services _services;
    Event<GameId> _nextGameRequested;
    // The game on view, shared by the list and the page. `BeginScreen` sets it, and turning the
    // page to another game changes it.
    Property<GameId> _currentShownGame;
    Property<bool> _isGameSelectionLocked{false};
    // Asks the list to close. Set by "Play" on a page that was opened from the list, or by
    // `ContinueCurrentGame`; reset whenever a screen begins.
    Property<bool> _readyToCloseGameSelection{false};
    // Separate from closing: a new list starts with false, whatever happened to the one before.
    Property<bool> _isCarouselHidden{false};
    // Not owned. An entry is removed when the scope from `RegisterGameFeatureProvider` ends.
    std::vector<IGameSelectionGameFeatureProvider*> _featureProviders;
    GameId _latestSelectedGame; // what `ShowGameSelectionUI` returns when the list closes
    // Empty until a path is scheduled. It is kept in memory only.
    std::optional<std::string> _promotedGamePath;
};
}
