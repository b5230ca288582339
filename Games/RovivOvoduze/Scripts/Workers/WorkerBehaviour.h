#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Carrying/ICarrier.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"

namespace Corvalenta
{
class Animator;
class FieldVisitor;
class NavigationAgent;
}

namespace Corvalenta::RovivOvoduze
{
class CarriedStack;
class ItemProvider;
class ItemSink;
class WorkerEngine;

// A hired worker, who keeps fetching and delivering things: boxes first, then trash, then burgers.
class WorkerBehaviour final : public Component, public ICarrier
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(WorkerEngine& engine);
    // The provider that the worker is walking to or collecting from. No other worker goes there meanwhile.
    const ItemProvider* TargetProvider() const { return _targetProvider; }

    bool IsPlayer() const override { return false; }
    const CarriedLoad& Load() const override { return _load; }
    int TryToAddItems(int amount, CarryableItemType type) override;
    int TryToRemoveItems(int amount, CarryableItemType type) override;
    Task<> AnimateItemsAdded(PileItems items, int startingStreak, CancellationToken ct) override;
    Task<> TransferToPile(ItemSink& sink, int amount, int startingStreak, CancellationToken ct) override;

private:
    Task<> MainLoop(CancellationToken ct);
    ItemProvider* FindTrashOrBurgers() const;
    Task<> FetchItems(ItemProvider& provider, Vector3 position, float stoppingDistance, CancellationToken ct);
    // Tries three times to find room for the load, then throws it into the trash can.
    Task<> DeliverItems(CancellationToken ct);
    // Walks along the floor. If the worker is not near enough after a while, he continues in a straight line.
    // `stoppingDistance` is measured in a straight line too.
    Task<> WalkTo(Vector3 position, float stoppingDistance, CancellationToken ct);

    Ref<Animator> _animator;
    Ref<NavigationAgent> _agent;
    Ref<CarriedStack> _stack;
    WorkerEngine* _engine = nullptr;
    const ItemProvider* _targetProvider = nullptr;
    CarriedLoad _load;
};
}
