/*
 * Binds the attribution service's SDK, the controller that starts it and the sender of game
 * events.
 */
#include "Application/Scripts/AttributionSDK/AttributionSDKInstaller.h"

#include "Application/Scripts/AttributionSDK/AttributionEventsController.h"
#include "Application/Scripts/AttributionSDK/AttributionSDKController.h"
#include "Application/Scripts/AttributionSDK/LocalAttributionSDK.h"
#include "Application/Scripts/OutsideServices/OutsideServicesInstaller.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void AttributionSDKInstaller::InstallBindings(Container& container) const
{
    container.Install<OutsideServicesInstaller>();
    // The controller below starts this SDK and is also its listener.
    container.Bind<LocalAttributionSDK, IAttributionSDK>();
    container.Bind<AttributionSDKController, IAttributionSDKController>();
    // Sends through the controller bound above, and so passes its check for consent.
    container.Bind<AttributionEventsController, IAttributionEventsController>();
}
}
