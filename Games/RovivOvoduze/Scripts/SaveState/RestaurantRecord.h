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

// The current restaurant as it is saved, and the wallet that is shown of it.
class RestaurantRecord final : public Service
{
public:
    RestaurantRecord(Application::ISaveStateController& saveState, const Application::GameId& gameId);

    const RovivOvoduzeSaveState& State() const { return _state; }
    // An empty one while there is none.
    const RovivOvoduzeLevel& Level() const;
    bool Apply(const Application::SaveStateCommand& command,
               Application::SerializationTime time = Application::SerializationTime::NextFrame);

    // Follows the record only when it is told to, so that the counter can wait for the bills.
    const ReadOnlyProperty<int>& GameCurrency() const { return _coins; }
    void UpdateGameCurrencyFromSaveState();
    // False where the wallet holds less.
    bool ExpendCurrency(int cost);

private:
    Application::ISaveStateController& _saveState;
    const RovivOvoduzeSaveState& _state;
    Property<int> _coins;
};
}
