/*
 * Tells the application which game this is and fills its container with what the game needs.
 * InstallContextBindings hands the container to the installer, which adds the shared features,
 * then the game's own controllers and its configuration.
 */
#include "Games/TownMerge/Scripts/TownMergeContext.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/TownMerge/Scripts/Analytics/TownMergeAnalyticsController.h"
#include "Games/TownMerge/Scripts/Configs/TownMergeConfig.h"
#include "Games/TownMerge/Scripts/TownMergeConstants.h"
#include "Games/TownMerge/Scripts/TownMergeController.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::TownMerge
{
namespace
{
// Has no state of its own, so the container can create it by type alone.
struct TownMergeInstaller
{
    void InstallBindings(Container& container) const
    {
        container.Install<Shared::SceneEnginesInstaller>();
        container.Install<Shared::CameraInstaller>();
        container.Install<Shared::ScenesInstaller>();
        container.Install<Shared::MultiplyRewardsByAdInstaller>();
        container.Install<Shared::JoystickInstaller>();
        container.Install<Shared::UniversalMetaInstaller>();
        // Bound under the general interface too, so the application can run the game without
        // knowing this class.
        container.Bind<TownMergeController, Application::IGameController>();
        // The scene gets this through TownMergeServices and sees the interface only.
        container.Bind<TownMergeAnalyticsController, ITownMergeAnalyticsController>();
        // Ignore a missing configuration here: the controller reports it when the game runs.
        Application::BindResources<TownMergeConfig>(container, CONFIG_NAME, Application::MissingResource::IsExpected);
    }
};
}

COMPONENT(TownMergeContext, GameContext)

const Application::GameId& TownMergeContext::GetGameId() const
{
    // The same id is used to look up the saved state and to report frame rates, so all of them
    // must change together.
    return GAME_ID;
}

void TownMergeContext::InstallContextBindings(Container& container)
{
    container.Install<TownMergeInstaller>();
}
}
