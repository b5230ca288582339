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

// What happens at the tables: guests put down their burgers, eat once every seat is taken, leave a tip for each burger,
// and leave trash.
class MealsController final : public Service
{
public:
    MealsController(RestaurantRecord& record, CustomersController& customers, TableController& tables,
                    UpgradeController& upgrades, RovivOvoduzeAnalyticsController& analytics);

    // Restores the guests who were sitting when the player left the game. The piles must have their saved counts
    // already.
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
