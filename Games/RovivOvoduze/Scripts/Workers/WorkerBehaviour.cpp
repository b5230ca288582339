/*
 * Runs a worker as an endless loop that looks for a job, fetches the things and delivers them. The
 * engine chooses providers and sinks, while the worker walks, keeps count of his load and animates
 * it. While fetching, he publishes his target provider, which keeps the engine from sending others
 * there. Walking has time limits, so a blocked path delays a worker but can't hold him forever
 * while the restaurant's clock runs.
 */
#include "Games/RovivOvoduze/Scripts/Workers/WorkerBehaviour.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedStack.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/Workers/WorkerEngine.h"

namespace Corvalenta::RovivOvoduze
{
namespace
{
// Spares workers the walk for one or two burgers. Boxes and trash are fetched from a single one
// on.
constexpr int FewestBurgersToFetch = 3;
// Counts the tries at a proper sink; the trash can comes as one more after them.
constexpr int DeliveryTries = 3;
// The time that a collection gets before the worker leaves, and the pause after each delivery.
constexpr double RestSeconds = 1;
constexpr double SecondsBeforeNextTry = 2;
// The timeouts are in seconds of restaurant time.
constexpr float WalkTimeout = 20;
constexpr float ShuffleTimeout = 10;
constexpr float ShuffleSpeed = 2; // units per second
constexpr float TurnSpeed = 300;  // degrees per second

// How near workers come to what they fetch.
constexpr float OnTheSpot = 0.3f;
constexpr float AtArmsLength = 1.2f;

// How near workers come to the place that takes their load. They throw it the rest of the way.
float StoppingDistanceAt(const ItemSink& sink)
{
    switch (sink.ItemType())
    {
    case CarryableItemType::Burger: // the counter or the packing table
        return 1.0f;
    case CarryableItemType::BurgerBox: // the drive-thru window
        return 1.5f;
    default: // the trash can
        return 1.3f;
    }
}
}

COMPONENT(WorkerBehaviour, Component, _animator, _agent, _stack)

void WorkerBehaviour::Setup(WorkerEngine& engine)
{
    // The engine must be known before the loop starts, as the loop and the item methods use it.
    // Nobody awaits the loop; it is tied to the component by the destruction token.
    _engine = &engine;
    engine.Speed().Subscribe(this, [this](float speed) { _agent->SetSpeed(speed); });
    MainLoop(DestructionToken()).Forget();
}

int WorkerBehaviour::TryToAddItems(int amount, CarryableItemType type)
{
    // The flag follows the whole load and not `taken`, so a worker who can take nothing more still
    // looks loaded.
    const int taken = _load.Add(amount, type, _engine->CarryingCapacity());
    _animator->SetFlag("isCarrying", _load.Count() > 0);
    return taken;
}

int WorkerBehaviour::TryToRemoveItems(int amount, CarryableItemType type)
{
    const int given = _load.Remove(amount, type);
    _animator->SetFlag("isCarrying", _load.Count() > 0);
    return given;
}

Task<> WorkerBehaviour::AnimateItemsAdded(PileItems items, int startingStreak, CancellationToken ct)
{
    // The type is read from the load, so the items must have been added with `TryToAddItems`
    // before.
    return _stack->Push(std::move(items), _load.Type(), [] {}, std::move(ct));
}

Task<> WorkerBehaviour::TransferToPile(ItemSink& sink, int amount, int startingStreak, CancellationToken ct)
{
    // Each throw is awaited before the next one starts, so the things leave one after another.
    for (int index = 0; index < amount; ++index)
    {
        co_await _stack->ThrowTo(sink, ct);
    }
}

Task<> WorkerBehaviour::MainLoop(CancellationToken ct)
{
    while (true)
    {
        // Waiting at the start of each pass also covers the passes without work, which would
        // otherwise spin without ever giving up the thread.
        co_await NextFrame();
        if (_engine->TimeScale() == 0)
        {
            continue;
        }
        // A load that even the trash can didn't take is still there, and must go before anything
        // new is fetched.
        if (_load.Count() > 0)
        {
            co_await DeliverItems(ct);
        }
        else if (ItemProvider* const boxes = _engine->FindJob(CarryableItemType::BurgerBox, 1))
        {
            // Boxes are picked up at a fixed point of the scene, not at the provider's own
            // position, hence the short distance.
            co_await FetchItems(*boxes, _engine->BurgerBoxPickupPoint(), OnTheSpot, ct);
        }
        else if (ItemProvider* const provider = FindTrashOrBurgers())
        {
            co_await FetchItems(*provider, provider->GetNode().Position(), AtArmsLength, ct);
        }
    }
}

ItemProvider* WorkerBehaviour::FindTrashOrBurgers() const
{
    ItemProvider* const trash = _engine->FindJob(CarryableItemType::Trash, 1);
    return trash ? trash : _engine->FindJob(CarryableItemType::Burger, FewestBurgersToFetch);
}

Task<> WorkerBehaviour::FetchItems(ItemProvider& provider, Vector3 position, float stoppingDistance,
                                   CancellationToken ct)
{
    // Claimed before the first wait, so that `FindJob` skips this provider for the other workers.
    _targetProvider = &provider;
    co_await WalkTo(position, stoppingDistance, ct);
    // The collection runs alongside and isn't awaited. After the rest the claim ends, and the
    // worker leaves with what he has; with nothing, `DeliverItems` is just another rest.
    provider.CollectItems(*this).Forget();
    co_await Delay(RestSeconds);
    _targetProvider = nullptr;
    co_await DeliverItems(ct);
}

Task<> WorkerBehaviour::DeliverItems(CancellationToken ct)
{
    // Try 0 starts at once, and tries 1 and 2 each follow after two seconds. Try 3 asks for the
    // trash can instead. A try without a sink counts too, and an empty load ends the loop early.
    for (int tries = 0; tries <= DeliveryTries && _load.Count() > 0; ++tries)
    {
        if (tries > 0)
        {
            co_await Delay(SecondsBeforeNextTry);
        }
        if (ItemSink* const sink =
                _engine->NextSinkFor(tries < DeliveryTries ? _load.Type() : CarryableItemType::Trash))
        {
            co_await WalkTo(sink->GetNode().Position(), StoppingDistanceAt(*sink), ct);
            co_await sink->DepositItemsFromWorker(*this);
        }
    }
    co_await Delay(RestSeconds);
}

Task<> WorkerBehaviour::WalkTo(Vector3 position, float stoppingDistance, CancellationToken ct)
{
    Node& node = GetNode();
    // Scaled by the restaurant's clock, so during a pause the timeouts stand still and the steps
    // below have length 0.
    const auto delta = [this] { return DeltaTime() * _engine->TimeScale(); };
    _agent->SetDestination(position);
    _animator->SetFlag("isMoving", true);
    for (float left = WalkTimeout; left > 0 && glm::distance(node.Position(), position) > stoppingDistance;
         left -= delta())
    {
        co_await NextFrame();
    }
    // The agent must let go of the worker before he is moved by hand.
    _agent->ClearPath();
    // The extra 0.1 keeps a worker who has just arrived from shuffling on for a tiny remainder. In
    // 10 seconds at 2 units he covers up to 20 units. After that the walk ends wherever he is, and
    // the caller carries on as if he had arrived.
    for (float left = ShuffleTimeout; left > 0 && glm::distance(node.Position(), position) > stoppingDistance + 0.1f;
         left -= delta())
    {
        // The height is dropped for the direction, so he turns without tilting.
        node.SetRotation(
            RotateTowards(node.Rotation(), LookRotation(WithY(position - node.Position(), 0)), TurnSpeed * delta()));
        node.SetPosition(MoveTowards(node.Position(), position, ShuffleSpeed * delta()));
        co_await NextFrame();
    }
    _animator->SetFlag("isMoving", false);
}
}
