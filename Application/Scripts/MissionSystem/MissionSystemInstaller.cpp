/*
 * Registers the mission system with the container: its two configurations as resources under their
 * keys, then the services that work with them.
 */
#include "Application/Scripts/MissionSystem/MissionSystemInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/MissionSystem/MissionCatalog.h"
#include "Application/Scripts/MissionSystem/MissionRoller.h"
#include "Application/Scripts/MissionSystem/MissionSystemAnalyticsController.h"
#include "Application/Scripts/MissionSystem/MissionSystemConfig.h"
#include "Application/Scripts/MissionSystem/MissionSystemController.h"

namespace Corvalenta::Application
{
void MissionSystemInstaller::InstallBindings(Container& container) const
{
    // A missing configuration is declared an expected case, which is why the controller tests
    // `_roller.Config()` for null.
    BindResources<MissionListConfig>(container, MissionListConfig::Key, MissingResource::IsExpected);
    BindResources<MissionSystemConfig>(container, MissionSystemConfig::Key, MissingResource::IsExpected);
    container.Bind<MissionCatalog>();
    container.Bind<MissionRoller>();
    // Bound under two interfaces as well, so that code asking for one of them need not know the
    // class.
    container.Bind<MissionSystemController, IMissionSystemController, IMissionSystemGameSelectionCallbacks>();
    container.Bind<MissionSystemAnalyticsController>();
}
}
