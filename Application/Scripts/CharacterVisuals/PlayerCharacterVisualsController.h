#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionHandlerControllers.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Application
{
class CharacterVisualsHandle;
class IAvatarExtensionsController;
class IAvatarsController;
class IPlayerCharacterCustomizationController;

class PlayerCharacterVisualsController final : public Service, public IPlayerCharacterVisualsController
{
public:
    PlayerCharacterVisualsController(IAvatarsController& avatars, IHatsController& hats,
                                     IPlayerCharacterCustomizationController& customization,
                                     IOutfitsController& outfits, IAvatarExtensionsController& extensions,
                                     IAvatarFacesController& faces, IBackAttachmentsController& backAttachments,
                                     Random& random)
        : _avatars(avatars),
          _extensions(extensions),
          _kinds{hats, outfits, faces, backAttachments},
          _customization(customization),
          _random(random)
    {
    }

    Handle AddVisuals(ICharacterVisuals& visuals) override;
    Task<Handle> AddVisualsAndUpdateAppearance(ICharacterVisuals& visuals, CancellationToken ct) override;
    Task<Handle> AddRandomAvatarVisualsAndUpdateAppearance(std::vector<AvatarId> avatarIds,
                                                           std::vector<AvatarExtensionId> hatIds,
                                                           ICharacterVisuals& visuals, CancellationToken ct) override;
    void ClearHandles() override;

private:
    Handle Add(Owned<CharacterVisualsHandle> made);
    Task<> Keep(Handle handle, CancellationToken life);

    IAvatarsController& _avatars;
    IAvatarExtensionsController& _extensions;
    ExtensionHandlerControllers _kinds;
    IPlayerCharacterCustomizationController& _customization;
    Random& _random;

    std::vector<Handle> _handles;
};
}
