/*
 * Opens the boost pass from a button on the cheats page, with "cheats" as game id and source.
 */
#include "Application/Scripts/BoostPass/Cheats/BoostPassCheatsPageUI.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application::BoosPass::Cheats
{
COMPONENT(BoostPassCheatsPageUI, CheatsPageUI, _showButton)

void BoostPassCheatsPageUI::Setup(IBoostPassController& boostPass, CancellationToken ct)
{
    // Holds `boostPass` by reference, so it must outlive the subscription; `ct` is copied.
    _showButton->Clicked.Subscribe(this,
                                   [&boostPass, ct] { boostPass.ShowUI(GameId{"cheats"}, "cheats", ct).Forget(); });
}
}
