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

// The work at the three counters. Each does one thing at a time, which goes on beside the following ticks.
class SalesController final : public Service
{
public:
    static constexpr int MoneyPerBurger = 5;

    SalesController(RestaurantRecord& record, CustomersController& customers, TableController& tables,
                    UpgradeController& upgrades, UnlocksController& unlocks, PadPayments& payments,
                    UnlockStarsController& stars, RestaurantSounds& sounds,
                    Application::IMissionSystemController& missions);

    // When an order is complete: the burgers of its last serving.
    Event<int> BurgersSold;

    // `delta` is restaurant time.
    void Tick(const EconomyEngine& engine, TimeSpan delta, const CancellationToken& ct);
    // Whether boxes are on their way from the pile into a car.
    bool IsHandingOverBoxes() const { return _isSellingBoxes; }

private:
    void TrySellingBurger(CustomerCounter& counter, TimeSpan delta, const CancellationToken& ct);
    Task<> HandleBurgerSellingToCustomer(CustomerBehaviour& customer, CustomerCounter& counter, CancellationToken ct);
    Task<> HandleOperationCounter(ConversionCounter& counter, CancellationToken ct);
    void TrySellingBurgerBox(CustomerCounter& counter, TimeSpan delta, const CancellationToken& ct);
    Task<> HandleBurgerBoxSelling(CarBehaviour& car, CustomerCounter& counter, CancellationToken ct);
    // Saves the guest's debt as if the money lay on the pile already: after a restart nobody remembers him.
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
