#pragma once

#include "Application/Scripts/Items/ItemId.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Utils/Values/ShortGuid.h"

#include <string>
#include <vector>

namespace Corvalenta::Home
{
// Commands that move, remove or rotate an item do so with all items that have its guid, and do nothing if there is
// none.

struct AddGridItemCommand
{
    Utils::ShortGuid Guid;
    Application::ItemId Item;
    GridPosition Position;
    GridRotation Rotation = GridRotation::North;

    void Execute(GridSaveState& grid) const;
};

struct MoveGridItemCommand
{
    Utils::ShortGuid Guid;
    GridPosition Position;

    void Execute(GridSaveState& grid) const;
};

// Like `MoveGridItemCommand`, but does not create a grid in a record that has none.
struct MoveHomeItemCommand
{
    Utils::ShortGuid Guid;
    GridPosition Position;

    void Execute(HomeSaveState& state) const;
};

struct RemoveGridItemCommand
{
    Utils::ShortGuid Guid;

    void Execute(GridSaveState& grid) const;
};

struct RotateGridItemCommand
{
    Utils::ShortGuid Guid;
    GridRotateDirection Direction = GridRotateDirection::None;

    void Execute(GridSaveState& grid) const;
};

struct SpendForGridSectionCommand
{
    std::string SectionId;
    int Amount = 0;

    void Execute(GridSaveState& grid) const;
    std::vector<Application::SaveStateCommand> FollowUpCommands() const;
};

struct UnlockGridSectionCommand
{
    std::string SectionId;
    // The items that the player gets with the section. They are saved in the same step, so that no portal or chest can
    // get lost if the game ends in between.
    std::vector<AddGridItemCommand> PresetItems{};
    mutable int UnlockedSectionsAfter = 0; // set by `Execute`, for `FollowUpCommands`

    void Execute(GridSaveState& grid) const;
    std::vector<Application::SaveStateCommand> FollowUpCommands() const;
};
}
