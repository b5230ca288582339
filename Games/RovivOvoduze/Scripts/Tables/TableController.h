#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"

#include <vector>

namespace Corvalenta::Application
{
class IMissionSystemController;
}

namespace Corvalenta::RovivOvoduze
{
class CustomerTable;

// All tables of the scene, built or not.
class TableController final : public Service
{
public:
    explicit TableController(Application::IMissionSystemController& missions);

    // After those that were built earlier have been shown, so that entering the game cleans none.
    void SetupAfterLevelLoad(CancellationToken run);

    const std::vector<CustomerTable*>& Tables() const { return _tables; }
    std::vector<CustomerTable*> AvailableTables() const;
    int UnlockedTableCount() const;
    int TablesWithBurgers() const;
    // Null where there is none.
    CustomerTable* GetTableByNumber(int number) const;

    // As of the last update.
    const ReadOnlyProperty<bool>& HasTablesAvailable() const { return _tableAvailable; }
    void UpdateTablesClean();

private:
    Application::IMissionSystemController& _missions;
    std::vector<CustomerTable*> _tables;
    CancelRegistration _forgetting;
    Property<bool> _tableAvailable;
};
}
