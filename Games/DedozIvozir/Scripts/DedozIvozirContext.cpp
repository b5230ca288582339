/*
 * Identifies the game to the application and fills its container. The context hands the work to
 * one installer, which first adds the shared modules and the cheats, and then binds the game's own
 * classes. The controller receives the stage and the rules from these bindings.
 */
#include "Games/DedozIvozir/Scripts/DedozIvozirContext.h"

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Fields/Fields.h"
#include "Games/DedozIvozir/Scripts/Ads/DedozIvozirAdsController.h"
#include "Games/DedozIvozir/Scripts/Ads/IDedozIvozirAdsController.h"
#include "Games/DedozIvozir/Scripts/Analytics/DedozIvozirAnalyticsController.h"
#include "Games/DedozIvozir/Scripts/Analytics/IDedozIvozirAnalyticsController.h"
#include "Games/DedozIvozir/Scripts/Cheats/DedozIvozirCheats.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirController.h"
#include "Games/DedozIvozir/Scripts/IDedozIvozirController.h"
#include "Games/DedozIvozir/Scripts/Rules/FightRules.h"
#include "Games/DedozIvozir/Scripts/Rules/MenuRules.h"
#include "Games/DedozIvozir/Scripts/Rules/RunRules.h"
#include "Games/DedozIvozir/Scripts/Rules/Stage.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::DedozIvozir
{
namespace
{
struct DedozIvozirInstaller
{
    void InstallBindings(Container& container) const
    {
        container.Install<Shared::JoystickInstaller>();
        container.Install<Shared::SceneEnginesInstaller>();
        container.Install<Shared::CameraInstaller>();
        container.Install<DedozIvozirCheatsInstaller>();
        container.Install<Shared::ScenesInstaller>();
        container.Install<Shared::MultiplyRewardsByAdInstaller>();
        container.Install<Shared::UniversalMetaInstaller>();
        // Ads and analytics are bound together with their interfaces, since the controller's
        // `Services` refer to them by interface.
        container.Bind<DedozIvozirAdsController, IDedozIvozirAdsController>();
        container.Bind<DedozIvozirAnalyticsController, IDedozIvozirAnalyticsController>();
        // The stage and the rules have no interfaces here. The controller asks for these concrete
        // types, so each must stay bound under its own type.
        container.Bind<Stage>();
        container.Bind<FightRules>();
        container.Bind<RunRules>();
        container.Bind<MenuRules>();
        // Two interfaces lead to the same class: one for the application, which runs the game, and
        // one for the game's own code, which asks for a level to be loaded.
        container.Bind<DedozIvozirController, Application::IGameController, IDedozIvozirController>();
    }
};
}

COMPONENT(DedozIvozirContext, GameContext)

const Application::GameId& DedozIvozirContext::GetGameId() const
{
    static const Application::GameId id{"dedozivozir"};
    // The id is returned by reference, so it must outlive the call. A static object does, and it
    // is created once, at the first call.
    return id;
}

void DedozIvozirContext::InstallContextBindings(Container& container)
{
    container.Install<DedozIvozirInstaller>();
}
}
