/*
 * Connects the two buttons of the rating cheats page: one starts the popup's flow directly, the
 * other puts the saved answers back to their initial state.
 */
#include "Application/Scripts/AppRatingFlow/Cheats/AppRatingFlowCheatsPageUI.h"

#include "Application/Scripts/AppRatingFlow/AppRatingFlowController.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
namespace
{
struct ResetAppRatingFlowCommand
{
    // Assigning a fresh record resets all its fields at once, including fields that are added
    // later.
    void Execute(AppRatingFlowSaveState& record) const { record = {}; }
};
}

COMPONENT(AppRatingFlowCheatsPageUI, CheatsPageUI, _refreshButton, _resetButton)

void AppRatingFlowCheatsPageUI::Setup(AppRatingFlowController& flow, ISaveStateController& saveState,
                                      CancellationToken ct)
{
    // `flow` is captured by reference and must outlive the subscription. Nobody waits for the
    // task, so the click returns at once.
    _refreshButton->Clicked.Subscribe(this, [&flow, ct] { flow.ShowAppRatingFlow(ct).Forget(); });
    _resetButton->Clicked.Subscribe(this, [&saveState] { saveState.ModifyState(ResetAppRatingFlowCommand{}); });
}
}
