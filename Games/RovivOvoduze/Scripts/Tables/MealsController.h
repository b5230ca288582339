#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"

#include <vector>

namespace Corvalenta::RovivOvoduze
{
class CustomerBehaviour;
class CustomerTable;
class CustomersController;
class RestaurantRecord;
class RovivOvoduzeAnalyticsController;
class TableController;
class UpgradeController;

// What happens at the tables: guests put their burgers down, eat them once every seat is taken, tip, and leave trash.
class MealsController final : public Service
{
public:
    MealsController(RestaurantRecord& record, CustomersController& customers, TableController& tables,
                    UpgradeController& upgrades, RovivOvoduzeAnalyticsController& analytics);

    // Seats those who were sitting when the game was left. The piles have their saved counts by now.
    void SetupCustomers(CancellationToken run);
    // `delta` is restaurant time.
    void FeedTables(TimeSpan delta);

private:
    void Reseat(int number, const std::vector<CustomerSaveState>& guests);
    void CustomerReachedTable(const CustomerBehaviour& customer);
    void EatBurger(CustomerTable& table);
    void SendAway(CustomerTable& table);

    RestaurantRecord& _record;
    CustomersController& _customers;
    TableController& _tables;
    UpgradeController& _upgrades;
    RovivOvoduzeAnalyticsController& _analytics;
};
}
