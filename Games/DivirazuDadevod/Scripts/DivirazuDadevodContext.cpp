/*
 * Binds the game's controller as the application's `IGameController` and installs the shared
 * services for scenes, scene engines, the meta screens and the joystick. The controller's
 * constructor asks for services of these kinds, so they are set up together with it.
 */
#include "Games/DivirazuDadevod/Scripts/DivirazuDadevodContext.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/DivirazuDadevod/Scripts/DivirazuDadevodController.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::DivirazuDadevod
{
COMPONENT(DivirazuDadevodContext, GameContext)

void DivirazuDadevodContext::InstallContextBindings(Container& container)
{
    container.Bind<DivirazuDadevodController, Application::IGameController>();
    container.Install<Shared::ScenesInstaller>();
    container.Install<Shared::SceneEnginesInstaller>();
    container.Install<Shared::UniversalMetaInstaller>();
    container.Install<Shared::JoystickInstaller>();
}
}
