/*
 * Takes a room sale from the player's step onto the pad to the saved build. `Flow` waits for its
 * turn, lets `Deposit` reserve the coins and lets `TryPay` turn them into a build.
 * `_isReserveTaken` keeps purchases apart for the whole flow, and `_isInPurchaseFlow` stops a
 * deposit when the player leaves. The shown house changes only after the payment has succeeded.
 */
#include "Games/GameHub/Scripts/Progress/RoomPurchaseController.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Waits.h"
#include "Games/GameHub/Scripts/SaveState/GameHubCommands.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/DeveloperKeys.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta::GameHub
{
namespace
{
constexpr double StepSeconds = 0.06;
// High prices are deposited in larger steps, so that a deposit never takes much longer than this.
constexpr double DepositSeconds = 2.5;
constexpr auto StepsPerPrice = static_cast<float>(DepositSeconds / StepSeconds);
// The sound of the outcome would be lost within a hundredth of a second after the last coin's, since both have the same
// source.
constexpr double SecondsAfterLastCoin = 0.02;
constexpr double SecondsBeforePayment = 0.5;
}

void RoomPurchaseController::StartPurchaseFlowForRoom(IGameHubEngine& engine, HouseState& house, const RoomState& room,
                                                      CancellationToken ct)
{
    if (!_tutorial.IsInFirstChestTutorial() && room.CanBeUnlocked())
    {
        Flow(engine, house, room, std::move(ct)).Forget();
    }
}

Task<> RoomPurchaseController::Flow(IGameHubEngine& engine, HouseState& house, const RoomState& room,
                                    CancellationToken ct)
{
    // Both conditions are checked after the wait, since the room may have been bought or the
    // player may have left in the meantime.
    co_await WaitUntil([this] { return !_isReserveTaken; });
    if (!room.IsUnbought() || !engine.IsPlayerInPurchaseZone(room))
    {
        co_return;
    }

    // There is no `co_await` between the end of the wait and this line, so another waiting flow
    // cannot take the reserve in between.
    _isReserveTaken = _isInPurchaseFlow = true;
    // Runs on every way out of the flow. The prepared coins are discarded before the flag is
    // cleared, so the next purchase does not start with them.
    const Utils::Scope reserve{[this]
                               {
                                   _softCurrency.DiscardPreparedSpending();
                                   _isReserveTaken = false;
                               }};
    // Leaving the pad of another room changes nothing. Once the flag is false, it stays false for
    // this purchase.
    const Subscription exits = engine.PlayerExitedPurchaseZone().Subscribe(
        [this, &room](const RoomState* left) { _isInPurchaseFlow = _isInPurchaseFlow && left != &room; });

    if (co_await Deposit(engine, room, ct) && co_await TryPay(house, room, ct))
    {
        co_return;
    }
    // If the coins ran out, they stay reserved until the player leaves the pad. If he has already
    // left, this goes on at once.
    co_await WaitUntil([this] { return !_isInPurchaseFlow; });
    _sounds.Play(&SoundsConfig::CancelDepositSound);
    engine.AnimateDiscardPurchase(room, _character);
}

Task<bool> RoomPurchaseController::Deposit(IGameHubEngine& engine, const RoomState& room, CancellationToken ct)
{
    const int cost = room.UnlockCost();
    // A price of 100 gives 100 / 41.67 = 2.4, rounded up to steps of 3: 33 full steps and a last
    // one of 1, about 2 seconds in all. A price of 20 is paid in steps of 1.
    const int stepAmount = std::max(1, static_cast<int>(std::ceil(static_cast<float>(cost) / StepsPerPrice)));
    int spent = 0;
    Beat beat; // on a slow machine, several steps are paid in one frame
    while (_isInPurchaseFlow && _softCurrency.CurrentAmount().Get() >= 1 && spent < cost)
    {
        co_await beat.Next(StepSeconds);
        // The balance is read again because it may have changed during the wait. The upper bound
        // is at least 1 here, since the loop runs only while `spent < cost`.
        const int amount = std::clamp(_softCurrency.CurrentAmount().Get(), 0, std::min(stepAmount, cost - spent));
        _sounds.Play(&SoundsConfig::DepositSoftCurrencyLoopSound);
        _softCurrency.PrepareSpending(amount);
        engine.AnimatePurchaseStep(room, amount, _character);
        _haptics.LightFeedback();
        spent += amount;
    }
    co_await Delay(SecondsAfterLastCoin);
    // The amount decides, not the flag: a player who leaves after the last coin still gets the
    // room. A price of 0 skips the loop and is reached at once.
    co_return spent >= cost;
}

Task<bool> RoomPurchaseController::TryPay(HouseState& house, const RoomState& room, CancellationToken ct)
{
    _sounds.Play(&SoundsConfig::RoomOpenedSound);
    co_await Delay(SecondsBeforePayment);

    // The duration is saved beside the end, so that `HouseProgress` can recognise a clock that was
    // set back.
    const StartBuildRoomCommand build{room.RoomIndex(), _time.UtcNow() + room.UnlockDuration(), room.UnlockDuration()};
    const int coinsLeft = _softCurrency.CurrentAmount();
    // A free room reserves no money. `CompleteSpending` would then return true without applying the command.
    const bool isPaid =
        room.UnlockCost() == 0 ? _saveState.ModifyState(build) : _softCurrency.CompleteSpending({build});
    // `StartUnlockRoom` must come before `TryLevelUp`, which needs the new teasers to find the
    // next room on offer. If the payment fails, the house stays unchanged and `Flow` cancels the
    // purchase.
    if (isPaid)
    {
        _analytics.SendRoomUnlockComplete(room.RoomIndex(), room.UnlockCost(), coinsLeft, room.UnlockDuration());
        house.StartUnlockRoom(room, build.UnlockEndTime);
        _haptics.MediumFeedback();
        _progress.TryLevelUp();
    }
    co_return isPaid;
}

Task<> RoomPurchaseController::ShowRoomsThatCanBeUnlocked(CancellationToken ct)
{
    _sounds.Play(&SoundsConfig::UnlockNewRoomPurchaseZone);
    return _sceneEngines.RequireEngineAtSceneRoot<IGameHubEngine>().ShowRoomsThatCanBeUnlocked(_cameras, std::move(ct));
}

Task<> RoomPurchaseController::EDITOR_RoomUnlockByKeypress(std::vector<RoomState*> rooms, CancellationToken ct)
{
    for (RoomState* const room : rooms)
    {
        // Without this frame, one press of the key could count for two rooms.
        co_await NextFrame();
        co_await WaitUntil([] { return Utils::DeveloperPressed(Key::N); });
        // The build ends at the present moment, so the next timer check marks it as over.
        room->StartUnlock(_time.UtcNow());
    }
}
}
