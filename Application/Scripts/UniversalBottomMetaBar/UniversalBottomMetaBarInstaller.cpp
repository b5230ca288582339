/*
 * Binds the bar's controller and its analytics controller to their interfaces. The bar's
 * controller takes the analytics interface in its constructor, and its button callbacks stay
 * unbound because it inherits them privately.
 */
#include "Application/Scripts/UniversalBottomMetaBar/UniversalBottomMetaBarInstaller.h"

#include "Application/Scripts/UniversalBottomMetaBar/Analytics/UniversalBottomMetaBarAnalyticsController.h"
#include "Application/Scripts/UniversalBottomMetaBar/UniversalBottomMetaBarController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void UniversalBottomMetaBarInstaller::InstallBindings(Container& container) const
{
    container.Bind<UniversalBottomMetaBarController, IUniversalBottomMetaBarController>();
    container.Bind<UniversalBottomMetaBarAnalyticsController, IUniversalBottomMetaBarAnalyticsController>();
}
}
