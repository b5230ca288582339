/*
 * Registers the services of the game selection and its two configurations in the container. The
 * controller and its analytics are bound together with their interfaces, so that other code need
 * not know the classes; the remaining services are bound as plain classes.
 */
#include "Application/Scripts/GameSelection/GameSelectionInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/GameSelection/Analytics/GameSelectionAnalyticsController.h"
#include "Application/Scripts/GameSelection/GameCatalog.h"
#include "Application/Scripts/GameSelection/GameCrossPromotion.h"
#include "Application/Scripts/GameSelection/GamePreferences.h"
#include "Application/Scripts/GameSelection/GameSelectionController.h"
#include "Application/Scripts/GameSelection/GameUnlockNotifications.h"
#include "Application/Scripts/GameSelection/LockedGameFlow.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void GameSelectionInstaller::InstallBindings(Container& container) const
{
    container.Bind<GameSelectionController, IGameSelectionController>();
    container.Bind<GameSelectionAnalyticsController, IGameSelectionAnalyticsController>();
    container.Bind<GameCatalog>();
    container.Bind<GamePreferences>();
    container.Bind<GameUnlockNotifications>();
    container.Bind<GameCrossPromotion>();
    container.Bind<LockedGameFlow>();
    // The configuration of promoted games is allowed to be missing. The one below is bound without
    // that allowance, because the levels that unlock the game selection come from it.
    BindResources<PromotedGamesConfig>(container, "Application/PromotedGamesConfig", MissingResource::IsExpected);
    BindResources<GameSelectionConfig>(container, "Application/GameSelection/GameSelectionConfig");
}
}
