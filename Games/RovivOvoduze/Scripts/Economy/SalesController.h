#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"

namespace Corvalenta::Application
{
class IMissionSystemController;
}

namespace Corvalenta::RovivOvoduze
{
class CarBehaviour;
class ConversionCounter;
class CustomerBehaviour;
class CustomerCounter;
class CustomersController;
class EconomyEngine;
class PadPayments;
class RestaurantRecord;
class RestaurantSounds;
class TableController;
class UnlockStarsController;
class UnlocksController;
class UpgradeController;
struct Customer;

// The work at the three counters: selling burgers, packing boxes and selling boxes. Each counter does one job at a
// time, which may last longer than a tick.
class SalesController final : public Service
{
public:
    static constexpr int MoneyPerBurger = 5;

    SalesController(RestaurantRecord& record, CustomersController& customers, TableController& tables,
                    UpgradeController& upgrades, UnlocksController& unlocks, PadPayments& payments,
                    UnlockStarsController& stars, RestaurantSounds& sounds,
                    Application::IMissionSystemController& missions);

    // Raised when an order is complete, with the number of burgers in its last serving. A box counts as four.
    // Nothing listens to this yet.
    Event<int> BurgersSold;

    // `delta` is restaurant time.
    void Tick(const EconomyEngine& engine, TimeSpan delta, const CancellationToken& ct);
    // True while a car is being served. Its boxes have left the pile then.
    bool IsHandingOverBoxes() const { return _isSellingBoxes; }

private:
    void TrySellingBurger(CustomerCounter& counter, TimeSpan delta, const CancellationToken& ct);
    Task<> HandleBurgerSellingToCustomer(CustomerBehaviour& customer, CustomerCounter& counter, CancellationToken ct);
    // Puts one burger into the box, and passes the box on once it is full.
    Task<> HandleOperationCounter(ConversionCounter& counter, CancellationToken ct);
    void TrySellingBurgerBox(CustomerCounter& counter, TimeSpan delta, const CancellationToken& ct);
    Task<> HandleBurgerBoxSelling(CarBehaviour& car, CustomerCounter& counter, CancellationToken ct);
    // Saves what the guest owes as if it lay on the money pile already, because guests in the line are not saved: after
    // a restart nobody would pay it.
    void Charge(CustomerCounter& counter, Customer& order, int price);
    void TakePay(CustomerCounter& counter, Customer& order, int price);

    RestaurantRecord& _record;
    CustomersController& _customers;
    TableController& _tables;
    UpgradeController& _upgrades;
    UnlocksController& _unlocks;
    PadPayments& _payments;
    UnlockStarsController& _stars;
    RestaurantSounds& _sounds;
    Application::IMissionSystemController& _missions;
    bool _isSellingBurgers = false;
    bool _isPacking = false;
    bool _isSellingBoxes = false;
};
}
