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
// Those that name a guid change every item that has it, and nothing where none has.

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

// The same, but a record without a grid is left without.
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
    // Saved together with the section, so that a portal or a chest cannot get lost on the way.
    std::vector<AddGridItemCommand> PresetItems{};
    mutable int UnlockedSectionsAfter = 0;

    void Execute(GridSaveState& grid) const;
    std::vector<Application::SaveStateCommand> FollowUpCommands() const;
};
}
