/*
 * Sells burgers and boxes at the counters and packs burgers in between. A tick starts a coroutine
 * once goods, staff or guests are there and the counter's timer has run out, and a flag then keeps
 * the next job of that kind from starting. When selling, the goods leave their pile and the price
 * is booked as incoming money before the hand-over is awaited. Once the order is complete, real
 * money replaces that booking.
 */
#include "Games/RovivOvoduze/Scripts/Economy/SalesController.h"

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Counters/Counters.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomerBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomersController.h"
#include "Games/RovivOvoduze/Scripts/Customers/DriveThruEngine.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Economy/EconomyEngine.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/MilestoneController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/RestaurantSounds.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/PadPayments.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
// Both prices count before the upgrades change the earnings. A box brings 24, while its four
// burgers sold singly bring 4 * 5 = 20.
constexpr int MoneyPerBox = 24;
constexpr int BurgersPerBurgerBox = 4;
constexpr double SecondsOfHandOver = 0.5;

// Sets the flag until the returned scope ends.
Utils::Scope Hold(bool& flag)
{
    // The result must be kept in a named local. In a coroutine it then lives across the awaits and
    // clears the flag on leaving, even by an exception. A discarded result would clear it at once.
    flag = true;
    return Utils::Scope{[&flag] { flag = false; }};
}
}

SalesController::SalesController(RestaurantRecord& record, CustomersController& customers, TableController& tables,
                                 UpgradeController& upgrades, UnlocksController& unlocks, PadPayments& payments,
                                 UnlockStarsController& stars, RestaurantSounds& sounds,
                                 IMissionSystemController& missions)
    : _record(record),
      _customers(customers),
      _tables(tables),
      _upgrades(upgrades),
      _unlocks(unlocks),
      _payments(payments),
      _stars(stars),
      _sounds(sounds),
      _missions(missions)
{
}

void SalesController::Tick(const EconomyEngine& engine, TimeSpan delta, const CancellationToken& ct)
{
    if (CustomerCounter* const counter = engine.CounterSelling(CarryableItemType::Burger))
    {
        TrySellingBurger(*counter, delta, ct);
    }
    if (!_isPacking)
    {
        for (ConversionCounter* counter : engine.ConversionCounters())
        {
            if (counter->CanWork() && counter->TickTime(delta))
            {
                HandleOperationCounter(*counter, ct).Forget();
            }
        }
    }
    if (CustomerCounter* const counter = engine.CounterSelling(CarryableItemType::BurgerBox))
    {
        TrySellingBurgerBox(*counter, delta, ct);
    }
}

void SalesController::TrySellingBurger(CustomerCounter& counter, TimeSpan delta, const CancellationToken& ct)
{
    CustomerBehaviour* const customer = _customers.NextCustomerAtCounter();
    if (_isSellingBurgers || _payments.IsHandlingUpgradeOrUnlock() || !customer)
    {
        return;
    }
    // TickTime comes last, so the timer advances only while staff, a free table and goods are
    // there. The table is needed because a filled order sends the guest on to one.
    if (counter.WorkForce().IsStaffed() && !_tables.AvailableTables().empty() && counter.Goods().Amount() > 0 &&
        counter.TickTime(delta))
    {
        HandleBurgerSellingToCustomer(*customer, counter, ct).Forget();
    }
}

Task<> SalesController::HandleBurgerSellingToCustomer(CustomerBehaviour& customer, CustomerCounter& counter,
                                                      CancellationToken ct)
{
    const auto selling = Hold(_isSellingBurgers);
    const int served = std::min(customer.Order.RemainingToBeFilled(), counter.Goods().Amount());
    PileItems burgers = counter.Goods().RemoveFrom(served);
    // Charge expects the price of the order so far, not of this serving. The order does not count
    // these burgers yet, so they are added here: 1 filled earlier and 2 served now make 3 * 5 =
    // 15.
    Charge(counter, customer.Order, (customer.Order.CountOfOrderFilled + served) * MoneyPerBurger);
    _record.Apply(counter.Goods().SaveCommand(), SerializationTime::Never);
    _record.Apply(AddBurgerSold{}, SerializationTime::Never); // counts servings, whatever their size
    // Must come before the burgers fly: handing over a large order takes seconds, in which the player can leave.
    _missions.AdvanceMission(MissionTypeId{DudodEvodavConsts::SellBurgersMissionId}, MissionProgress{served}, SaveNow);
    if (counter.WorkForce().HasPlayerWorkForce())
    {
        _sounds.Play(&SoundsConfig::SellBurgerSound);
    }
    co_await _customers.GiveBurgersToCustomer(customer, std::move(burgers), ct);

    // The copy keeps the amount and the stars readable after the guest has been sent on. If the
    // order is still short, the method ends here and a later tick serves the rest.
    if (const Customer order = customer.Order; order.IsOrderFilled())
    {
        TakePay(counter, customer.Order, order.OrderAmount * MoneyPerBurger);
        BurgersSold.Raise(served);
        _customers.ForwardFirstToTheTable();
        _tables.UpdateTablesClean();
        if (order.Stars > 0)
        {
            co_await _stars.Give(order.Stars, "sb_customer", ct);
        }
    }
}

