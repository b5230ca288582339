/*
 * Binds the settings service to its interface, along with the config resource.
 */
#include "Application/Scripts/Settings/SettingsInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/Settings/SettingsConfig.h"
#include "Application/Scripts/Settings/SettingsController.h"

namespace Corvalenta::Application
{
void SettingsInstaller::InstallBindings(Container& container) const
{
    // `SettingsController` needs a provider of this config for its constructor.
    BindResources<SettingsConfig>(container, "Application/SettingsConfig");
    container.Bind<SettingsController, ISettingsController>();
}
}
