/*
 * Adds to the container the services that manage avatars and the things avatars wear, with their
 * analytics, shop, cheats and mission tracking. The bindings meet in the constructors: the mission
 * controller, for example, receives the bound IAvatarsController and listens to its unlock event.
 */
#include "Application/Scripts/Avatars/AvatarsInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/AvatarExtensions/AvatarExtensionsAnalyticsController.h"
#include "Application/Scripts/AvatarExtensions/AvatarExtensionsController.h"
#include "Application/Scripts/AvatarExtensions/Shop/AvatarExtensionsShopController.h"
#include "Application/Scripts/Avatars/AvatarsAnalyticsController.h"
#include "Application/Scripts/Avatars/AvatarsController.h"
#include "Application/Scripts/Avatars/Cheats/AvatarsCheatsInstaller.h"
#include "Application/Scripts/Avatars/UnlockMissionController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
namespace
{
// Fixes the event and the mission type for the generic base, whose constructor is protected. As
// AddAvatar raises the event even for an avatar that is already owned, adding the same avatar
// twice advances the mission by 2.
class AvatarsMissionSystemController final : public UnlockMissionController<AvatarId>
{
public:
    AvatarsMissionSystemController(IMissionSystemController& missions, IAvatarsController& avatars)
        : UnlockMissionController(missions, avatars.OnAvatarUnlocked(), "unlock-new-avatar")
    {
    }
};
}

void AvatarsInstaller::InstallBindings(Container& container) const
{
    // An installer, not a service, hence Install in place of Bind.
    container.Install<AvatarsCheatsInstaller>();
    container.Bind<AvatarsController, IAvatarsController>();
    container.Bind<AvatarExtensionsController, IAvatarExtensionsController>();
    container.Bind<AvatarsAnalyticsController>();
    container.Bind<AvatarExtensionsAnalyticsController>();
    container.Bind<AvatarsMissionSystemController>();
    container.Bind<AvatarExtensionsShopController>();
    // The path is plain text that the compiler cannot check, so it has to change together with the
    // asset's location.
    BindResources<AvatarExtensionsRewardsConfig>(container, "Application/Shop/AvatarExtensionsRewardsConfig");
}
}
