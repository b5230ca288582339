/*
 * Puts together the services that the game runs on. The context receives a container in
 * InstallContextBindings and passes it the installer below, which first installs the shared and
 * game-specific groups and then binds the remaining controllers itself. Constructors name the
 * interfaces or classes they need, so a service missing here shows up where something asks for it,
 * not in this file.
 */
#include "Games/DodorEvovuv/Scripts/DodorEvovuvContext.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/DodorEvovuv/Scripts/Analytics/DodorEvovuvAnalyticsController.h"
#include "Games/DodorEvovuv/Scripts/Cheats/DodorEvovuvCheats.h"
#include "Games/DodorEvovuv/Scripts/DodorEvovuvConstants.h"
#include "Games/DodorEvovuv/Scripts/DodorEvovuvController.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/GameplayController.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/UpgradesController.h"
#include "Games/DodorEvovuv/Scripts/Levels/LevelController.h"
#include "Games/DodorEvovuv/Scripts/Squad/CharacterController.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::DodorEvovuv
{
namespace
{
struct DodorEvovuvInstaller
{
    void InstallBindings(Container& container) const
    {
        container.Install<DodorEvovuvCheatsInstaller>();
        container.Install<Shared::CameraInstaller>();
        container.Install<Shared::SceneEnginesInstaller>();
        container.Install<Shared::MultiplyRewardsByAdInstaller>();
        container.Install<Shared::UniversalMetaInstaller>();
        container.Install<Shared::ScenesInstaller>();
        container.Install<CharacterInstaller>();
        container.Install<LevelInstaller>();
        container.Install<DodorEvovuvAnalyticsInstaller>();
        // The interface is how the application can run the game without knowing this class.
        container.Bind<DodorEvovuvController, Application::IGameController>();
        // Bound without an interface, like UpgradesController, so users ask for the class itself.
        container.Bind<GameCoins>();
        container.Bind<UpgradesController>();
        // DodorEvovuvController takes an IGameplayController in its constructor, so the interface
        // has to be named here.
        container.Bind<GameplayController, IGameplayController>();
    }
};
}

COMPONENT(DodorEvovuvContext, GameContext)

const Application::GameId& DodorEvovuvContext::GetGameId() const
{
    return DodorEvovuvConstants::GAME_ID;
}

void DodorEvovuvContext::InstallContextBindings(Container& container)
{
    container.Install<DodorEvovuvInstaller>();
}
}
