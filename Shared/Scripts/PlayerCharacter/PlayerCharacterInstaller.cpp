/*
 * Registers the character's controller behind its interface and installs the waypoint guide with
 * it, so a game needs one call for both.
 */
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideInstaller.h"

namespace Corvalenta::Shared
{
void PlayerCharacterInstaller::InstallBindings(Container& container) const
{
    container.Install<WaypointGuideInstaller>();
    container.Bind<PlayerCharacterController, IPlayerCharacterController>();
}
}
