/*
 * Binds the outfits controller to its interface, and a factory that makes reward handlers from
 * outfit reward configs.
 */
#include "Application/Scripts/Outfits/OutfitsInstaller.h"

#include "Application/Scripts/Outfits/OutfitsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void OutfitsInstaller::InstallBindings(Container& container) const
{
    container.Bind<OutfitsController, IOutfitsController>();
    container.BindFactory<OutfitRewardHandler, const IOutfitRewardConfig&>();
}
}
