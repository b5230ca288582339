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

    // Must be called after the saved tables have been shown. Otherwise they would count as cleaned just now, and
    // advance a mission.
    void SetupAfterLevelLoad(CancellationToken run);

    const std::vector<CustomerTable*>& Tables() const { return _tables; }
    std::vector<CustomerTable*> AvailableTables() const;
    int UnlockedTableCount() const;
    int TablesWithBurgers() const;
    // Null if the scene has no table with this number.
    CustomerTable* GetTableByNumber(int number) const;

    // Whether any table can take a guest, as of the last call of `UpdateTablesClean`.
    const ReadOnlyProperty<bool>& HasTablesAvailable() const { return _tableAvailable; }
    // Whether trash lies on any table, as of the same call.
    const ReadOnlyProperty<bool>& HasDirtyTables() const { return _tableDirty; }
    void UpdateTablesClean();

private:
    Application::IMissionSystemController& _missions;
    std::vector<CustomerTable*> _tables;
    CancelRegistration _forgetting;
    Property<bool> _tableAvailable;
    Property<bool> _tableDirty;
};
}
