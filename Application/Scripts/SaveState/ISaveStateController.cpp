/*
 * Keeps a subscription's callback from starting again while it is still running.
 */
#include "Application/Scripts/SaveState/ISaveStateController.h"

#include "Engine/Core/Log.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
void ISaveStateController::CallUnlessRunning(bool& isRunning, FunctionRef<void()> call)
{
    if (isRunning)
    {
        LogWarning("SaveStateController: ModifyState called from within a subscription callback, which triggered the "
                   "same subscription again. This would cause an infinite loop. The callback was omitted.");
        return;
    }
    isRunning = true;
    // Resets the flag however the call ends; otherwise a callback that throws would silence its
    // subscription for good.
    const Utils::Scope end{[&] { isRunning = false; }};
    call();
}
}
