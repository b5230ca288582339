/*
 * Connects the game to the application: it answers with the game's id and binds the controller
 * that runs the game. It also installs the shared features that the controller works with, namely
 * scenes, scene engines, meta and joystick.
 */
#include "Games/RoziRuriz/Scripts/RoziRurizContext.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/RoziRuriz/Scripts/RoziRurizConstants.h"
#include "Games/RoziRuriz/Scripts/RoziRurizController.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::RoziRuriz
{
COMPONENT(RoziRurizContext, GameContext)

const Application::GameId& RoziRurizContext::GetGameId() const
{
    // Returned by reference, which stays valid because the constant lives as long as the program.
    return RoziRurizConstants::GAME_ID;
}

void RoziRurizContext::InstallContextBindings(Container& container)
{
    container.Bind<RoziRurizController, Application::IGameController>();
    container.Install<Shared::ScenesInstaller>();
    container.Install<Shared::SceneEnginesInstaller>();
    container.Install<Shared::UniversalMetaInstaller>();
    container.Install<Shared::JoystickInstaller>();
}
}
