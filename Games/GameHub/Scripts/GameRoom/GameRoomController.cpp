/*
 * Tracks the room at which the player stands and carries out what the player does there: choosing
 * or removing a game, finishing a build, shortening it or starting to play. Setup stores the
 * house, engine and token of a run and must come first; cancelling the token clears that state.
 * The zone signals set the current room, which the overlay receives along with this object as its
 * callback. An action changes both the saved record and the house state, then goes to analytics.
 * Tutorial steps force a current room and highlight one button, while zone events leave that room
 * alone.
 */
#include "Games/GameHub/Scripts/GameRoom/GameRoomController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/GameHub/Scripts/GameRoom/BuildTimer.h"
#include "Games/GameHub/Scripts/GameRoom/GameSelectionUI.h"
#include "Games/GameHub/Scripts/Model/RoomGames.h"
#include "Games/GameHub/Scripts/SaveState/GameHubCommands.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Scripts/UI/Screens.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Utils/Values/BreadCrumb.h"

#include <algorithm>
#include <functional>
#include <optional>
#include <utility>

namespace Corvalenta::GameHub
{
using namespace Application;

namespace
{
constexpr double MinutesSavedByAd = 30;
constexpr double SecondsToSeeNewRoom = 1.2;
constexpr double SecondsToSeeNewGame = 0.7;
}

void GameRoomController::Setup(HouseState& house, IGameHubEngine& engine, CancellationToken ct)
{
    _house = &house;
    _engine = engine;
    _run = ct;
    // `GameHubController` cancels the run before it destroys the house, so `_house` is cleared
    // while it is still valid.
    _runEnd = ct.OnCancel([this] { EndRun(); });
    engine.PlayerEnteredGameZone().Subscribe(ct, [this](const RoomState* room) { OnPlayerEnteredGameZone(room); });
    engine.PlayerExitedGameZone().Subscribe(ct, [this](const RoomState* room) { OnPlayerExitedGameZone(room); });
    _gameUnlocking.NewAvailableGame().Subscribe(ct, [this] { UpdateOffer(); });
    // The offer depends on the unlocked and the placed games, so it is updated here and again
    // after a change to either.
    UpdateOffer();
}

void GameRoomController::EndRun()
{
    _currentRoom.Set(nullptr);
    // The next house reports exits during its setup as well, and these must be ignored again.
    _hasEnteredGameZone = false;
    // A request left over from this run would start a game in the next house at once.
    _requestedRoomByTutorial = nullptr;
    _house = nullptr;
}

Task<> GameRoomController::OpenOverlayUIAndWaitUntilShown(CancellationToken ct)
{
    // Dereferences the house and the engine, so Setup must have run.
    GameRoomTooltipOverlayUIHandle::Contents contents{
        .House = *_house,
        .HubEngine = *_engine,
        .SkipTimerCost = SKIP_TIMER_PC_COST,
        .GameUnlocking = _gameUnlocking,
        .Games = _games,
        .CurrentRoom = _currentRoom,
        .IsAssignButtonHighlightRequired = _isAssignGameButtonHighlightRequired,
        .IsPlayButtonHighlightRequired = _isPlayGameButtonHighlightRequired,
        .IsBuildButtonHighlightRequired = _isBuildButtonHighlightRequired,
        .IsAdAvailable = _adAvailability.CanShowAds(),
        .HasGameToOffer = _hasGameToOffer,
        .Highlights = _highlights,
        .Time = _time,
        .Callbacks = *this};
    return OpenAndWaitUntilShown(_ui, std::make_shared<GameRoomTooltipOverlayUIHandle>(std::move(contents)),
                                 std::move(ct));
}

void GameRoomController::OnPlayerEnteredGameZone(const RoomState* room)
{
    _hasEnteredGameZone = true;
    // Only the newest blocker counts. If the first allows room 1 and the second room 2, only room
    // 2 passes until the second ends. An empty list lets no room through.
    const bool isAllowed =
        _gameRoomTooltipBlockers.empty() || std::ranges::count(*_gameRoomTooltipBlockers.back(), room) > 0;
    if (isAllowed && !_isCurrentRoomForced)
    {
        _currentRoom.Set(room);
    }
}

void GameRoomController::OnPlayerExitedGameZone(const RoomState* room)
{
    // The engine reports an exit for every room while it is set up. These start no check for ads.
    if (_isCurrentRoomForced || !_hasEnteredGameZone)
    {
        return;
    }
    // The player may have entered the next zone before leaving this one. The newer room then stays
    // current.
    if (_currentRoom.Get() == room)
    {
        _currentRoom.Set(nullptr);
    }
    _adAvailability.CheckForAds(DestructionToken());
}

Utils::Scope GameRoomController::AddTooltipBlocker(std::vector<const RoomState*> allowedRooms)
{
    // The shared pointer gives the blocker an identity. Two blockers with equal lists stay
    // distinct, and they may end in any order.
    auto blocker = std::make_shared<std::vector<const RoomState*>>(std::move(allowedRooms));
    _gameRoomTooltipBlockers.push_back(blocker);
    return Utils::Scope{[this, blocker] { std::erase(_gameRoomTooltipBlockers, blocker); }};
}

GameRoomController::Games GameRoomController::PlacedGames() const
{
    Games placed;
    for (const RoomState* const room : _house->Rooms())
    {
        // A room is skipped if it has no game or if no info is found for its game.
        if (const IGameInfo* const game = room->HasGame() ? _games.GetGameInfo(*room->AssignedGame().Get()) : nullptr)
        {
            placed.push_back(game);
        }
    }
    return placed;
}

GameRoomController::Games GameRoomController::OfferedGames() const
{
    const Games placed = PlacedGames();
    Games offered;
    for (const GameId& gameId : GetUnlockedRoomGames(_gameUnlocking))
    {
        const IGameInfo* const game = _games.GetGameInfo(gameId);
        // Compares pointers, so it relies on `GetGameInfo` giving the same object for the same id.
        // If A is placed and the unlocked games are A, B and B, only B is offered, and once.
        if (game && std::ranges::count(placed, game) == 0 && std::ranges::count(offered, game) == 0)
        {
            offered.push_back(game);
        }
    }
    return offered;
}

Task<> GameRoomController::ShowGameSelectionForRoom(const RoomState& room, CancellationToken ct)
{
    _highlights.RemoveHighlight();
    const bool isFirstGame = !GetGameHubSaveState(_saveState).HasSeenFirstRoomAssignmentTutorial;
    const auto handle = std::make_shared<GameSelectionUIHandle>(OfferedGames(), PlacedGames(), isFirstGame,
                                                                _house->IsExitZoneAvailable(), _highlights);
    co_await _ui.AwaitUI(handle, ct);

    // A screen that closes without a result is treated like a default one.
    const GameSelectionUIResult result = handle->Result().value_or(GameSelectionUIResult{});
    if (result.Game)
    {
        _house->AssignGame(room, *result.Game);
        // The house must have the game first, because placed games are left out of the offer.
        UpdateOffer();
        _saveState.ModifyState(AssignGameToRoomCommand{room.RoomIndex(), *result.Game});
        _analytics.SendRoomAssignGame(room.RoomIndex(), *result.Game);
    }
    // Raised even if no game was chosen. The assignment tutorial waits for the screen to close and
    // then checks the room itself.
    _gameSelectionClosed.Raise();
    if (result.Type == GameSelectionUIResultType::ShowMe)
    {
        co_await ShowExitArea(ct);
    }
}

Task<> GameRoomController::ShowExitArea(CancellationToken ct)
{
    Utils::Scope camera = _engine->PushExitAreaCamera(_cameras);
    co_await _cameras.WaitForBlending(ct);
    co_await Delay(1);
    camera.End();
    // Waits for the camera to come back, so the caller continues with the normal view.
    co_await _cameras.WaitForBlending(ct);
}

void GameRoomController::OnRemoveGame(const RoomState& room)
{
    // Copied before the removal, because analytics needs the id afterwards.
    const std::optional<GameId> game = room.AssignedGame().Get();
    if (!game)
    {
        LogWarning("Attempt to remove a game from a room without an assigned game.");
        return;
    }
    _house->RemoveGame(room);
    UpdateOffer();
    _saveState.ModifyState(RemoveGameFromRoomCommand{room.RoomIndex()});
    _analytics.SendRoomRemoveGame(room.RoomIndex(), *game);
}

void GameRoomController::OnBuildRoom(const RoomState& room)
{
    // Without an end time the comparison is false, so a room that has no timer can be built.
    if (room.UnlockEndTime().Get() > _time.UtcNow())
    {
        LogWarning("Attempt to build room that can't be built yet.");
        return;
    }
    _saveState.ModifyState(CompleteBuildRoomCommand{room.RoomIndex()});
    CompleteBuildRoom(room);
}

Task<> GameRoomController::SkipRoomUnlock(const RoomState& room, CancellationToken ct)
{
    if (!room.UnlockEndTime().Get())
    {
        LogWarning("Attempt to skip room unlock without a timer.");
        co_return;
    }
    const TimeSpan remaining = *room.UnlockEndTime().Get() - _time.UtcNow();
    // Read before the payment, so analytics gets the balance from before the skip.
    const int premiumBefore = _premiumCurrency.CurrentAmount();
    // A free skip applies this command directly. A paid one hands it to the payment, so that
    // branch doesn't save it again.
    const CompleteBuildRoomCommand complete{room.RoomIndex()};
    // With 4:59 left the skip is free, with exactly 5:00 it has its price. A timer that has
    // already run out gives a negative rest and is free too.
    if (remaining < FreeSkipLimit())
    {
        _saveState.ModifyState(complete);
    }
    else if (!co_await _premiumCurrency.TrySpend(SKIP_TIMER_PC_COST, "gh_skip_room_unlock", {complete}, ct))
    {
        // Without a payment the room keeps its timer and nothing is reported.
        co_return;
    }
    // The price is reported even if the skip was free.
    _analytics.SendRoomBuildSkip(room.RoomIndex(), SKIP_TIMER_PC_COST, premiumBefore, remaining);
    CompleteBuildRoom(room);
}

Task<> GameRoomController::WatchAd(const RoomState& room, CancellationToken ct)
{
    if (co_await _ads.ShowPreloadedRewardedAd("gh_room_build_timer", ct))
    {
        // The run may have ended during the ad, and EndRun then clears `_house`. Throwing here
        // stops before the record is changed or the house is used.
        ct.ThrowIfCancelled();
        _saveState.ModifyState(SkipBuildRoomTimerCommand{room.RoomIndex(), TimeSpan::FromMinutes(MinutesSavedByAd)});
        // The new end time is read back from the record and not worked out again, so the house and
        // the record agree.
        const GameHubRoomSaveState* const saved = GetGameHubSaveState(_saveState).FindRoom(room.RoomIndex());
        if (saved && saved->UnlockEndTime)
        {
            _house->ReduceRoomBuildTimer(room, *saved->UnlockEndTime, _time.UtcNow());
        }
    }
    _haptics.LightFeedback();
    _adAvailability.CheckForAds(DestructionToken());
}

// The common end of a normal build and a skipped one. Both callers have already put the completed
// build into the saved record.
void GameRoomController::CompleteBuildRoom(const RoomState& room)
{
    _house->CompleteUnlockRoom(room);
    _analytics.SendRoomBuildComplete(room.RoomIndex());
    _sounds.Play(&SoundsConfig::RoomBuildingCompleteSound);
    // Raised after the house has unlocked the room, because a listener updates the exit zone from
    // the house state.
    _roomBuilt.Raise();
}

Task<const RoomState*> GameRoomController::WaitUntilPlayGameRequested(CancellationToken ct)
{
    // The tutorial has already used up the player's request, before `PlayInHouse` began to wait
    // for one. The stored room answers in its place.
    if (_requestedRoomByTutorial)
    {
        co_return _requestedRoomByTutorial;
    }
    co_return co_await Next(_playRequested);
}

Task<> GameRoomController::TryShowGameAssignmentTutorial(const RoomState& room, CancellationToken ct)
{
    if (!room.HasGame())
    {
        const Utils::Scope held =
            co_await LeadToButton(room, &IGameHubEngine::PushFocusGameCamera, _isAssignGameButtonHighlightRequired, ct);
        // The step ends with the first closing of the screen, whether or not a game was chosen.
        co_await Next(_gameSelectionClosed);
        if (room.HasGame())
        {
            // The player gets to see the new game before the next step dims it.
            _isAssignGameButtonHighlightRequired.Set(false);
            co_await Delay(SecondsToSeeNewGame);
        }
    }
}

Task<> GameRoomController::TryShowRoomBuildTutorial(const RoomState& room, CancellationToken ct)
{
    if (room.IsLocked())
    {
        const Utils::Scope held =
            co_await LeadToButton(room, &IGameHubEngine::PushFocusRoomCamera, _isBuildButtonHighlightRequired, ct);
        // Finishing the build and skipping the timer both unlock the room, so either one ends this
        // wait.
        co_await First(room.IsLocked(), std::logical_not{});
        // The player gets to see the new room before the next step dims it.
        _isBuildButtonHighlightRequired.Set(false);
        co_await Delay(SecondsToSeeNewRoom);
    }
}

Task<> GameRoomController::TryShowGamePlayTutorial(const RoomState& room, CancellationToken ct)
{
    if (room.HasGame())
    {
        const Utils::Scope held =
            co_await LeadToButton(room, &IGameHubEngine::PushFocusGameCamera, _isPlayGameButtonHighlightRequired, ct);
        // Stored for the wait in `PlayInHouse`, which starts only after the tutorials and would
        // miss this request.
        _requestedRoomByTutorial = co_await WaitUntilPlayGameRequested(ct);
    }
}

Task<Utils::Scope> GameRoomController::LeadToButton(const RoomState& room, PushCamera pushCamera,
                                                    Property<bool>& isHighlightRequired, CancellationToken ct)
{
    auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    // The unary star binds first: this calls the chosen camera method on the engine.
    Utils::Scope camera = (*_engine.*pushCamera)(room, _cameras);
    // Set directly, so tooltip blockers don't apply. The flag below then keeps zone events from
    // replacing or clearing the room.
    _currentRoom.Set(&room);
    _isCurrentRoomForced = true;
    // Created before the first wait, so a cancelled blend also undoes the forced room. The scope
    // owns the input block and the camera, and the caller must keep it for as long as the step
    // lasts.
    Utils::Scope held{[this, &isHighlightRequired, block = std::move(block), camera = std::move(camera)]
                      {
                          isHighlightRequired.Set(false);
                          _isCurrentRoomForced = false;
                      }};

    co_await _cameras.WaitForBlending(ct);
    // The button is highlighted only when the camera has come to rest on the room.
    isHighlightRequired.Set(true);
    co_return held;
}
}
