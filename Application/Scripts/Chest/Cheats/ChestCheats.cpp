/*
 * Gives developers a button that adds a default chest to the pending ones, through the same
 * command that saves chests gained in play.
 */
#include "Application/Scripts/Chest/Cheats/ChestCheats.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/Chest/ChestCommands.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(ChestCheatsPageUI, CheatsPageUI, _addPendingRewardChestButton)

void ChestCheatsPageUI::Setup(ISaveStateController& saveState)
{
    // The id is made inside the handler, so each click adds a separate chest.
    _addPendingRewardChestButton->Clicked.Subscribe(
        this,
        [&saveState] { saveState.ModifyState(SaveRewardChestCommand{{ChestId::New(), ChestConfigTypes::Default}}); });
}

void ChestCheatsInstaller::InstallCheatBindings(Container& container) const
{
    // The second type is the parameter that the page's `Setup` takes.
    container.Bind<CheatsPageControllerWith<ChestCheatsPageUI, ISaveStateController>>();
}
}
