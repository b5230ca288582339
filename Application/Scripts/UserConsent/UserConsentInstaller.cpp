/*
 * Binds the service that stores the consent and the one that asks for it to their interfaces, so
 * other code needs neither class.
 */
#include "Application/Scripts/UserConsent/UserConsentInstaller.h"

#include "Application/Scripts/UserConsent/UserConsentController.h"
#include "Application/Scripts/UserConsent/UserConsentUIController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void UserConsentInstaller::InstallBindings(Container& container) const
{
    container.Bind<UserConsentController, IUserConsentController>();
    container.Bind<UserConsentUIController, IUserConsentUIController>();
}
}
