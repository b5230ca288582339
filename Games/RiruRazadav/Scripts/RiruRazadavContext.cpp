/*
 * Tells the app which game this is, and registers the game's services in the container. The
 * analytics service and the game controller are bound to their interfaces, and the installers add
 * what comes from the shared code.
 */
#include "Games/RiruRazadav/Scripts/RiruRazadavContext.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/RiruRazadav/Scripts/Analytics/RiruRazadavAnalyticsController.h"
#include "Games/RiruRazadav/Scripts/RiruRazadavConstants.h"
#include "Games/RiruRazadav/Scripts/RiruRazadavController.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::RiruRazadav
{
COMPONENT(RiruRazadavContext, GameContext)

const Application::GameId& RiruRazadavContext::GetGameId() const
{
    // The constant lives as long as the program, so the returned reference stays valid.
    return RiruRazadavConstants::GAME_ID;
}

void RiruRazadavContext::InstallContextBindings(Container& container)
{
    // The class takes an Application::IAnalyticsController, which has to be available when it is
    // created.
    container.Bind<RiruRazadavAnalyticsController, IRiruRazadavAnalyticsController>();
    container.Bind<RiruRazadavController, Application::IGameController>();
    container.Install<Shared::SceneEnginesInstaller>();
    container.Install<Shared::MultiplyRewardsByAdInstaller>();
    container.Install<Shared::UniversalMetaInstaller>();
    container.Install<Shared::ScenesInstaller>();
}
}
