#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomerBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TickTimer.h"

#include <vector>

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::RovivOvoduze
{
class CarBehaviour;
class CustomerEngine;
class CustomerTable;
class DriveThruEngine;
class RequestEngine;
class RestaurantRecord;
struct RovivOvoduzeLevel;
class TableController;
class TimeScaleController;

// Draws the order of the next guest on foot. The first guests want one burger each.
Customer RollWalkIn(const RovivOvoduzeLevel& level, Random& random);

// Decides when guests come and what they order, and leads them from the line to a table and out again.
class CustomersController final : public Service
{
public:
    CustomersController(Shared::ISceneEnginesController& sceneEngines, RestaurantRecord& record,
                        TableController& tables, TimeScaleController& timeScale, Random& random);

    // Raised when a guest has sat down. The listener puts his burgers on the table.
    Event<Ref<CustomerBehaviour>> CustomerReachedTable;

    void SetupAfterSceneLoad(CancellationToken run);
    // One tick of the game's loop. `delta` is restaurant time.
    void RunGameloop(TimeSpan delta);

    // The guest or the car that waits at its counter for goods. Null if there is none.
    CustomerBehaviour* NextCustomerAtCounter() const;
    CarBehaviour* NextCustomerAtCarLane() const;
    std::vector<CustomerBehaviour*> CustomersAtTable(const CustomerTable& table) const;

    Task<> GiveBurgersToCustomer(CustomerBehaviour& customer, PileItems burgers, CancellationToken ct);
    // Sends the served guest to a free seat. Of several tables, the one with the most guests fills first.
    void ForwardFirstToTheTable();
    void EmptyTableOfCustomers(CustomerTable& table);
    // Restores a guest who was sitting at the table when the player left the game.
    void SpawnCustomerAtTable(CustomerTable& table, int seatIndex, int burgerCount);

    void UpdateRequest(const CarBehaviour& car);
    void CarOrderFilled(CarBehaviour& car);

private:
    void FollowWalkIns(const CancellationToken& run);
    void UpdateRequest(const CustomerBehaviour& customer);
    void LetEatIfFull(const CustomerTable& table);

    Shared::ISceneEnginesController& _sceneEngines;
    RestaurantRecord& _record;
    TableController& _tables;
    TimeScaleController& _timeScale;
    Random& _random;
    Ref<CustomerEngine> _customers;
    Ref<DriveThruEngine> _driveThru;
    Ref<RequestEngine> _requests;
    TimeSpan _customerCooldownTime;
    TimeSpan _carCustomerSpawnCooldown;
    TickTimer _checkForLineTimer;
};
}
