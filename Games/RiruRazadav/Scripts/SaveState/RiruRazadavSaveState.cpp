/*
 * Applies the game's commands to its saved record and looks that record up by game id.
 * `SavePlayerProgressCommand` replaces the progress as a whole, while the other two check their
 * input first and leave the record as it was when they refuse.
 */
#include "Games/RiruRazadav/Scripts/SaveState/RiruRazadavSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Engine/Math/Numbers.h"
#include "Games/RiruRazadav/Scripts/RiruRazadavConstants.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::RiruRazadav
{
using Utils::SavedCount;

FIELDS(RiruRazadavBlockSaveState, X, Y, Z, TypeIndex, Unknown)
FIELDS(RiruRazadavSaveState, As<SavedCount>(Level), As<SavedCount>(Coins), As<SavedCount>(CurrentTask), Blocks, Unknown)

void SavePlayerProgressCommand::Execute(RiruRazadavSaveState& record) const
{
    record.Level = Level;
    record.Coins = Coins;
    record.CurrentTask = CurrentTask;
    // Replaces the list, so a command without blocks empties the island. `Unknown` is left alone.
    record.Blocks = Blocks;
}

bool AddCoinsCommand::Execute(RiruRazadavSaveState& record) const
{
    if (Amount < 0)
    {
        LogWarning("Trying to add negative coins {}", Amount);
        return false;
    }
    record.Coins = Utils::AddSaturated(record.Coins, Amount);
    return true;
}

bool AddBlockCommand::Execute(RiruRazadavSaveState& record) const
{
    // Exact payment is enough: with 10 coins and a cost of 10 the block is bought and 0 remain.
    if (record.Coins < Cost)
    {
        LogWarning("Trying to build with insufficent coins. Cost: {} , coins: {} ", Cost, record.Coins);
        return false;
    }
    // The subtraction is done in double, so a negative cost can't overflow an int.
    record.Coins = ToInt(static_cast<double>(record.Coins) - Cost);
    record.Blocks.push_back({Coordinates.x, Coordinates.y, Coordinates.z});
    return true;
}

const RiruRazadavSaveState& GetGameSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<RiruRazadavSaveState>(RiruRazadavConstants::GAME_ID);
}
}
