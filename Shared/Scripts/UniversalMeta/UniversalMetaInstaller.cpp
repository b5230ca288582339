/*
 * Registers the services of the meta with a container, which can then build them from one another:
 * `UniversalMetaController`, for example, needs the locks, the screen, the flows and the pending
 * processes bound here.
 */
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/UniversalMeta/Analytics/UniversalMetaAnalyticsController.h"
#include "Shared/Scripts/UniversalMeta/BusyLocks.h"
#include "Shared/Scripts/UniversalMeta/Cheats/UniversalMetaCheatsInstaller.h"
#include "Shared/Scripts/UniversalMeta/MetaScreen.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenFlows.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenState.h"
#include "Shared/Scripts/UniversalMeta/PendingProcesses.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaController.h"

namespace Corvalenta::Shared
{
void UniversalMetaInstaller::InstallBindings(Container& container) const
{
    container.Install<UniversalMetaCheatsInstaller>();
    container.Bind<BusyLocks>();
    container.Bind<MetaScreenState>();
    container.Bind<MetaScreenFlows>();
    container.Bind<MetaScreen>();
    container.Bind<PendingProcesses>();
    // Bound together with its interface, so that games can ask for `IUniversalMetaController`
    // without knowing the class. The helpers above are bound as plain classes, without an
    // interface.
    container.Bind<UniversalMetaController, IUniversalMetaController>();
    container.Bind<UniversalMetaAnalyticsController, IUniversalMetaAnalyticsController>();
}
}
