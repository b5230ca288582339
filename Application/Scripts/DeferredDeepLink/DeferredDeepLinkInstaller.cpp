/*
 * Binds the controller that fetches the installation's link, so that others can use it through
 * `IDeferredDeepLinkController`.
 */
#include "Application/Scripts/DeferredDeepLink/DeferredDeepLinkInstaller.h"

#include "Application/Scripts/DeferredDeepLink/DeferredDeepLinkController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void DeferredDeepLinkInstaller::InstallBindings(Container& container) const
{
    container.Bind<DeferredDeepLinkController, IDeferredDeepLinkController>();
}
}
