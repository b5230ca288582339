/*
 * Runs the tutorial as a chain of steps, one after another, when a house is entered. A step checks
 * the saved flags and the state of the room, and if it is due, guides the player with a waypoint
 * until a condition holds. Lessons inside a room are left to `_gameRooms`, those about chests to
 * `_chests`. Steps that save a flag do so after the guidance, and later steps read what earlier
 * ones have just saved. Rooms are held by reference across the waits, so the house and the engine
 * must outlive the task.
 */
#include "Games/GameHub/Scripts/Tutorial/TutorialController.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Tasks/Waits.h"
#include "Games/GameHub/Scripts/Model/RoomGames.h"
#include "Games/GameHub/Scripts/SaveState/GameHubCommands.h"
#include "Games/GameHub/Scripts/Tutorial/TutorialUIs.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/ShowWaypoint.h"
#include "Utils/Scene/ScopedValue.h"

#include <memory>
#include <utility>

namespace Corvalenta::GameHub
{
using namespace Application;

namespace
{
constexpr const char* EnterRoomMessage = "ENTER YOUR NEW ROOM";
}

Task<> TutorialController::TryShowTutorialsOnEntry(const HouseState& house, IGameHubEngine& engine,
                                                   CancellationToken ct)
{
    // This flag ends the whole tutorial, also in a friend's house.
    if (Record().HasSeenTutorialCompleteMessage)
    {
        co_return;
    }
    const RoomState* const first = house.FindRoom(0);
    const RoomState* const second = house.FindRoom(1);
    // In a friend's house only the lesson about playing that friend's game can run. The rooms
    // found above are then the friend's.
    if (house.IsVisitorMode())
    {
        if (second)
        {
            co_await TryShowForcedFirstGameStealTutorial(*second, engine, ct);
        }
        co_return;
    }

    co_await TryShowForcedFirstOrSecondChestTutorial(engine, ct);
    if (first)
    {
        co_await TryShowForcedFirstRoomUnlockTutorial(*first, engine, ct);
        co_await TryShowForcedFirstGameAssignmentTutorial(*first, engine, ct);
        co_await TryForceFirstGameStartTutorial(*first, engine, ct);
    }
    // A game that the player has asked for starts now. The remaining steps wait until the player comes back.
    if (second && !_gameRooms.HasStoredPlayRequest())
    {
        co_await TryShowForcedSecondRoomUnlockTutorial(*second, engine, ct);
        const bool hasBeenAsked = co_await TryShowForcedSecondGameAssignmentTutorial(*second, engine, ct);
        // If a player with two games closes the list without a choice, both parts are true and the
        // later step is skipped. On the next entry `hasBeenAsked` is false, because the flag is
        // saved by then, and that step may run.
        const bool hasHadChoice = hasBeenAsked && HasSecondGame();
        co_await TryShowForcedFirstFriendVisitTutorial(house, engine, ct);
        // A player who has just closed the list of games is not sent back to it before the next visit.
        if (!hasHadChoice)
        {
            co_await TryFirstTimeAssignOfSecondGameTutorial(*second, engine, ct);
        }
        co_await TryShowTutorialCompleteMessage(*second, ct);
    }
}

Task<> TutorialController::TryShowForcedFirstOrSecondChestTutorial(IGameHubEngine& engine, CancellationToken ct)
{
    // Copied before the lesson, so that the start and complete events match even if the saved flag
    // changes meanwhile. An unset flag means the first lesson, a set one the second. Once both are
    // seen, or with no chest there, the step is skipped.
    const bool isSecond = _saveState.GetCurrentState().FirstTimeUserExperienceSaveState->HasSeenChestSlotTutorial;
    if (!_chests.HasAnySpawnedChests() || (isSecond && Record().HasSeenSecondChestTutorial))
    {
        co_return;
    }
    const Utils::Scope blocker = _gameRooms.AddTooltipBlocker();
    isSecond ? _analytics.SendTutorialStartSecondChest() : _analytics.SendTutorialStartFirstChest();
    {
        // Stays true through the chest lesson, while the message and the waypoint below go away as
        // soon as a chest is selected.
        const Utils::Scope running = Utils::ScopedValue(_isInFirstChestTutorial, true);
        {
            const Utils::Scope message = ShowMessage("GO TO THE CHEST", ct);
            const Utils::Scope waypoint = Shared::ShowWaypoint(_waypointGuide, engine.FirstChestWaypoint());
            co_await _chests.WaitUntilAnyChestIsSelected(ct);
        }
        co_await _chests.TryShowFirstChestTutorial(ct);
    }
    isSecond ? _analytics.SendTutorialCompleteSecondChest() : _analytics.SendTutorialCompleteFirstChest();
}

Task<> TutorialController::TryShowForcedFirstRoomUnlockTutorial(const RoomState& room, IGameHubEngine& engine,
                                                                CancellationToken ct)
{
    // The two parts are separate so that a player who has bought the room but not opened it
    // resumes with the second. The state of the room decides; no flag is saved.
    if (CanBuy(room))
    {
        _analytics.SendTutorialStartUnlockFirstRoom();
        co_await Guide(
            engine.FirstRoomPurchaseZoneWaypoint(), "UNLOCK YOUR FIRST GAME ROOM",
            [&room] { return !room.IsUnbought(); }, ct);
        _analytics.SendTutorialCompleteUnlockFirstRoom();
    }
    if (room.IsBeingBuilt())
    {
        _analytics.SendTutorialStartBuildFirstRoom();
        co_await GuideInto(room, engine.FirstRoomGameAssignmentWaypoint(), EnterRoomMessage, ct);
        co_await _gameRooms.TryShowRoomBuildTutorial(room, ct);
        _analytics.SendTutorialCompleteBuildFirstRoom();
    }
}

Task<> TutorialController::TryShowForcedFirstGameAssignmentTutorial(const RoomState& room, IGameHubEngine& engine,
                                                                    CancellationToken ct)
{
    // A room that already has a game still gets the lesson, even with none left to offer. With
    // neither, there would be nothing to assign.
    if (Record().HasSeenFirstRoomAssignmentTutorial || room.IsLocked() ||
        !(room.HasGame() || _gameRooms.HasGameToOffer()))
    {
        co_return;
    }
    _analytics.SendTutorialStartAssignFirstGame();
    co_await GuideInto(room, engine.FirstRoomGameAssignmentWaypoint(), EnterRoomMessage, ct);
    co_await _gameRooms.TryShowGameAssignmentTutorial(room, ct);
    // If no game was chosen, the flag stays unset and the step can come up again on a later entry.
    if (room.HasGame())
    {
        _saveState.ModifyState(MarkFirstRoomAssignmentTutorialAsSeenCommand{});
        _analytics.SendTutorialCompleteAssignFirstGame();
    }
}

Task<> TutorialController::TryForceFirstGameStartTutorial(const RoomState& room, IGameHubEngine& engine,
                                                          CancellationToken ct)
{
    if (Record().HasSeenFirstGamePlayTutorial || room.IsLocked() || !room.HasGame())
    {
        co_return;
    }
    _analytics.SendTutorialStartPlayFirstGame();
    co_await GuideInto(room, engine.FirstRoomGameAssignmentWaypoint(), "PLAY YOUR NEW GAME", ct);
    co_await _gameRooms.TryShowGamePlayTutorial(room, ct);
    _saveState.ModifyState(MarkFirstGamePlayTutorialAsSeenCommand{});
    _saveState.ModifyState(MarkGameHubFirstPhaseSeenCommand{});
    _analytics.SendTutorialCompletePlayFirstGame();
}

Task<> TutorialController::TryShowForcedSecondRoomUnlockTutorial(const RoomState& room, IGameHubEngine& engine,
                                                                 CancellationToken ct)
{
    if (CanBuy(room))
    {
        _analytics.SendTutorialStartUnlockSecondRoom();
        const Utils::Scope blocker = _gameRooms.AddTooltipBlocker();
        co_await Guide(
            engine.SecondRoomPurchaseZoneWaypoint(), "UNLOCK THE SECOND ROOM", [&room] { return !room.IsUnbought(); },
            ct);
        // Must be saved before the check below, which reads the current state. Otherwise a player
        // who was just led to the pad would miss the building lesson.
        _saveState.ModifyState(MarkGameHubSecondPhaseSeenCommand{});
        _analytics.SendTutorialCompleteUnlockSecondRoom();
    }
    // The flag is set only if the tutorial has led the player to the pad.
    if (room.IsBeingBuilt() && _saveState.GetCurrentState().FirstTimeUserExperienceSaveState->HasSeenGameHubSecondPhase)
    {
        _analytics.SendTutorialStartBuildSecondRoom();
        const Utils::Scope blocker = _gameRooms.AddTooltipBlocker({&room});
        co_await GuideInto(room, engine.SecondRoomGameAssignmentWaypoint(), EnterRoomMessage, ct);
        co_await _gameRooms.TryShowRoomBuildTutorial(room, ct);
        _analytics.SendTutorialCompleteBuildSecondRoom();
    }
}

// Returns whether the lesson was held on this entry, not whether a game was chosen. A player with
// nothing to assign is led through it too, and the flag saved at its end is what lets the friend
// visit step run.
Task<bool> TutorialController::TryShowForcedSecondGameAssignmentTutorial(const RoomState& room, IGameHubEngine& engine,
                                                                         CancellationToken ct)
{
    if (Record().HasSeenSecondRoomAssignmentTutorial || room.IsLocked())
    {
        co_return false;
    }
    _analytics.SendTutorialStartTryAssignSecondGame();
    const Utils::Scope blocker = _gameRooms.AddTooltipBlocker({&room});
    co_await GuideInto(room, engine.SecondRoomGameAssignmentWaypoint(), EnterRoomMessage, ct);
    co_await _gameRooms.TryShowGameAssignmentTutorial(room, ct);
    _saveState.ModifyState(MarkSecondRoomAssignmentTutorialAsSeenCommand{});
    _analytics.SendTutorialCompleteTryAssignSecondGame();
    co_return true;
}

Task<> TutorialController::TryShowForcedFirstFriendVisitTutorial(const HouseState& house, IGameHubEngine& engine,
                                                                 CancellationToken ct)
{
    // This step saves no flag, so it returns on each entry while these conditions hold. It ends
    // once the player stands in the exit zone and does not open the list of friends itself.
    if (!Record().HasSeenSecondRoomAssignmentTutorial || HasSecondGame() || !house.IsExitZoneAvailable())
    {
        co_return;
    }
    _analytics.SendTutorialStartSendPlayerToExit();
    const Utils::Scope blocker = _gameRooms.AddTooltipBlocker();
    co_await Guide(
        engine.ExitWaypoint(), "VISIT ANOTHER PLAYER", [&engine] { return engine.PlayerIsInExitZone().Get(); }, ct);
    _analytics.SendTutorialCompleteSendPlayerToExit();
}

Task<> TutorialController::TryFirstTimeAssignOfSecondGameTutorial(const RoomState& room, IGameHubEngine& engine,
                                                                  CancellationToken ct)
{
    // Unlike the earlier lesson in this room, this one needs two unlocked games, an empty room and
    // a game to offer.
    if (Record().HasAssignedASecondGameOnce || !HasSecondGame() || room.IsLocked() || room.HasGame() ||
        !_gameRooms.HasGameToOffer())
    {
        co_return;
    }
    _analytics.SendTutorialStartAssignSecondGame();
    {
        const Utils::Scope blocker = _gameRooms.AddTooltipBlocker({&room});
        co_await GuideInto(room, engine.SecondRoomGameAssignmentWaypoint(), "ADD YOUR NEW GAME TO YOUR ROOM", ct);
    }
    co_await _gameRooms.TryShowGameAssignmentTutorial(room, ct);
    if (room.HasGame())
    {
        _saveState.ModifyState(MarkSecondGameAssignedOnceCommand{});
        _analytics.SendTutorialCompleteAssignSecondGame();
    }
}

Task<> TutorialController::TryShowTutorialCompleteMessage(const RoomState& room, CancellationToken ct)
{
    if (room.IsLocked() || !room.HasGame())
    {
        co_return;
    }
    _analytics.SendTutorialShowCompleteMessage();
    co_await _ui.AwaitUI(std::make_shared<TutorialCompleteMessageUIHandle>(), ct);
    // From now on `TryShowTutorialsOnEntry` returns at its first check.
    _saveState.ModifyState(MarkTutorialCompleteMessageAsSeenCommand{});
}

Task<> TutorialController::TryShowForcedFirstGameStealTutorial(const RoomState& room, IGameHubEngine& engine,
                                                               CancellationToken ct)
{
    // No flag is saved here either: the lesson can return on each visit until the player has a
    // second game.
    if (HasSecondGame() || room.IsLocked())
    {
        co_return;
    }
    _analytics.SendTutorialStartGuidePlayFriendsGame();
    if (!IsPlayerIn(room))
    {
        const Utils::Scope blocker = _gameRooms.AddTooltipBlocker({&room});
        const Utils::Scope waypoint = Shared::ShowWaypoint(_waypointGuide, engine.SecondRoomGameAssignmentWaypoint());
        // Without the exit zone in the condition, the wait would go on for a player who turns
        // back. Leaving that way sends no complete event.
        co_await WaitUntil([&] { return IsPlayerIn(room) || engine.PlayerIsInExitZone().Get(); });
        if (!IsPlayerIn(room))
        {
            co_return;
        }
    }
    co_await _gameRooms.TryShowGamePlayTutorial(room, ct);
    _analytics.SendTutorialCompleteGuidePlayFriendsGame();
}

Utils::Scope TutorialController::ShowMessage(std::string message, const CancellationToken& ct)
{
    // Kept on the heap so that its address survives the move into the lambda, since the overlay is
    // given a reference to it. The lambda runs when the returned scope ends, so callers must keep
    // the scope in a named variable; dropping it would let the message close at once.
    auto canBeClosed = std::make_unique<Property<bool>>(false);
    _ui.ShowUI(std::make_shared<TutorialMessageOverlayUIHandle>(std::move(message), *canBeClosed), ct).Forget();
    return Utils::Scope{[canBeClosed = std::move(canBeClosed)] { canBeClosed->Set(true); }};
}

// The message and the predicate are taken by value, so they live in the coroutine while it is
// suspended. What `isDone` captures by reference must last until the wait ends.
Task<> TutorialController::Guide(Shared::IWaypointGuideTarget& target, std::string message,
                                 std::function<bool()> isDone, CancellationToken ct)
{
    const Utils::Scope waypoint = Shared::ShowWaypoint(_waypointGuide, target);
    const Utils::Scope overlay = ShowMessage(std::move(message), ct);
    co_await WaitUntil(std::move(isDone));
}

Task<> TutorialController::GuideInto(const RoomState& room, Shared::IWaypointGuideTarget& target, std::string message,
                                     CancellationToken ct)
{
    // A player who is already there sees no waypoint or message, so several lessons in one room
    // follow each other without new guidance.
    if (IsPlayerIn(room))
    {
        return {};
    }
    return Guide(target, std::move(message), [this, &room] { return IsPlayerIn(room); }, std::move(ct));
}

bool TutorialController::CanBuy(const RoomState& room) const
{
    // The balance may equal the cost: at a cost of 100, 100 coins are enough and 99 are not. With
    // less, the guide would lead to a pad that the player cannot pay for.
    return room.IsUnbought() && room.CanBeUnlocked() && _softCurrency.CurrentAmount().Get() >= room.UnlockCost();
}

bool TutorialController::HasSecondGame() const
{
    // Counts the unlocked games, whether or not they have been given a room.
    return GetUnlockedRoomGames(_gameUnlocking).size() >= 2;
}
}
