/*
 * Binds the review controller and the store SDK that it works with.
 */
#include "Application/Scripts/AppRatingFlowDevice/AppRatingFlowDeviceInstaller.h"

#include "Application/Scripts/AppRatingFlowDevice/AppRatingFlowDeviceController.h"
#include "Application/Scripts/AppRatingFlowDevice/LocalStoreReviewSDK.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void AppRatingFlowDeviceInstaller::InstallBindings(Container& container) const
{
    // The class bound here decides which store `ReviewApp` talks to; the controller knows only the
    // interface.
    container.Bind<LocalStoreReviewSDK, IStoreReviewSDK>();
    container.Bind<AppRatingFlowDeviceController, IAppRatingFlowDeviceController>();
}
}
