#include "Application/Scripts/UserConsent/UserConsentInstaller.h"

#include "Application/Scripts/UserConsent/UserConsentController.h"
#include "Engine/Container.h"

namespace Corvalenta::Application
{
void UserConsentInstaller::InstallBindings(Container& container) const
{
    container.Bind<UserConsentController, IUserConsentController>();
}
}
