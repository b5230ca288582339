/*
 * Makes the game known to the application and binds what it needs. `InstallContextBindings`
 * registers the controller as the `IGameController` and adds four shared installers, for the
 * scenes, the scene engines, the meta screens and the joystick.
 */
#include "Games/RozIderuvu/Scripts/RozIderuvuContext.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/RozIderuvu/Scripts/RozIderuvuConstants.h"
#include "Games/RozIderuvu/Scripts/RozIderuvuController.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::RozIderuvu
{
COMPONENT(RozIderuvuContext, GameContext)

const Application::GameId& RozIderuvuContext::GetGameId() const
{
    // `GetGameSaveState` reads the progress under the same id, so a changed id would look for it
    // elsewhere.
    return RozIderuvuConstants::GAME_ID;
}

void RozIderuvuContext::InstallContextBindings(Container& container)
{
    container.Bind<RozIderuvuController, Application::IGameController>();
    container.Install<Shared::ScenesInstaller>();
    container.Install<Shared::SceneEnginesInstaller>();
    container.Install<Shared::UniversalMetaInstaller>();
    container.Install<Shared::JoystickInstaller>();
}
}
