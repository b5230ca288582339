#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomerBehaviour.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Node;
struct Pose;
}

namespace Corvalenta::RovivOvoduze
{
class CustomerTable;

struct CustomerLook
{
    Template<CustomerBehaviour> Figure;
    float Change = 1; // weight in the random choice of a look

    void Fields(FieldVisitor& visit);
};

// Creates the guests and walks them: into the line, to a seat, and out again.
class CustomerEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Event<Ref<CustomerBehaviour>> CustomerReachedFrontOfLine;
    Event<Ref<CustomerBehaviour>> CustomerReachedTable;

    void RegisterTimeScale(ReadOnlyProperty<float> timeScale) { _timeScale = std::move(timeScale); }
    // Guests in the line, without those at tables.
    int CustomersCount() const { return static_cast<int>(_customersInLine.size()); }
    // Null if the line is empty, or its first guest has not reached the counter or has been served.
    CustomerBehaviour* CustomerAtFrontOfLine() const;
    // Guests who are sitting at the table, without those on their way to it.
    std::vector<CustomerBehaviour*> GetCustomersAtTable(const CustomerTable& table) const;

    // Adds a guest to the line. With `isFirstSpawn` he starts nearer to the counter.
    void SpawnCustomer(Customer order, bool isFirstSpawn);
    void SpawnCustomerAtTable(Customer order, CustomerTable& table, int seatIndex);
    // Sends every guest in the line to his place, not only the next one.
    void MoveNextCustomerToWaitAtCounter();
    void MoveFirstCustomerToTable(CustomerTable& table);
    void EmptyTable(const CustomerTable& table);

    void OnUpdate() override;

private:
    CustomerBehaviour& Spawn(Customer order, const Pose& pose);
    void GiveSeat(CustomerBehaviour& customer, CustomerTable& table, int seatIndex);
    bool IsAtFront(const CustomerBehaviour& customer) const;
    static bool TryVanish(CustomerBehaviour& customer);

    std::vector<CustomerLook> _customers;
    Ref<Node> _startingLocation;
    Ref<Node> _firstStartingLocation;
    Vector3 _waitingLocation{0}; // the front of the line
    Vector3 _waitingOffset{0};   // step from one place in the line to the next

    std::vector<Ref<CustomerBehaviour>> _customersInLine;
    std::vector<Ref<CustomerBehaviour>> _customersGoingTablesOrAtTables;
    std::vector<Ref<CustomerBehaviour>> _customersLeaving;
    ReadOnlyProperty<float> _timeScale{0.0f};
};
}
