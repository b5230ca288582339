#pragma once

#include "Application/Scripts/AvatarFaces/IAvatarFacesController.h"
#include "Application/Scripts/BackAttachments/IBackAttachmentsController.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/Outfits/IOutfitsController.h"

namespace Corvalenta::Application
{
// The controllers of the four kinds of things that avatars wear, for code that needs all of them.
struct ExtensionHandlerControllers
{
    IHatsController& HatsController;
    IOutfitsController& OutfitsController;
    IAvatarFacesController& FacesController;
    IBackAttachmentsController& BackAttachmentsController;
};
}
