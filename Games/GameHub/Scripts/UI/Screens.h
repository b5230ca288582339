#pragma once

#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

#include <memory>

namespace Corvalenta::GameHub
{
// Opens a screen that stays until `ct` ends. Returns when it is visible.
inline Task<> OpenAndWaitUntilShown(Application::IUIController& ui, std::shared_ptr<Application::UIHandle> handle,
                                    CancellationToken ct)
{
    ui.ShowUI(handle, ct).Forget();
    co_await handle->WaitUntilShown(ct);
}
}
