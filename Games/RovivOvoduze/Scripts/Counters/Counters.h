#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TickTimer.h"

namespace Corvalenta
{
class Collider;
class FieldVisitor;
class Node;
class WorldShape;
}

namespace Corvalenta::RovivOvoduze
{
class PileOfThingsSink;

// The spot at a counter where somebody must stand for work to go on: the player, until an employee is hired.
class WorkForceBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    bool HasEmployee() const { return _hasEmployee; }
    bool HasPlayerWorkForce() const { return _hasPlayer; }
    bool IsStaffed() const { return _hasEmployee || _hasPlayer; }
    void SpawnEmployee(const Template<Node>& employee);

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void UpdateIndicator();

    Ref<WorldShape> _indicator;
    Color _activeColor = Color::White;
    bool _hasEmployee = false;
    bool _hasPlayer = false;
    TweenSlot _pulse;
};

// A counter that sells what is put on it: burgers to guests, or boxes to cars.
class CustomerCounter final : public Component, public ISpeedAdjustable
{
public:
    void Fields(FieldVisitor& visit) override;

    PileOfThings& Goods() const;
    PileOfThings& MoneyPile() const { return *_moneyPile; }
    CarryableItemType SoldGoodsType() const;
    const WorkForceBehaviour& WorkForce() const { return *_workForceBehaviour; }

    void UpdateSpeedByUpgrade(TimeSpan interval) override { _sellingInterval = interval; }
    // True when the next sale is due. The player alone sells faster than an employee; once one is hired, the player's
    // presence changes nothing.
    bool TickTime(TimeSpan delta);

private:
    Ref<PileOfThingsSink> _sinkOfItems;
    Ref<PileOfThings> _moneyPile;
    Ref<WorkForceBehaviour> _workForceBehaviour;
    double _playerSellingInterval = 0.2; // in seconds
    TimeSpan _sellingInterval;
    TickTimer _timer;
};

// The packing table. Burgers drop into a crate, and a full crate becomes a box on the output pile.
class ConversionCounter final : public Component, public ISpeedAdjustable
{
public:
    void Fields(FieldVisitor& visit) override;

    PileOfThings& Input() const;
    PileOfThings& Output() const { return *_output; }
    int StoredItems() const { return _storedItems; }
    bool IsCrateFull() const { return _storedItems >= _itemsRequiredForConversion; }
    bool CanWork() const;

    void UpdateSpeedByUpgrade(TimeSpan interval) override { _conversionInterval = interval; }
    bool TickTime(TimeSpan delta) { return _timer.Tick(delta, _conversionInterval); }

    // Drops burgers into the crate. Until they lie on the output pile as a box, they are saved as part of the input
    // pile and keep their room there, so that no burger is lost when the game ends.
    Task<> AddItemsForOperation(PileItems items, CancellationToken ct);
    // Moves the full crate onto the output pile, and puts an empty crate in its place.
    Task<> AnimateItemForConversion(CancellationToken ct);

private:
    Ref<PileOfThingsSink> _sinkOfItems;
    Ref<PileOfThings> _output;
    Ref<WorkForceBehaviour> _workForceBehaviour;
    Template<Node> _crateTemplate;
    Ref<Node> _crate;
    int _itemsRequiredForConversion = 4; // burgers in a box
    int _storedItems = 0;
    TimeSpan _conversionInterval;
    TickTimer _timer;
};
}
