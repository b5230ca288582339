/*
 * Keeps dragging off for one second after being enabled, and switches it off again when disabled.
 */
#include "Legacy/Scripts/Cameras/CameraPanner.h"

#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Legacy
{
REGISTER(CameraPanner)

void CameraPanner::OnEnabled()
{
    Get<CameraDrag>()->SetEnabled(false);
    StartRoutine([this](CancellationToken ct) { return Activate(std::move(ct)); });
}

Task<> CameraPanner::Activate(CancellationToken ct)
{
    co_await Delay(1);
    Get<CameraDrag>()->SetEnabled(true);
}

void CameraPanner::OnDisabled()
{
    // Unlike in `OnEnabled`, the drag is allowed to be missing here.
    if (CameraDrag* drag = Get<CameraDrag>())
    {
        drag->SetEnabled(false);
    }
}
}
