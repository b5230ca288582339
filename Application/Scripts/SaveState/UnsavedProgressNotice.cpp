/*
 * Turns changes of `CannotSave` into toasts, with one text for true and another for false.
 */
#include "Application/Scripts/SaveState/UnsavedProgressNotice.h"

#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Application/Scripts/Toasts/IToastsController.h"

namespace Corvalenta::Application
{
UnsavedProgressNotice::UnsavedProgressNotice(SaveStateController& saveState, IToastsController& toasts)
    : _toasts(toasts)
{
    saveState.CannotSave().OnChange(
        this, [this](bool cannotSave)
        { Show(cannotSave ? "Your progress can't be saved.\nIs the disk full?" : "Your progress is saved again."); });
}

void UnsavedProgressNotice::Show(std::string message)
{
    // The callback does not wait for the toast, whose token comes from this service because there
    // is no caller to supply one.
    _toasts.ShowToast(std::move(message), TimeSpan::FromSeconds(5), DestructionToken()).Forget();
}
}
