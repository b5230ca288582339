/*
 * Binds the token controller in the container, where other services can get it as
 * `IAdsTokenController`.
 */
#include "Application/Scripts/AdsToken/AdsTokenInstaller.h"

#include "Application/Scripts/AdsToken/AdsTokenController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void AdsTokenInstaller::InstallBindings(Container& container) const
{
    container.Bind<AdsTokenController, IAdsTokenController>();
}
}
