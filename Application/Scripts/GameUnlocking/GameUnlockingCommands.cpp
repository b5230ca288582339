/*
 * Changes the saved unlock data through commands that check their input before they write. One
 * adds to the list of unlocked games, and the other two store the keys that GameUnlockConfigLoader
 * has chosen. An order key may be replaced, but a trigger key is written only once.
 */
#include "Application/Scripts/GameUnlocking/GameUnlockingCommands.h"

#include "Application/Scripts/GameUnlocking/GameUnlockingSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Core/Log.h"
#include "Utils/Options/Contains.h"

namespace Corvalenta::Application
{
// An empty id is ignored, and so is a game already in the list, so unlocking a game twice adds it
// once.
void UnlockGameCommand::Execute(ApplicationSaveState& state) const
{
    auto& games = state.UnlockedGames.Edit();
    if (!Game.ToString().empty() && !Utils::Contains(games, Game.ToString()))
    {
        games.push_back(Game.ToString());
    }
}

bool SetFixedGameUnlockOrderSaveStateCommand::Execute(GameUnlockingSaveState& record) const
{
    if (!Order)
    {
        LogWarning("Attempt to set null as game unlock order.");
        return false;
    }
    record.GameUnlockOrderKey = Order;
    // Written together with the key, because ChooseOrderKey measures its one-day wait from this
    // time.
    record.LastSuccesfulFetch = Time;
    return true;
}

bool SetFixedGameUnlockTriggersSaveStateCommand::Execute(GameUnlockingSaveState& record) const
{
    // Checked before the new value, so once a key is saved, a further attempt fails whatever it
    // brings.
    if (record.GameUnlockTriggersKey)
    {
        LogWarning("Attempt to re-set game unlock triggers: {}", Triggers.value_or(""));
        return false;
    }
    if (!Triggers)
    {
        LogWarning("Attempt to set null as game unlock triggers.");
        return false;
    }
    record.GameUnlockTriggersKey = Triggers;
    return true;
}
}