Task<> SalesController::HandleOperationCounter(ConversionCounter& counter, CancellationToken ct)
{
    const auto packing = Hold(_isPacking);
    co_await counter.AddItemsForOperation(counter.Input().RemoveFrom(1), ct);
    if (counter.IsCrateFull())
    {
        co_await counter.AnimateItemForConversion(ct);
        // The piles are written once the full box has been converted, so this method records
        // nothing for a partly filled one.
        _record.Apply(counter.Input().SaveCommand(), SerializationTime::Never);
        _record.Apply(counter.Output().SaveCommand(), SerializationTime::Never);
    }
}

void SalesController::TrySellingBurgerBox(CustomerCounter& counter, TimeSpan delta, const CancellationToken& ct)
{
    CarBehaviour* const car = _customers.NextCustomerAtCarLane();
    if (car && !_isSellingBoxes && counter.WorkForce().IsStaffed() && counter.Goods().Amount() > 0 &&
        counter.TickTime(delta))
    {
        HandleBurgerBoxSelling(*car, counter, ct).Forget();
    }
}

Task<> SalesController::HandleBurgerBoxSelling(CarBehaviour& car, CustomerCounter& counter, CancellationToken ct)
{
    const auto selling = Hold(_isSellingBoxes);
    PileOfThings& boxes = counter.Goods();
    const int served = std::min(car.Order.RemainingToBeFilled(), boxes.Amount());
    // Filled before the charge, unlike at the burger counter, so the count below already includes
    // this serving.
    car.Order.Fill(served);
    Charge(counter, car.Order, car.Order.CountOfOrderFilled * MoneyPerBox);
    _customers.UpdateRequest(car);
    boxes.AnimateAndSetTo(boxes.Amount() - served, car.GetNode());
    // Applied before the wait, so the record has the boxes gone and the debt booked even if the
    // task is cancelled meanwhile.
    _record.Apply(boxes.SaveCommand(), SerializationTime::Never);
    co_await Delay(SecondsOfHandOver);

    _unlocks.TryMarkingBurgerBoxSold();
    if (car.Order.IsOrderFilled())
    {
        TakePay(counter, car.Order, car.Order.OrderAmount * MoneyPerBox);
        BurgersSold.Raise(served * BurgersPerBurgerBox);
        co_await Delay(SecondsOfHandOver);
        _customers.CarOrderFilled(car);
    }
}

void SalesController::Charge(CustomerCounter& counter, Customer& order, int price)
{
    // Books only the difference to the debt so far. If Earnings left prices unchanged, 2 burgers
    // would book 10, and a third would raise the debt to 15 and book 5 more. Changed earnings are
    // covered too, as the whole sum is computed anew.
    const int debt = _upgrades.Earnings(price);
    counter.MoneyPile().ChangeIncoming(debt - std::exchange(order.Debt, debt));
    _record.Apply(counter.MoneyPile().SaveCommand(), SerializationTime::Never);
}

void SalesController::TakePay(CustomerCounter& counter, Customer& order, int price)
{
    // Takes back exactly what was booked, even if the earnings have changed since. The record is
    // written after both steps, so the sum is neither missing from it nor in it twice.
    counter.MoneyPile().ChangeIncoming(-std::exchange(order.Debt, 0));
    counter.MoneyPile().Add(_upgrades.Earnings(price));
    _record.Apply(counter.MoneyPile().SaveCommand(), SerializationTime::Never);
}
}
