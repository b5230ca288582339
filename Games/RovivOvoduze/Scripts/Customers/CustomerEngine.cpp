/*
 * Takes guests through three lists: the line, those going to or sitting at a table, and those
 * leaving. A new guest gets a random look and joins the end of the line, or is put straight onto a
 * seat. `OnUpdate` advances those on the move and raises an event when a guest reaches the front
 * or his table. Other code answers by calling the methods that move guests between the lists.
 */
#include "Games/RovivOvoduze/Scripts/Customers/CustomerEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Pose.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"

#include <optional>

namespace Corvalenta::RovivOvoduze
{
FIELDS(CustomerLook, Figure, Change)

COMPONENT(CustomerEngine, Component, _customers, _startingLocation, _firstStartingLocation, _waitingLocation,
          _waitingOffset)

CustomerBehaviour* CustomerEngine::CustomerAtFrontOfLine() const
{
    return !_customersInLine.empty() && _customersInLine.front()->State == CustomerState::AtCounter
               ? _customersInLine.front().Get()
               : nullptr;
}

std::vector<CustomerBehaviour*> CustomerEngine::GetCustomersAtTable(const CustomerTable& table) const
{
    std::vector<CustomerBehaviour*> seated;
    for (const auto& customer : _customersGoingTablesOrAtTables)
    {
        if (customer->Table == &table && customer->State == CustomerState::AtTable)
        {
            seated.push_back(customer.Get());
        }
    }
    return seated;
}

void CustomerEngine::SpawnCustomer(Customer order, bool isFirstSpawn)
{
    CustomerBehaviour& customer =
        Spawn(order, (isFirstSpawn ? _firstStartingLocation : _startingLocation)->WorldPose());
    ScaleTo(customer, 1, 0.3).From(0.2f).Eased(Ease::OutBack);
    _customersInLine.emplace_back(customer);
}

void CustomerEngine::SpawnCustomerAtTable(Customer order, CustomerTable& table, int seatIndex)
{
    CustomerBehaviour& customer = Spawn(order, table.SeatByIndex(seatIndex).WorldPose());
    GiveSeat(customer, table, seatIndex);
    customer.SitDown(table.SeatByIndex(seatIndex));
}

void CustomerEngine::MoveNextCustomerToWaitAtCounter()
{
    // The first guest goes to `_waitingLocation` and the third to that place plus twice
    // `_waitingOffset`. Guests whose place has not changed are left alone by `WalkTo`.
    Vector3 place = _waitingLocation;
    for (const auto& customer : _customersInLine)
    {
        customer->WalkTo(place);
        place += _waitingOffset;
    }
}

void CustomerEngine::MoveFirstCustomerToTable(CustomerTable& table)
{
    const std::optional<int> seat = table.AvailableSeat();
    if (_customersInLine.empty() || !seat)
    {
        return;
    }
    // Refers to the guest himself, not to his entry in the list, so it stays usable after the
    // erase.
    CustomerBehaviour& customer = *_customersInLine.front();
    _customersInLine.erase(_customersInLine.begin());
    GiveSeat(customer, table, *seat);
    customer.State = CustomerState::MovingToTable;
    customer.ShowSmileEmoji();
    customer.WalkTo(table.SeatByIndex(*seat).Position());
}

void CustomerEngine::EmptyTable(const CustomerTable& table)
{
    // `GetCustomersAtTable` returns a list of its own, so erasing from the member list does not
    // disturb this loop. Guests still on their way to the table are not in it and keep their
    // seats.
    for (CustomerBehaviour* customer : GetCustomersAtTable(table))
    {
        customer->State = CustomerState::Leaving;
        customer->Table = nullptr;
        customer->WalkTo(_startingLocation->Position());
        std::erase(_customersGoingTablesOrAtTables, customer);
        _customersLeaving.emplace_back(customer);
    }
}

void CustomerEngine::OnUpdate()
{
    // Zero is a pause. It is also the initial value, so nobody moves before `RegisterTimeScale`
    // has been called.
    if (_timeScale.Get() == 0)
    {
        return;
    }
    for (const auto& customer : _customersInLine)
    {
        // Nothing here sets `AtCounter`: while the guest at the front stays `WaitingInLine`, the
        // event is raised again in each update. A handler that runs inside `Raise` must not add to
        // or remove from the line, as this loop is walking over it.
        if (customer->Advance() && customer->State == CustomerState::WaitingInLine && IsAtFront(*customer))
        {
            CustomerReachedFrontOfLine.Raise(customer);
        }
    }
    for (const auto& customer : _customersGoingTablesOrAtTables)
    {
        // The state is tested first, so guests who already sit are not advanced.
        if (customer->State == CustomerState::MovingToTable && customer->Advance())
        {
            customer->SitDown(customer->Table->SeatByIndex(customer->SeatIndex));
            CustomerReachedTable.Raise(customer);
        }
    }
    // A guest leaves the list as soon as he starts to shrink, so the tween is started once. The
    // end of the tween destroys him.
    std::erase_if(_customersLeaving, [](const auto& customer) { return TryVanish(*customer); });
}

CustomerBehaviour& CustomerEngine::Spawn(Customer order, const Pose& pose)
{
    std::vector<float> weights;
    for (const CustomerLook& look : _customers)
    {
        weights.push_back(look.Change);
    }
    // The weights are relative: with 1, 1 and 2, the third look is chosen half of the time.
    CustomerBehaviour& customer = _customers.at(GetRandom().WeightedIndex(weights)).Figure.Instantiate(GetNode(), pose);
    customer.Order = order;
    return customer;
}

void CustomerEngine::GiveSeat(CustomerBehaviour& customer, CustomerTable& table, int seatIndex)
{
    customer.Table = table;
    customer.SeatIndex = seatIndex;
    // The seat is taken at once, even if the guest still has to walk to it, so that it is not
    // given to another meanwhile.
    table.SeatCustomer(seatIndex);
    _customersGoingTablesOrAtTables.emplace_back(customer);
}

bool CustomerEngine::IsAtFront(const CustomerBehaviour& customer) const
{
    // `Advance` is true for a guest who stands at any place in the line, so the position picks out
    // the first. This needs a `_waitingOffset` longer than 0.05.
    return glm::distance(customer.GetNode().Position(), _waitingLocation) < 0.05f;
}

bool CustomerEngine::TryVanish(CustomerBehaviour& customer)
{
    const bool hasArrived = customer.Advance();
    if (hasArrived)
    {
        ScaleTo(customer, 0.1f, 0.15).OnDone([&customer] { Destroy(customer.GetNode()); });
    }
    return hasArrived;
}
}
