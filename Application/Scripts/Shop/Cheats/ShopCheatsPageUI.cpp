/*
 * Lets the page's button clear the record of upsell offers in the save state.
 */
#include "Application/Scripts/Shop/Cheats/ShopCheatsPageUI.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Shop/ShopCommands.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(ShopCheatsPageUI, CheatsPageUI, _resetUpsellButton)

void ShopCheatsPageUI::Setup(ISaveStateController& saveState)
{
    // Resets the time as well as the count, unlike ResetUpsellTriesSaveStateCommand. The handler
    // captures `saveState` by reference, so it must outlive the subscription.
    _resetUpsellButton->Clicked.Subscribe(
        this, [&saveState] { saveState.ModifyState(SaveUpsellTriesChangeSaveStateCommand{DateTime::MinValue, 0}); });
}
}
