/*
 * Finds the customer tables of the loaded scenes, answers questions about them, and publishes
 * whether one is available and whether one is dirty. The list is filled by SetupAfterLevelLoad and
 * emptied when the run is cancelled, so outside a run the queries see no tables. The two published
 * properties are snapshots: they change only in UpdateTablesClean, which has to be called after a
 * change to seats or trash.
 */
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"
#include "Utils/Options/Sequences.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

TableController::TableController(IMissionSystemController& missions) : _missions(missions) {}

void TableController::SetupAfterLevelLoad(CancellationToken run)
{
    _tables = FindAllInScenes<CustomerTable>(Search::All);
    run.ThrowIfCancelled();
    // The tables belong to the scene, not to this service, so the pointers are dropped when the
    // run ends.
    _forgetting = run.OnCancel([this] { _tables.clear(); });
    for (CustomerTable* table : _tables)
    {
        table->OnTableCleaned.Subscribe(run,
                                        [this]
                                        {
                                            UpdateTablesClean();
                                            _missions.AdvanceMission(
                                                MissionTypeId{DudodEvodavConsts::CleanTablesMissionId},
                                                MissionProgress{1}, SaveNow);
                                        });
    }
    // Gives both properties a first value, since no table has reported a change yet.
    UpdateTablesClean();
}

std::vector<CustomerTable*> TableController::AvailableTables() const
{
    // Filters a copy, so the result keeps the order of the tables and `_tables` stays complete.
    std::vector<CustomerTable*> available = _tables;
    std::erase_if(available,
                  [](const CustomerTable* table) { return !table->IsUnlocked() || !table->IsServiceable(); });
    return available;
}

int TableController::UnlockedTableCount() const
{
    return static_cast<int>(std::ranges::count_if(_tables, &CustomerTable::IsUnlocked));
}

int TableController::TablesWithBurgers() const
{
    return static_cast<int>(std::ranges::count_if(_tables, &CustomerTable::HasBurgersLeft));
}

CustomerTable* TableController::GetTableByNumber(int number) const
{
    return Utils::FirstAsOption(_tables, [&](const CustomerTable* table) { return table->TableNumber() == number; });
}

void TableController::UpdateTablesClean()
{
    // With no tables at all, both properties become false.
    _tableDirty.Set(std::ranges::any_of(_tables, &CustomerTable::HasTrash));
    _tableAvailable.Set(!AvailableTables().empty());
}
}
