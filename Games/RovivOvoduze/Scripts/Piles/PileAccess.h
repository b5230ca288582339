#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TickTimer.h"

#include <string>

namespace Corvalenta
{
class Animator;
class Collider;
class FieldVisitor;
class Node;
}

namespace Corvalenta::RovivOvoduze
{
class ICarrier;
class PileOfThings;

class ItemProvider;
class ItemSink;
class MoneyProvider;

// Moves things between piles and whoever stands at them.
class IPileHandler
{
public:
    // `worker` is null for the player. `Collect` and `Deposit` return when nothing more can be moved.
    virtual Task<> Collect(ItemProvider& provider, ICarrier* worker) = 0;
    virtual Task<> Deposit(ItemSink& sink, ICarrier* worker) = 0;
    virtual Task<> CollectMoney(MoneyProvider& provider) = 0;

protected:
    ~IPileHandler() = default;
};

// A trigger where the player takes what lies on a pile, and what arrives there while he stays. Taking that has begun
// goes on after he has left. The trigger's node must lie on the floor, because workers measure their distance to it.
class PileOfThingsProvider : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(IPileHandler& handler) { _handler = &handler; }
    PileOfThings& Pile() const { return *_pile; }
    int Amount() const;
    int CollectionPerInterval() const { return _collectionOnInterval; }
    double CollectionInterval() const { return _collectionInterval; }

    void OnTriggerStay(Collider& other) override;

protected:
    virtual Task<> CollectForPlayer() = 0;

    IPileHandler* _handler = nullptr;

private:
    Task<> ServePlayer();

    Ref<PileOfThings> _pile;
    double _collectionInterval = 0.5; // in seconds; not used for money
    int _collectionOnInterval = 10;   // things that are taken at a time; large piles of money ignore it
    bool _isPlayerCollecting = false;
};

// The trigger of a money pile. Only the player takes money.
class MoneyProvider final : public PileOfThingsProvider
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Task<> CollectForPlayer() override;
};

// The trigger of a pile of burgers, boxes or trash. A provider of burgers is a grill, and also makes them.
class ItemProvider final : public PileOfThingsProvider, public ISpeedAdjustable
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    CarryableItemType ProvidedItemType() const { return _givenItem; }
    void UpdateSpeedByUpgrade(TimeSpan interval) override;
    // True when the next burger is done.
    bool TickTime(TimeSpan delta);
    void UpdateVisuals();
    Task<> CollectItems(ICarrier& worker);

private:
    Task<> CollectForPlayer() override;

    CarryableItemType _givenItem = CarryableItemType::Burger;
    int _baseIntervalInMilliseconds = 1000;
    Ref<Animator> _animator;
    Ref<Node> _maxCapacityText;
    TickTimer _timer;
};

// A trigger where things are put down, once each time the player enters. Its node must lie on the floor, because
// workers measure their distance to it.
class ItemSink : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(IPileHandler& handler) { _handler = &handler; }
    CarryableItemType ItemType() const { return _sinkedItem; }
    int DepositPerInterval() const { return _depositPerInterval; }
    double DepositInterval() const { return _depositInterval; }
    Task<> DepositItemsFromWorker(ICarrier& worker);

    virtual std::string Id() const = 0;
    virtual int Room() const = 0;
    virtual Vector3 NextPosition() const = 0;
    // `Expect` keeps room for things that are thrown towards the sink. `Receive` must follow for each of them, with
    // null for a thing that had no visible node.
    virtual void Expect(int amount) = 0;
    virtual void Receive(Node* item) = 0;
    virtual Application::SaveStateCommand SaveCommand() const = 0;

    void OnTriggerEnter(Collider& other) override;

private:
    CarryableItemType _sinkedItem = CarryableItemType::Burger;
    int _depositPerInterval = 1;   // things that are put down at a time
    double _depositInterval = 0.1; // in seconds
    IPileHandler* _handler = nullptr;
};

class PileOfThingsSink final : public ItemSink
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    PileOfThings& Pile() const { return *_pile; }

    std::string Id() const override;
    int Room() const override;
    Vector3 NextPosition() const override;
    void Expect(int amount) override;
    void Receive(Node* item) override;
    Application::SaveStateCommand SaveCommand() const override;

private:
    Ref<PileOfThings> _pile;
    Ref<Node> _maxCapacityText;
};

// Takes whatever the player or a worker carries, and never gets full. Workers also lose their load when they touch it
// on their way elsewhere.
class TrashCan final : public ItemSink
{
public:
    void Fields(FieldVisitor& visit) override;

    std::string Id() const override { return "Trash can void"; }
    int Room() const override { return 100; }
    Vector3 NextPosition() const override;
    void Expect(int amount) override {}
    void Receive(Node* item) override;
    Application::SaveStateCommand SaveCommand() const override;

    void OnTriggerEnter(Collider& other) override;

private:
    Vector3 _trashChute{0};
    Ref<Node> _lid;
};
}
