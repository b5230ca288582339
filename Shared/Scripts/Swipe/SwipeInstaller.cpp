/*
 * Binds the swipe controller, so that games reach it through `ISwipeController` alone.
 */
#include "Shared/Scripts/Swipe/SwipeInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/Swipe/SwipeController.h"

namespace Corvalenta::Shared
{
void SwipeInstaller::InstallBindings(Container& container) const
{
    container.Bind<SwipeController, ISwipeController>();
}
}
