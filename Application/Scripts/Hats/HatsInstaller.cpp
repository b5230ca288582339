/*
 * Binds the services for hats: the controller behind its interface, its analytics, the link to the
 * missions, and the factory for the handlers of hat rewards.
 */
#include "Application/Scripts/Hats/HatsInstaller.h"

#include "Application/Scripts/Avatars/UnlockMissionController.h"
#include "Application/Scripts/Hats/HatsAnalyticsController.h"
#include "Application/Scripts/Hats/HatsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
namespace
{
// Hands the event `OnHatUnlocked` and the key `unlock-new-hat` to the shared mission code. Since
// each `AddHat` raises that event, a hat that the player already owns raises it too.
class HatsMissionSystemController final : public UnlockMissionController<AvatarExtensionId>
{
public:
    HatsMissionSystemController(IMissionSystemController& missions, IHatsController& hats)
        : UnlockMissionController(missions, hats.OnHatUnlocked(), "unlock-new-hat")
    {
    }
};
}

void HatsInstaller::InstallBindings(Container& container) const
{
    container.Bind<HatsController, IHatsController>();
    container.Bind<HatsAnalyticsController>();
    container.Bind<HatsMissionSystemController>();
    container.BindFactory<HatRewardHandler, const IHatRewardConfig&>();
}
}
