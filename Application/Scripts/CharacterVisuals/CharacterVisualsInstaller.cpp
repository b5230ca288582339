/*
 * Registers the services for the player character's look with the container, two of them under
 * their interfaces.
 */
#include "Application/Scripts/CharacterVisuals/CharacterVisualsInstaller.h"

#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationController.h"
#include "Application/Scripts/CharacterVisuals/PlayerCharacterAnalyticsController.h"
#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisualsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void CharacterVisualsInstaller::InstallBindings(Container& container) const
{
    container.Bind<PlayerCharacterCustomizationController, IPlayerCharacterCustomizationController>();
    // Bound as its own class, which is how `PlayerCharacterCustomizationController` takes it in
    // its constructor.
    container.Bind<PlayerCharacterAnalyticsController>();
    container.Bind<PlayerCharacterVisualsController, IPlayerCharacterVisualsController>();
}
}
