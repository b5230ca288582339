/*
 * Gives the cheats page a button that adds coins to the save. The page controller is made from a
 * shared template, which is told the page type and the service that Setup takes. A click then runs
 * AddCoinsCommand on the save state.
 */
#include "Games/DodorEvovuv/Scripts/Cheats/DodorEvovuvCheats.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Engine/UI/Button.h"
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"

namespace Corvalenta::DodorEvovuv
{
using DodorEvovuvCheatsController =
    Application::CheatsPageControllerWith<DodorEvovuvCheatsPageUI, Application::ISaveStateController>;

COMPONENT(DodorEvovuvCheatsPageUI, CheatsPageUI, _addCoinsButton)

void DodorEvovuvCheatsPageUI::Setup(Application::ISaveStateController& saveState)
{
    // Without this, a second Setup of the same page would make one click add the coins twice.
    _addCoinsButton->RemoveClickListeners();
    _addCoinsButton->Clicked.Subscribe(this, [&saveState] { saveState.ModifyState(AddCoinsCommand{}); });
}

void DodorEvovuvCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<DodorEvovuvCheatsController>();
}
}
