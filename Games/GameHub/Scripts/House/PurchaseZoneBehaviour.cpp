/*
 * Shows the spot where a room is bought: its price, the coins that fly in, and their return if the
 * purchase is dropped. The displayed cost falls only as coins land and is kept apart from the
 * room's own state. Two flags separate what the room allows from what the zone already shows, so
 * that a newly unlockable room keeps its teaser until its animation is played.
 */
#include "Games/GameHub/Scripts/House/PurchaseZoneBehaviour.h"

#include "Engine/Math/Quaternion.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/GameHub/Scripts/Coins/CoinTumble.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Utils/Scope.h"

#include <fmt/format.h>

#include <string>
#include <utility>

namespace Corvalenta::GameHub
{
COMPONENT(PurchaseZoneBehaviour, Component, _playerColliderTriggerBehaviour, _costLabel, _coinPrefab, _depositPoint,
          _fill, _unlockTeaserLabel, _unlockTeaserVersion, _purchaseVersion, _animator, _focusCamera)

void PurchaseZoneBehaviour::Setup(const RoomState& room)
{
    _originalCost = _currentDisplayedCost = room.UnlockCost();
    UpdateCostLabel();
    _fill->SetActive(false);
    _unlockTeaserLabel->SetText(fmt::format("Lv. {}", room.RequiredPlayerLevel()));
    // Set before the subscriptions, whose handler reads it. A room that can be unlocked from the
    // start counts as already shown and gets no animation.
    _isSetupAsCanBeUnlocked = _mostRecentCanBeUnlocked = room.CanBeUnlocked();

    const auto update = [this, &room] { UpdateVisualsFromRoom(room); };
    room.IsTeased().Subscribe(this, update);
    room.IsLocked().Subscribe(this, update);
    room.UnlockEndTime().Subscribe(this, update);
    room.CanBeUnlocked().Subscribe(this, update);
}

void PurchaseZoneBehaviour::UpdateCostLabel()
{
    _costLabel->SetText(_originalCost == 0 ? "Free" : std::to_string(_currentDisplayedCost));
}

void PurchaseZoneBehaviour::UpdateVisualsFromRoom(const RoomState& room)
{
    GetNode().SetActive(room.IsUnbought() && (room.IsTeased() || room.CanBeUnlocked()));
    _unlockTeaserVersion->SetActive(room.IsTeased() && room.IsLocked() && !_isSetupAsCanBeUnlocked);
    _purchaseVersion->SetActive(room.IsLocked() && _isSetupAsCanBeUnlocked);
    _mostRecentCanBeUnlocked = room.CanBeUnlocked();
}

Task<> PurchaseZoneBehaviour::ShowPendingCanBeUnlockedAnimation(Shared::ICameraController& cameras,
                                                                CancellationToken ct)
{
    // The order matters: the exchange runs only if the room can be unlocked. Otherwise an early
    // call would mark the animation as played.
    if (!_mostRecentCanBeUnlocked || std::exchange(_isSetupAsCanBeUnlocked, true))
    {
        co_return;
    }
    // Held until the end of the task, so the camera stays on the zone through the delay.
    const Utils::Scope camera = cameras.PushCamera(*_focusCamera);
    co_await cameras.WaitForBlending(ct);
    _animator->SetEnabled(true);
    _animator->SetTrigger("Open");
    co_await Delay(1.5);
}

void PurchaseZoneBehaviour::AnimatePurchaseStep(int amount, Vector3 source)
{
    const Vector3 start = source + GetNode().Up();
    Node& coin = CreateCoin(start);
    ScaleTo(coin, 1.0f, 0.3).From(0);

    Sequence flight(*this);
    flight.Append(MoveTo(coin, start + Axis::Up + 0.5f * GetRandom().InSphere(), 0.2));
    flight.Append(JumpTo(coin, _depositPoint->Position(), 1, 0.5));
    flight.AppendCall(
        [this, coin = Ref{coin}, amount, discardCount = _discardCount]
        {
            Destroy(*coin);
            // A coin thrown before a discard may land after it. The counts then differ, and the
            // coin vanishes without lowering the cost that was just reset.
            if (discardCount == _discardCount)
            {
                OnCoinLanded(amount);
            }
        });
}

void PurchaseZoneBehaviour::OnCoinLanded(int amount)
{
    _currentDisplayedCost -= amount;
    UpdateCostLabel();
    // A drain still running from a discard would shrink the fill and then hide it.
    _draining.Kill();
    _fill->SetActive(true);
    // At a cost of 100, a first coin worth 25 leaves 75 and fills a quarter.
    _fill->SetLocalScale({1, 1, 1 - static_cast<float>(_currentDisplayedCost) / static_cast<float>(_originalCost)});
    // Counts coins and not their worth, as `AnimateReturn` needs.
    ++_depositedAmount;
}

void PurchaseZoneBehaviour::AnimateDiscardPurchase(Node* target)
{
    ++_discardCount;
    _draining = ScaleTo(*_fill, Vector3{1, 1, 0}, 1).OnDone([this] { _fill->SetActive(false); });
    AnimateReturn(std::exchange(_depositedAmount, 0), target).Forget();
    _currentDisplayedCost = _originalCost;
    UpdateCostLabel();
}

Task<> PurchaseZoneBehaviour::AnimateReturn(int coinCount, Ref<Node> target)
{
    // Returns one coin for every two, rounded up: 5 deposited coins give 3, and none give none.
    for (int i = 0; 2 * i < coinCount; ++i)
    {
        Node& coin = CreateCoin(_depositPoint->Position() + 0.2f * WithY(GetRandom().InSphere(), 0), target.Get());
        ScaleTo(coin, 1.0f, 0.2).From(0.5f);
        // The jump is relative to the target, so the coins keep up with a character who walks
        // away.
        LocalJumpTo(coin, Axis::Up, 1, 0.5).OnDone([&coin] { Destroy(coin); });
        co_await Delay(0.01);
    }
}

Node& PurchaseZoneBehaviour::CreateCoin(Vector3 position, Node* parent) const
{
    return _coinPrefab.Instantiate(parent, {position, FromEuler(DrawCoinTumble(GetRandom()))});
}
}
