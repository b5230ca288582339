/*
 * Binds the controller class to its interface, so that users of the container can depend on the
 * interface alone.
 */
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdController.h"

namespace Corvalenta::Shared
{
void MultiplyRewardsByAdInstaller::InstallBindings(Container& container) const
{
    container.Bind<MultiplyRewardsByAdController, IMultiplyRewardsByAdController>();
}
}
