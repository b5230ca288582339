/*
 * Connects the places where things are taken or dropped with the handler that moves them.
 * Providers give from a pile, sinks receive, and both pass themselves to the handler with the
 * carrier, where null stands for the player. The handler has to be set before anything is moved.
 */
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Games/RovivOvoduze/Scripts/Carrying/ICarrier.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterBehaviour.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Utils/Scope.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

void PileOfThingsProvider::Fields(FieldVisitor& visit)
{
    LIST_FIELDS(PileOfThingsProvider, _pile, _collectionInterval, _collectionOnInterval);
}

int PileOfThingsProvider::Amount() const
{
    return _pile->Amount();
}

void PileOfThingsProvider::OnTriggerStay(Collider& other)
{
    // Checked for as long as the player stays, so he also gets goods that appear while he waits.
    // The flag prevents a second collection from starting during the first.
    if (_handler && !_isPlayerCollecting && Amount() > 0 && other.Get<RovivOvoduzePlayerCharacterBehaviour>())
    {
        ServePlayer().Forget();
    }
}

Task<> PileOfThingsProvider::ServePlayer()
{
    _isPlayerCollecting = true;
    const Utils::Scope collecting{[this] { _isPlayerCollecting = false; }};
    co_await CollectForPlayer();
}

COMPONENT(MoneyProvider, PileOfThingsProvider)

Task<> MoneyProvider::CollectForPlayer()
{
    return _handler->CollectMoney(*this);
}

COMPONENT(ItemProvider, PileOfThingsProvider, _givenItem, _baseIntervalInMilliseconds, Optional(_animator),
          Optional(_maxCapacityText))

void ItemProvider::OnCreated()
{
    Pile().ReactiveCount().Subscribe(this, [this] { UpdateVisuals(); });
}

void ItemProvider::UpdateSpeedByUpgrade(TimeSpan interval)
{
    _baseIntervalInMilliseconds = RoundToInt(interval.TotalMilliseconds());
}

bool ItemProvider::TickTime(TimeSpan delta)
{
    // The interval is passed on each tick, so an upgrade takes effect without resetting the timer
    // here.
    return _timer.Tick(delta, TimeSpan::FromMilliseconds(_baseIntervalInMilliseconds));
}

void ItemProvider::UpdateVisuals()
{
    // The pile may hold more than its capacity, which still counts as full.
    const bool isFull = Amount() >= Pile().Capacity();
    if (_maxCapacityText)
    {
        _maxCapacityText->SetActive(isFull);
    }
    if (_animator)
    {
        _animator->SetFlag("isActive", !isFull);
    }
}

Task<> ItemProvider::CollectItems(ICarrier& worker)
{
    return _handler->Collect(*this, &worker);
}

Task<> ItemProvider::CollectForPlayer()
{
    return _handler->Collect(*this, nullptr);
}

void ItemSink::Fields(FieldVisitor& visit)
{
    LIST_FIELDS(ItemSink, _sinkedItem, _depositPerInterval, _depositInterval);
}

Task<> ItemSink::DepositItemsFromWorker(ICarrier& worker)
{
    return _handler->Deposit(*this, &worker);
}

void ItemSink::OnTriggerEnter(Collider& other)
{
    // Reacts to entering only, unlike the providers: the player has to come back to start another
    // deposit.
    if (_handler && other.Get<RovivOvoduzePlayerCharacterBehaviour>())
    {
        _handler->Deposit(*this, nullptr).Forget();
    }
}

COMPONENT(PileOfThingsSink, ItemSink, _pile, Optional(_maxCapacityText))

void PileOfThingsSink::OnUpdate()
{
    if (_maxCapacityText)
    {
        _maxCapacityText->SetActive(Room() == 0);
    }
}

std::string PileOfThingsSink::Id() const
{
    return _pile->Id();
}

int PileOfThingsSink::Room() const
{
    return _pile->Room();
}

Vector3 PileOfThingsSink::NextPosition() const
{
    return _pile->NextPosition();
}

void PileOfThingsSink::Expect(int amount)
{
    _pile->ChangeIncoming(amount);
}

void PileOfThingsSink::Receive(Node* item)
{
    // Settles one item announced through Expect: after Expect(3), three calls bring the incoming
    // count back to where it was. It is lowered before the item is added, so the item is not
    // counted as both expected and present.
    _pile->ChangeIncoming(-1);
    if (!item)
    {
        // Without a node there is nothing to place, so only the amount grows.
        _pile->Add(1);
    }
    else if (!_pile->AddTo(*item))
    {
        // The pile did not take the node over, so it has to be removed here.
        Destroy(*item);
    }
}

SaveStateCommand PileOfThingsSink::SaveCommand() const
{
    return _pile->SaveCommand();
}

COMPONENT(TrashCan, ItemSink, _trashChute, _lid)

Vector3 TrashCan::NextPosition() const
{
    return GetNode().ToWorldPoint(_trashChute);
}

void TrashCan::Receive(Node* item)
{
    if (item)
    {
        Destroy(*item);
    }
    // Ends a punch still running from the item before, so that the new one starts from the lid's
    // normal size.
    CompleteTweens(*_lid);
    PunchScale(*_lid, Vector3(0.15f), 0.25, 2);
}

SaveStateCommand TrashCan::SaveCommand() const
{
    // What is thrown away is not kept, so the saved amount is zero.
    return UpdatePileSaveStateCommand{Id(), 0};
}

void TrashCan::OnTriggerEnter(Collider& other)
{
    // The base handles the player; carriers that touch the can are served below.
    ItemSink::OnTriggerEnter(other);
    if (auto* const worker = other.Get<ICarrier>())
    {
        DepositItemsFromWorker(*worker).Forget();
    }
}
}
