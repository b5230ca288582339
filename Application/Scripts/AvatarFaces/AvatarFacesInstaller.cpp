/*
 * Binds the faces controller to its interface, and adds a factory that makes a handler from a face
 * reward's config.
 */
#include "Application/Scripts/AvatarFaces/AvatarFacesInstaller.h"

#include "Application/Scripts/AvatarFaces/AvatarFacesController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void AvatarFacesInstaller::InstallBindings(Container& container) const
{
    container.Bind<AvatarFacesController, IAvatarFacesController>();
    container.BindFactory<AvatarFaceRewardHandler, const IAvatarFaceRewardConfig&>();
}
}
