/*
 * Connects a cheats page to the restaurant's record. The installer binds a controller, which hands
 * the record to the page in `Setup`; from then on the coin field follows the money, and the
 * buttons change the record through commands. Coins travel in a circle: the typed number goes into
 * the level, the record takes its money from there, and the subscription shows the change in the
 * field.
 */
#include "Games/RovivOvoduze/Scripts/Cheats/RovivOvoduzeCheats.h"

#include "Application/Scripts/Cheats/GameCheatsPageController.h"
#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Application/Scripts/Cheats/TypedNumber.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Services/Container.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"

#include <algorithm>
#include <string>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
// Replaces the money instead of adding to it. A negative amount is stored as 0.
struct SetCoinsCommand
{
    int Amount = 0;

    void Execute(RovivOvoduzeLevel& level) const { level.GameCurrency = std::max(0, Amount); }
};

class RovivOvoduzeCheatsController final : public GameCheatsPageController<RovivOvoduzeCheatsPageUI>
{
public:
    RovivOvoduzeCheatsController(ICheatsController& cheats, RestaurantRecord& record)
        : GameCheatsPageController(cheats), _record(record)
    {
    }

private:
    void Setup(RovivOvoduzeCheatsPageUI& page) override { page.Setup(_record); }

    RestaurantRecord& _record;
};
}

COMPONENT(RovivOvoduzeCheatsPageUI, CheatsPageUI, _coinsAmount, _applyButton, _unlockCleaning1, _unlockCleaning2)

void RovivOvoduzeCheatsPageUI::Setup(RestaurantRecord& record)
{
    // Each change of the money overwrites what is being typed in the field.
    record.GameCurrency().Subscribe(this, [this](int coins) { _coinsAmount->Set(std::to_string(coins)); });
    _applyButton->Clicked.Subscribe(this, [this, &record] { ApplyCoins(record); });
    _unlockCleaning1->Clicked.Subscribe(
        this, [&record] { record.Apply(UnlockItemSaveStateCommand{DudodEvodavConsts::FirstCleaningFlagId}); });
    _unlockCleaning2->Clicked.Subscribe(
        this, [&record] { record.Apply(UnlockItemSaveStateCommand{DudodEvodavConsts::CashierUnlockId}); });
}

void RovivOvoduzeCheatsPageUI::ApplyCoins(RestaurantRecord& record)
{
    // Text that gives no number falls back to the record's current money, not to 0.
    record.Apply(SetCoinsCommand{TypedNumber(_coinsAmount->Value()).value_or(record.GameCurrency().Get())});
    // The command sets only the level's own field, so the money that others observe must be
    // refreshed afterwards.
    record.UpdateGameCurrencyFromSaveState();
}

void RovivOvoduzeCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<RovivOvoduzeCheatsController>();
}
}
