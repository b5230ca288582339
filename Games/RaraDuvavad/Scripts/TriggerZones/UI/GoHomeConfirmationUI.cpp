/*
 * Waits for the first click on either button and stores the answer in the handle, which is true
 * for _goHomeButton alone.
 */
#include "Games/RaraDuvavad/Scripts/TriggerZones/UI/GoHomeConfirmationUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

COMPONENT(GoHomeConfirmationUIRoot, UIRoot, _goHomeButton, _closeButton)

Task<> GoHomeConfirmationUIRoot::Idle(CancellationToken ct)
{
    const bool isConfirmed = co_await FirstClick(_goHomeButton, _closeButton) == _goHomeButton;
    Handle().HasConfirmedToGoHomeResult.Set(isConfirmed);
}
}
