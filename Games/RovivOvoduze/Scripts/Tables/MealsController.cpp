/*
 * Runs the meal at each customer table, from a guest's arrival until the table is emptied. An
 * arriving guest adds his order to the burger pile, and once all seats are occupied, FeedTables
 * lets the table eat one burger at a time. The last burger turns the orders into trash and sends
 * the guests away. Guests, burgers and money are also written to the record along the way, from
 * which SetupCustomers can resume a half-eaten meal.
 */
#include "Games/RovivOvoduze/Scripts/Tables/MealsController.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/Ref.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomerBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomersController.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Economy/SalesController.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"

#include <algorithm>
#include <map>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

MealsController::MealsController(RestaurantRecord& record, CustomersController& customers, TableController& tables,
                                 UpgradeController& upgrades, RovivOvoduzeAnalyticsController& analytics)
    : _record(record), _customers(customers), _tables(tables), _upgrades(upgrades), _analytics(analytics)
{
}

void MealsController::SetupCustomers(CancellationToken run)
{
    _customers.CustomerReachedTable.Subscribe(run, [this](const Ref<CustomerBehaviour>& customer)
                                              { CustomerReachedTable(*customer); });
    // Loops over a copy of the map, because Reseat may apply commands about these same seated
    // guests, which could change the record's map during the loop.
    for (const auto& [number, saved] : std::map(*_record.Level().CustomersAtTables))
    {
        Reseat(number, saved.SeatIndexes);
    }
    for (CustomerTable* table : _tables.Tables())
    {
        // A damaged record may name more burgers or trash than a full table can have. Nobody could eat or clear away so
        // many.
        for (PileOfThings* pile : {&table->BurgerPile(), &table->TrashPile()})
        {
            // With 4 seats and a largest order of 3, for example, a saved pile of 50 is cut to 12,
            // while a pile of 7 stays as it is.
            pile->SetTo(std::min(pile->Amount(), table->Seats() * DudodEvodavConsts::LargestOrder));
        }
        // FeedTables passes over a table without burgers, so a full table restored in this state
        // would keep its guests forever. It is emptied here instead.
        if (!table->HasAvailableSeats() && !table->HasBurgersLeft())
        {
            SendAway(*table);
        }
    }
    _tables.UpdateTablesClean();
}

void MealsController::FeedTables(TimeSpan delta)
{
    // TickTime stands last in the condition, so a table's meal time runs only while all its guests
    // are seated and burgers remain. Each call eats at most one burger per table, however large
    // `delta` is.
    for (CustomerTable* table : _tables.Tables())
    {
        // A seat is taken as soon as its guest is on his way, but the meal waits until all have sat down.
        if (!table->HasAvailableSeats() && table->HasBurgersLeft() &&
            std::ssize(_customers.CustomersAtTable(*table)) == table->Seats() && table->TickTime(delta))
        {
            EatBurger(*table);
        }
    }
}

void MealsController::Reseat(int number, const std::vector<CustomerSaveState>& guests)
{
    CustomerTable* const table = _tables.GetTableByNumber(number);
    if (!table)
    {
        return;
    }
    std::vector<CustomerSaveState> seated;
    for (const CustomerSaveState& guest : guests)
    {
        if (!table->IsUnlocked() || !table->IsSeatFree(guest.SeatIndex))
        {
            LogWarning("Table {} has no free seat {} for a saved guest", number, guest.SeatIndex);
            continue;
        }
        _customers.SpawnCustomerAtTable(*table, guest.SeatIndex,
                                        std::min(guest.BurgerCount, DudodEvodavConsts::LargestOrder));
        seated.push_back(guest);
    }
    // If one of three saved guests was refused, the table's entry is emptied and the other two are
    // written again, so the record names only guests who really sit there. Emptying must come
    // first, or the refused guest would stay in the record.
    if (seated.size() < guests.size())
    {
        _record.Apply(EmptyTableSaveStateCommand{number});
        for (const CustomerSaveState& guest : seated)
        {
            _record.Apply(SeatCustomerAtTableSaveStateCommand{number, guest.SeatIndex, guest.BurgerCount});
        }
    }
}

void MealsController::CustomerReachedTable(const CustomerBehaviour& customer)
{
    const CustomerTable& table = *customer.Table;
    _record.Apply(
        SeatCustomerAtTableSaveStateCommand{table.TableNumber(), customer.SeatIndex, customer.Order.OrderAmount});
    table.BurgerPile().Add(customer.Order.OrderAmount);
    // The command must be made after the order has been added, so that it carries the new amount.
    _record.Apply(table.BurgerPile().SaveCommand());
}

// Takes one burger off the pile and pays for it. Two guests with orders of 2 and 3 make a pile of
// 5, so the fifth call finds the pile empty, leaves 5 pieces of trash and ends the meal.
void MealsController::EatBurger(CustomerTable& table)
{
    table.BurgerPile().Add(-1);
    _record.Apply(table.BurgerPile().SaveCommand(), SerializationTime::Never);
    // The tip for a burger is as high as its price.
    table.MoneyPile().Add(_upgrades.Earnings(SalesController::MoneyPerBurger));
    _record.Apply(table.MoneyPile().SaveCommand(), SerializationTime::Never);
    if (!table.HasBurgersLeft())
    {
        // The trash must be added before SendAway: afterwards the guests and their orders can no
        // longer be looked up at this table, and SendAway's refresh of the table states has to see
        // the trash.
        for (const CustomerBehaviour* customer : _customers.CustomersAtTable(table))
        {
            table.TrashPile().Add(customer->Order.OrderAmount);
        }
        SendAway(table);
        _analytics.SendTableFed(table.TableNumber());
    }
}

void MealsController::SendAway(CustomerTable& table)
{
    _customers.EmptyTableOfCustomers(table);
    _record.Apply(EmptyTableSaveStateCommand{table.TableNumber()});
    _tables.UpdateTablesClean();
}
}
