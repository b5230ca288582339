/*
 * Links the saved restaurant with the amount on the display. Reads go straight to the state
 * obtained from the save controller, and changes go back to it as commands through `Apply`. The
 * displayed money is a separate copy, refreshed at construction and after each attempt to pay.
 */
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

RestaurantRecord::RestaurantRecord(ISaveStateController& saveState, const GameId& gameId)
    : _saveState(saveState), _state(saveState.GetCurrentState<RovivOvoduzeSaveState>(gameId))
{
    UpdateGameCurrencyFromSaveState();
}

const RovivOvoduzeLevel& RestaurantRecord::Level() const
{
    // Static, because the caller gets a reference that must outlive this call.
    static const RovivOvoduzeLevel none;
    const RovivOvoduzeLevel* const level = _state.CurrentLevel();
    return level ? *level : none;
}

bool RestaurantRecord::Apply(const SaveStateCommand& command, SerializationTime time)
{
    return _saveState.ModifyState(command, time);
}

void RestaurantRecord::UpdateGameCurrencyFromSaveState()
{
    _coins.Set(Level().GameCurrency);
}

bool RestaurantRecord::ExpendCurrency(int cost)
{
    // Checking first avoids the command's warning when the money is simply short.
    const bool isPaid = Level().GameCurrency >= cost && Apply(ReduceGameCurrencySaveStateCommand{cost});
    UpdateGameCurrencyFromSaveState();
    return isPaid;
}
}
