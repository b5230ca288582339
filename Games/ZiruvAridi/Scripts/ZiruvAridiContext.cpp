/*
 * Tells the application which game this is and fills its dependency container.
 * `InstallContextBindings` hands over to `ZiruvAridiInstaller`, which installs the shared modules,
 * then the game's own analytics and cheats, and at the end binds the controller.
 */
#include "Games/ZiruvAridi/Scripts/ZiruvAridiContext.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/ZiruvAridi/Scripts/Analytics/ZiruvAridiAnalyticsController.h"
#include "Games/ZiruvAridi/Scripts/Cheats/ZiruvAridiCheats.h"
#include "Games/ZiruvAridi/Scripts/ZiruvAridiConstants.h"
#include "Games/ZiruvAridi/Scripts/ZiruvAridiController.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/Swipe/SwipeInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::ZiruvAridi
{
namespace
{
struct ZiruvAridiInstaller
{
    void InstallBindings(Container& container) const
    {
        container.Install<Shared::CameraInstaller>();
        container.Install<Shared::ScenesInstaller>();
        container.Install<Shared::SceneEnginesInstaller>();
        container.Install<Shared::SwipeInstaller>();
        container.Install<Shared::MultiplyRewardsByAdInstaller>();
        container.Install<Shared::UniversalMetaInstaller>();
        container.Install<ZiruvAridiAnalyticsInstaller>();
        container.Install<ZiruvAridiCheatsInstaller>();
        container.Install<Shared::JoystickInstaller>();
        // One class is bound for two interfaces, so the application can use the controller as an
        // `IGameController` without knowing this game.
        container.Bind<ZiruvAridiController, IZiruvAridiController, Application::IGameController>();
    }
};
}

COMPONENT(ZiruvAridiContext, GameContext)

const Application::GameId& ZiruvAridiContext::GetGameId() const
{
    // The returned reference stays valid, because the constant lives as long as the program.
    return ZiruvAridiConstants::GAME_ID;
}

void ZiruvAridiContext::InstallContextBindings(Container& container)
{
    container.Install<ZiruvAridiInstaller>();
}
}
