/*
 * Fills the game's container, first with the shared services and then with the controller that
 * runs the game. The controller takes its collaborators as references in its constructor, so the
 * container must be able to supply every one of them when it creates the controller.
 */
#include "Games/VarIvur/Scripts/VarIvurContext.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/VarIvur/Scripts/VarIvurController.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::VarIvur
{
namespace
{
struct VarIvurInstaller
{
    void InstallBindings(Container& container) const
    {
        container.Install<Shared::UniversalMetaInstaller>();
        container.Install<Shared::SceneEnginesInstaller>();
        container.Install<Shared::ScenesInstaller>();
        container.Install<Shared::CameraInstaller>();
        container.Install<Shared::JoystickInstaller>();
        container.Install<Shared::PlayerCharacterInstaller>();
        // The card's callback interface need not be named here, because the controller passes
        // itself to the card directly.
        container.Bind<VarIvurController, Application::IGameController>();
    }
};
}

COMPONENT(VarIvurContext, GameContext)

void VarIvurContext::InstallContextBindings(Container& container)
{
    container.Install<VarIvurInstaller>();
}
}
