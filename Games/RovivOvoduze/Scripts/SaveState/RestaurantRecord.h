#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class SaveStateCommand;
}

namespace Corvalenta::RovivOvoduze
{
struct RovivOvoduzeLevel;
struct RovivOvoduzeSaveState;

// The saved record of the current restaurant, and the amount of money that the display shows.
class RestaurantRecord final : public Service
{
public:
    RestaurantRecord(Application::ISaveStateController& saveState, const Application::GameId& gameId);

    const RovivOvoduzeSaveState& State() const { return _state; }
    // The current restaurant, or an empty one before the first run.
    const RovivOvoduzeLevel& Level() const;
    bool Apply(const Application::SaveStateCommand& command,
               Application::SerializationTime time = Application::SerializationTime::NextFrame);

    // The money on the display. It changes only by a call of `UpdateGameCurrencyFromSaveState`, so that the counter can
    // wait until the bills have flown to it.
    const ReadOnlyProperty<int>& GameCurrency() const { return _coins; }
    void UpdateGameCurrencyFromSaveState();
    // Pays from the wallet. False if it holds less than `cost`.
    bool ExpendCurrency(int cost);

private:
    Application::ISaveStateController& _saveState;
    const RovivOvoduzeSaveState& _state;
    Property<int> _coins;
};
}
