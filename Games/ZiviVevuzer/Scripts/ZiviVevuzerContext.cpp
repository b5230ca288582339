/*
 * Tells the application which game this is, and fills the container with what the game needs. The
 * context passes the container to a single installer, which adds the shared features and then the
 * game's own controller.
 */
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerContext.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerConstants.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerController.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/Swipe/SwipeInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::ZiviVevuzer
{
namespace
{
struct ZiviVevuzerInstaller
{
    void InstallBindings(Container& container) const
    {
        // The controller's constructor takes the interfaces for scenes, scene engines and the
        // universal meta, so those installers can't be dropped while it does.
        container.Install<Shared::CameraInstaller>();
        container.Install<Shared::ScenesInstaller>();
        container.Install<Shared::SceneEnginesInstaller>();
        container.Install<Shared::SwipeInstaller>();
        container.Install<Shared::MultiplyRewardsByAdInstaller>();
        container.Install<Shared::UniversalMetaInstaller>();
        container.Install<Shared::JoystickInstaller>();
        // The interface is named too, so that code which knows only `IGameController` can reach
        // this controller.
        container.Bind<ZiviVevuzerController, Application::IGameController>();
    }
};
}

COMPONENT(ZiviVevuzerContext, GameContext)

const Application::GameId& ZiviVevuzerContext::GetGameId() const
{
    return ZiviVevuzerConstants::GAME_ID;
}

void ZiviVevuzerContext::InstallContextBindings(Container& container)
{
    container.Install<ZiviVevuzerInstaller>();
}
}
