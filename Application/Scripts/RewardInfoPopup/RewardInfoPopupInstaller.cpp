/*
 * Binds the popup's controller to its interface, so that callers depend on neither the save state
 * nor the UI.
 */
#include "Application/Scripts/RewardInfoPopup/RewardInfoPopupInstaller.h"

#include "Application/Scripts/RewardInfoPopup/RewardInfoPopupController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void RewardInfoPopupInstaller::InstallBindings(Container& container) const
{
    container.Bind<RewardInfoPopupController, IRewardInfoPopupController>();
}
}
