/*
 * Changes the saved grid: adds, moves, turns and removes items, and records payments for sections
 * and their unlocking. The commands edit the record in `Execute`; the two for sections also name
 * follow-up commands, which report the progress to the application. `UnlockGridSectionCommand`
 * must be executed before its follow-ups are asked for, because they depend on the count that
 * `Execute` leaves behind.
 */
#include "Games/Home/Scripts/SaveState/GridCommands.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Home
{
namespace
{
// Asks `FindItem` first, so that an unknown or invalid guid gives an empty list without a call to
// `Edit`. The pointers lead into the item vector and are valid only until items are added or
// removed.
std::vector<GridItemSaveState*> EditItems(GridSaveState& grid, const Utils::ShortGuid& guid)
{
    std::vector<GridItemSaveState*> items;
    if (grid.FindItem(guid))
    {
        for (GridItemSaveState& item : grid.GridItems.Edit())
        {
            if (item.Guid == guid.ToString())
            {
                items.push_back(&item);
            }
        }
    }
    return items;
}
}

void AddGridItemCommand::Execute(GridSaveState& grid) const
{
    auto& items = grid.GridItems.Edit();
    if (!Item.Value.value_or("").empty() && Guid.IsValid())
    {
        items.push_back({{}, *Item.Value, Guid.ToString(), {}, static_cast<int>(Rotation)});
        items.back().MoveTo(Position);
    }
}

void MoveGridItemCommand::Execute(GridSaveState& grid) const
{
    for (GridItemSaveState* item : EditItems(grid, Guid))
    {
        item->MoveTo(Position);
    }
}

void MoveHomeItemCommand::Execute(HomeSaveState& state) const
{
    if (state.GridSaveState.Exists())
    {
        MoveGridItemCommand{Guid, Position}.Execute(state.GridSaveState.Edit());
    }
}

void RemoveGridItemCommand::Execute(GridSaveState& grid) const
{
    if (grid.FindItem(Guid))
    {
        std::erase_if(grid.GridItems.Edit(),
                      [text = Guid.ToString()](const GridItemSaveState& item) { return item.Guid == text; });
    }
}

void RotateGridItemCommand::Execute(GridSaveState& grid) const
{
    for (GridItemSaveState* item : EditItems(grid, Guid))
    {
        item->RotationIndex = static_cast<int>(Rotate(item->Rotation(), Direction));
    }
}

void SpendForGridSectionCommand::Execute(GridSaveState& grid) const
{
    // `SpentOn` counts a negative saved sum as 0: with -20 saved and an `Amount` of 50, the new
    // sum is 50.
    const int spent = Utils::AddSaturated(grid.SpentOn(SectionId), Amount);
    grid.SpentSoftCurrencyPerSection.Edit()[SectionId] = spent;
}

std::vector<Application::SaveStateCommand> SpendForGridSectionCommand::FollowUpCommands() const
{
    return {Application::SetSpentSoftCurrencyOnAnyGridSectionCommand{}};
}

void UnlockGridSectionCommand::Execute(GridSaveState& grid) const
{
    grid.UnlockedSectionIds.Edit().push_back(SectionId);
    grid.SpentSoftCurrencyPerSection.Edit().erase(SectionId);
    // Must come after the new id has been added, so that the count includes it.
    UnlockedSectionsAfter = grid.GetPlatformsBuiltCount();
}

std::vector<Application::SaveStateCommand> UnlockGridSectionCommand::FollowUpCommands() const
{
    std::vector<Application::SaveStateCommand> commands{Application::SetBuiltAnyGridSectionAtHomeCommand{}};
    // The second section gives two progress commands and the third gives three; the preset items
    // come last in either case.
    if (UnlockedSectionsAfter >= 2)
    {
        commands.emplace_back(Application::SetBuiltEnoughGridSectionAtHomeToAccessGamesCommand{});
    }
    if (UnlockedSectionsAfter >= 3)
    {
        commands.emplace_back(Application::SetBuiltEnoughGridSectionAtHomeToAccessTheHouseCommand{});
    }
    commands.insert(commands.end(), PresetItems.begin(), PresetItems.end());
    return commands;
}
}
