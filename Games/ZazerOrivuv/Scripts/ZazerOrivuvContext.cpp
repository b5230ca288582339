/*
 * Connects the game to the application's service container. The application calls
 * `InstallContextBindings`, which hands over to one local installer; that installs the shared
 * features, the game's analytics and finally the controller.
 */
#include "Games/ZazerOrivuv/Scripts/ZazerOrivuvContext.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/ZazerOrivuv/Scripts/Analytics/ZazerOrivuvAnalyticsController.h"
#include "Games/ZazerOrivuv/Scripts/ZazerOrivuvConstants.h"
#include "Games/ZazerOrivuv/Scripts/ZazerOrivuvController.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::ZazerOrivuv
{
namespace
{
// Has no state, so the container can create it from its type alone.
struct ZazerOrivuvInstaller
{
    void InstallBindings(Container& container) const
    {
        container.Install<Shared::SceneEnginesInstaller>();
        container.Install<ZazerOrivuvAnalyticsInstaller>();
        container.Install<Shared::MultiplyRewardsByAdInstaller>();
        container.Install<Shared::UniversalMetaInstaller>();
        container.Install<Shared::ScenesInstaller>();
        // Bound under `IGameController`, so the code that runs games needs to know only that
        // interface and not this class.
        container.Bind<ZazerOrivuvController, Application::IGameController>();
    }
};
}

COMPONENT(ZazerOrivuvContext, GameContext)

const Application::GameId& ZazerOrivuvContext::GetGameId() const
{
    return ZazerOrivuvConstants::GAME_ID;
}

void ZazerOrivuvContext::InstallContextBindings(Container& container)
{
    container.Install<ZazerOrivuvInstaller>();
}
}
