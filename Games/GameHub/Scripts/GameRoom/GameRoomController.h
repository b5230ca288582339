/*
 * Stands between the house and the cards over its rooms. Presses on a card arrive through the
 * privately inherited callbacks. They either raise an event or start a detached task under the
 * token of the current run. Other code sees only the public interface: the current room, the event
 * for a built room, and whether there is a game to offer or a stored play request. The members
 * fall into two groups: services that stay for the controller's whole life, and the state of the
 * house that is shown now.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Ads/AdAvailability.h"
#include "Games/GameHub/Scripts/Analytics/GameHubAnalyticsController.h"
#include "Games/GameHub/Scripts/GameRoom/GameRoomTooltipOverlayUI.h"
#include "Games/GameHub/Scripts/GameRoom/IGameRoomController.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Sounds/HubSounds.h"
#include "Utils/Scope.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
class IAdsController;
class IGameInfo;
class IGameInfoProvider;
class IGameUnlockingController;
class IHapticsController;
class IHighlightController;
class ISaveStateController;
class IShopConnectedPremiumCurrencyController;
class ITimeController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::GameHub
{
class GameRoomController final : public Service,
                                 public IGameRoomController,
                                 private GameRoomTooltipOverlayUIHandle::ICallbacks
{
public:
    static constexpr int SKIP_TIMER_PC_COST = 30; // gems

    // The initializers read the constructor's parameters and not the members, `_adAvailability`
    // included, so they do not depend on the order in which the members are declared.
    GameRoomController(HubSounds& sounds, Application::IUIController& ui, Shared::ICameraController& cameras,
                       Application::IGameInfoProvider& games, Application::IHighlightController& highlights,
                       Application::IUIBlockerController& uiBlocker, Application::ISaveStateController& saveState,
                       Application::IGameUnlockingController& gameUnlocking, Application::ITimeController& time,
                       Application::IShopConnectedPremiumCurrencyController& premiumCurrency,
                       GameHubAnalyticsController& analytics, Application::IAdsController& ads,
                       Application::IHapticsController& haptics)
        : _sounds(sounds),
          _ui(ui),
          _cameras(cameras),
          _games(games),
          _highlights(highlights),
          _uiBlocker(uiBlocker),
          _saveState(saveState),
          _gameUnlocking(gameUnlocking),
          _time(time),
          _premiumCurrency(premiumCurrency),
          _analytics(analytics),
          _ads(ads),
          _haptics(haptics),
          _adAvailability(ads, saveState)
    {
    }

    const Event<>& RoomBuilt() const override { return _roomBuilt; }
    // The pointer can be null, which means that no room is current, so a reader has to check it
    // before using it.
    const ReadOnlyProperty<const RoomState*>& CurrentRoom() const override { return _currentRoom; }

    void Setup(HouseState& house, IGameHubEngine& engine, CancellationToken ct) override;
    Task<> OpenOverlayUIAndWaitUntilShown(CancellationToken ct) override;

    Task<const RoomState*> WaitUntilPlayGameRequested(CancellationToken ct) override;
    // The pointer doubles as the flag: a request is stored exactly as long as it is not null, and
    // clearing it drops the request.
    bool HasStoredPlayRequest() const override { return _requestedRoomByTutorial != nullptr; }
    // Returns the value that the last `UpdateOffer` stored, and false before the first one. It
    // does not look at the games again.
    bool HasGameToOffer() const override { return _hasGameToOffer; }

    Task<> TryShowGameAssignmentTutorial(const RoomState& room, CancellationToken ct) override;
    Task<> TryShowRoomBuildTutorial(const RoomState& room, CancellationToken ct) override;
    Task<> TryShowGamePlayTutorial(const RoomState& room, CancellationToken ct) override;

    // The list is taken by value, so a caller that changes its own list later does not change
    // which rooms are allowed.
    Utils::Scope AddTooltipBlocker(std::vector<const RoomState*> allowedRooms) override;

private:
    using Games = std::vector<const Application::IGameInfo*>;
    using PushCamera = Utils::Scope (IGameHubEngine::*)(const RoomState&, Shared::ICameraController&);

    // A button callback cannot be awaited, so the task is let go and `_run` is what can still
    // cancel it. The task holds the room by reference across its waits, so the room must live
    // until the task has ended.
    void OnAssignGame(const RoomState& room) override { ShowGameSelectionForRoom(room, _run).Forget(); }
    // The payload is the address of the very room that the card was set up with, so listeners can
    // compare it with other room pointers.
    void OnPlayGame(const RoomState& room) override { _playRequested.Raise(&room); }
    void OnRemoveGame(const RoomState& room) override;
    void OnBuildRoom(const RoomState& room) override;
    // The callback carries the room but no price. The card's label may be up to half a second old,
    // so `SkipRoomUnlock` cannot take the price from what the player saw.
    void OnSkipRoomUnlock(const RoomState& room) override { SkipRoomUnlock(room, _run).Forget(); }
    void OnWatchAd(const RoomState& room) override { WatchAd(room, _run).Forget(); }

    void EndRun();
    void OnPlayerEnteredGameZone(const RoomState* room);
    void OnPlayerExitedGameZone(const RoomState* room);

    Games PlacedGames() const;
    Games OfferedGames() const;
    // Nothing recomputes the offer by itself. Call this after each change that can add a game to
    // `OfferedGames` or take one away, or the property keeps its old value.
    void UpdateOffer() { _hasGameToOffer.Set(!OfferedGames().empty()); }
    Task<> ShowGameSelectionForRoom(const RoomState& room, CancellationToken ct);
    Task<> ShowExitArea(CancellationToken ct);
    Task<> SkipRoomUnlock(const RoomState& room, CancellationToken ct);
    Task<> WatchAd(const RoomState& room, CancellationToken ct);
    void CompleteBuildRoom(const RoomState& room);

    // Moves the camera to the room and highlights a button there. Input stays limited to it until the returned scope
    // ends.
    Task<Utils::Scope> LeadToButton(const RoomState& room, PushCamera pushCamera, Property<bool>& isHighlightRequired,
                                    CancellationToken ct);

    // References cannot be empty or replaced later, so all these services must outlive the
    // controller.
    HubSounds& _sounds;
    Application::IUIController& _ui;
    Shared::ICameraController& _cameras;
    Application::IGameInfoProvider& _games;
    Application::IHighlightController& _highlights;
    Application::IUIBlockerController& _uiBlocker;
    Application::ISaveStateController& _saveState;
    Application::IGameUnlockingController& _gameUnlocking;
    Application::ITimeController& _time;
    Application::IShopConnectedPremiumCurrencyController& _premiumCurrency;
    GameHubAnalyticsController& _analytics;
    Application::IAdsController& _ads;
    Application::IHapticsController& _haptics;

    AdAvailability _adAvailability;
    Event<> _roomBuilt;
    Event<const RoomState*> _playRequested;
    Event<> _gameSelectionClosed;
    // The overlay reacts when such a flag changes, and only if a card is open then. Make the room
    // current first, then set the flag.
    Property<bool> _isAssignGameButtonHighlightRequired{false};
    Property<bool> _isPlayGameButtonHighlightRequired{false};
    Property<bool> _isBuildButtonHighlightRequired{false};
    Property<bool> _hasGameToOffer{false};
    // Each list has its own heap object, so a blocker keeps its identity when the outer vector
    // grows or shrinks, even if two blockers allow the same rooms. With blockers A and B, B
    // counts; once B is removed, A is last and counts again.
    std::vector<std::shared_ptr<std::vector<const RoomState*>>>
        _gameRoomTooltipBlockers; // the rooms that each blocker allows; the newest blocker, which counts, is last

    // The following belong to the house that is shown now.
    HouseState* _house = nullptr;
    Ref<IGameHubEngine> _engine;
    // Passed to each task that a card's button starts, so cancelling it reaches all of them.
    CancellationToken _run;
    CancelRegistration _runEnd;
    // Does not own the room. It must not keep pointing to a room of a house that is gone.
    Property<const RoomState*> _currentRoom;
    bool _isCurrentRoomForced = false; // the tutorial keeps the room's card open
    bool _hasEnteredGameZone = false;
    const RoomState* _requestedRoomByTutorial = nullptr;
};
}
