/*
 * Registers the camera controller under its interface, so that other services depend only on
 * `ICameraController`.
 */
#include "Shared/Scripts/Camera/CameraInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/Camera/CameraController.h"

namespace Corvalenta::Shared
{
void CameraInstaller::InstallBindings(Container& container) const
{
    container.Bind<CameraController, ICameraController>();
}
}
