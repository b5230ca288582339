/*
 * Puts the guests into the house scene: spawns them, lines them up at the desk, walks them to a
 * seat and to the exit, and passes their coins to the pile. A guest is known by the address of its
 * VisitorState, so callers must pass the same object from the spawn until the guest has left. The
 * calls build on each other: spawning fills the map that later calls look in, queueing adds to the
 * line, and the move to a seat takes the guest off it. For a guest who is not in the map, the
 * later calls do nothing.
 */
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/GameHub/Scripts/Coins/VisitorCurrencyBankStack.h"
#include "Games/GameHub/Scripts/House/HouseBehaviour.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Visitors/IVisitorEngine.h"
#include "Games/GameHub/Scripts/Visitors/VisitorBehaviour.h"

#include <algorithm>
#include <deque>
#include <map>
#include <utility>

namespace Corvalenta::GameHub
{
namespace
{
constexpr double QueueCheckSeconds = 0.1;
constexpr double AppearSeconds = 0.25;

class VisitorEngine final : public Component, public IVisitorEngine
{
public:
    void Fields(FieldVisitor& visit) override;

    const ReadOnlyProperty<bool>& IsPlayerInCurrencyStackRange() const override
    {
        return _currencyStack->IsPlayerInTrigger();
    }
    void SetupInitialCurrencyStack(int initialAmount) override { _currencyStack->Setup(initialAmount); }

    Application::ICharacterVisuals& SpawnVisitorAtEntrance(const VisitorState& visitor) override;
    Task<> QueueUpVisitorAtDeskUntilReadyForRoomAssignment(const VisitorState& visitor, CancellationToken ct) override;
    Task<> MoveVisitorToSeat(const VisitorState& visitor, VisitorSeatBehaviour& seat, CancellationToken ct) override;
    Task<> MoveVisitorToExitAndDeSpawn(const VisitorState& visitor, CancellationToken ct) override;
    VisitorSeatBehaviour* GetFreeSeatInRoom(const RoomState& room) const override
    {
        return _house->GetAvailableVisitorSeatInRoom(room);
    }

    void AddCurrencyToVisitorBank(const VisitorState& visitor, int amount) override;
    void CollectCurrencyFromVisitorBank(Node& target, Application::IHapticsController& haptics) override;

private:
    Ref<VisitorBehaviour> GetVisitorBehaviour(const VisitorState& visitor) const;
    Task<> MoveVisitorToQueuePosition(const VisitorState& visitor, CancellationToken ct) const;
    // The test for an empty line has to come first, as front() on an empty deque is undefined.
    bool IsFirstInLine(const VisitorState& visitor) const { return !_queue.empty() && _queue.front() == &visitor; }

    Ref<VisitorDeskBehaviour> _desk;
    Ref<HouseBehaviour> _house;
    Template<VisitorBehaviour> _visitorPrefab;
    Ref<Node> _visitorSpawnPoint;
    Ref<Node> _visitorExitPoint;
    Ref<VisitorCurrencyBankStack> _currencyStack;

    // Holds a guest from the spawn until the walk to the exit is done.
    std::map<const VisitorState*, Ref<VisitorBehaviour>> _spawnedVisitors;
    // The front is the guest whose turn it is. It stays there until it is sent to a seat, and
    // holds up those behind.
    std::deque<const VisitorState*> _queue;
};

// The map and the line are not listed, as they start empty and are filled at run time.
COMPONENT(VisitorEngine, Component, _desk, _house, _visitorPrefab, _visitorSpawnPoint, _visitorExitPoint,
          _currencyStack)

Application::ICharacterVisuals& VisitorEngine::SpawnVisitorAtEntrance(const VisitorState& visitor)
{
    VisitorBehaviour& behaviour = _visitorPrefab.Instantiate(GetNode(), _visitorSpawnPoint->WorldPose());
    ScaleTo(behaviour, 1.0f, AppearSeconds).From(0);
    _spawnedVisitors[&visitor] = behaviour;
    return behaviour.Visuals();
}

// Checks its place again and again, walking up as the line moves. A guest who joins as third goes
// to place 2, then to place 1 once the front has gone, and leaves the loop when it is first.
Task<> VisitorEngine::QueueUpVisitorAtDeskUntilReadyForRoomAssignment(const VisitorState& visitor, CancellationToken ct)
{
    if (!GetVisitorBehaviour(visitor))
    {
        co_return;
    }
    _queue.push_back(&visitor);
    co_await MoveVisitorToQueuePosition(visitor, ct);
    while (!IsFirstInLine(visitor))
    {
        co_await MoveVisitorToQueuePosition(visitor, ct);
        co_await Delay(QueueCheckSeconds);
    }
    // The guest can become first during the delay, while it still stands at place 1, so this last
    // walk brings it to the front.
    co_await MoveVisitorToQueuePosition(visitor, ct);
}

// The place is looked up at the call and not corrected during the walk, so the caller has to
// repeat the call. In a line of three the last guest has index 2.
Task<> VisitorEngine::MoveVisitorToQueuePosition(const VisitorState& visitor, CancellationToken ct) const
{
    const Ref<VisitorBehaviour> behaviour = GetVisitorBehaviour(visitor);
    const auto place = std::ranges::find(_queue, &visitor);
    if (!behaviour || place == _queue.end())
    {
        return {};
    }
    return behaviour->MoveTo(_desk->GetQueuePosition(static_cast<int>(place - _queue.begin())), std::move(ct));
}

// Only the front of the line may go; for others nothing happens. The guest leaves the line before
// the walk begins, so the next one can move up at once.
Task<> VisitorEngine::MoveVisitorToSeat(const VisitorState& visitor, VisitorSeatBehaviour& seat, CancellationToken ct)
{
    const Ref<VisitorBehaviour> behaviour = GetVisitorBehaviour(visitor);
    if (!behaviour || !IsFirstInLine(visitor))
    {
        return {};
    }
    _queue.pop_front();
    return seat.MoveAndSeatVisitor(*behaviour, std::move(ct));
}

Task<> VisitorEngine::MoveVisitorToExitAndDeSpawn(const VisitorState& visitor, CancellationToken ct)
{
    if (const Ref<VisitorBehaviour> behaviour = GetVisitorBehaviour(visitor))
    {
        co_await behaviour->MoveTo(_visitorExitPoint->Position(), ct);
        // Erased before the shrinking, which is not awaited. The caller's VisitorState may be gone
        // soon after this task ends, and its address must not remain as a key.
        _spawnedVisitors.erase(&visitor);
        // The lambda keeps a Ref of its own, because it runs after this coroutine has finished.
        ScaleTo(*behaviour, 0.0f, AppearSeconds).OnDone([behaviour] { Destroy(behaviour->GetNode()); });
    }
}

void VisitorEngine::AddCurrencyToVisitorBank(const VisitorState& visitor, int amount)
{
    if (const Ref<VisitorBehaviour> behaviour = GetVisitorBehaviour(visitor))
    {
        _currencyStack->AddCurrency(behaviour->GetNode().Position(), amount);
    }
}

void VisitorEngine::CollectCurrencyFromVisitorBank(Node& target, Application::IHapticsController& haptics)
{
    _currencyStack->CollectCurrency(target, haptics);
}

// Uses find because operator[] would insert an entry for an unknown guest.
Ref<VisitorBehaviour> VisitorEngine::GetVisitorBehaviour(const VisitorState& visitor) const
{
    const auto entry = _spawnedVisitors.find(&visitor);
    return entry != _spawnedVisitors.end() ? entry->second : nullptr;
}
}
}
