#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionHandlerControllers.h"
#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/CharacterVisuals/CharacterVisualsHandle.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"

namespace Corvalenta::Application
{
class IAvatarExtensionsController;
class IAvatarExtensionsHandler;

// Gives a character the player's look, and follows each change to it. The parameters of the callbacks are ignored: each
// callback puts on what the player wears at that moment.
class UpdateCharacterVisualsOnChangeHandle final
    : public CharacterVisualsHandle,
      public IPlayerCharacterCustomizationController::ICharacterChangeListener
{
public:
    UpdateCharacterVisualsOnChangeHandle(ICharacterVisuals& visuals, IAvatarsController& avatars,
                                         IAvatarExtensionsController& extensions, ExtensionHandlerControllers kinds,
                                         IPlayerCharacterCustomizationController& customization)
        : CharacterVisualsHandle(visuals, avatars),
          _extensions(extensions),
          _kinds(kinds),
          _customization(customization)
    {
    }

    void Initialize() override { _customization.RegisterListener(*this); }

    Task<> AvatarChanged(AvatarId id, CancellationToken ct) override { return SetAvatar(WhileAlive(ct)); }
    Task<> HatChanged(Id hat, CancellationToken ct) override;
    Task<> OutfitChanged(Id outfit, CancellationToken ct) override;
    Task<> FaceChanged(Id face, CancellationToken ct) override;
    Task<> BackAttachmentChanged(Id backAttachment, CancellationToken ct) override;
    Task<> AllAttachmentsChanged(CancellationToken ct) override { return RestoreOutline(WhileAlive(ct)); }

private:
    using Notice = Task<> (IVisualChangeListener::*)(CancellationToken);

    Task<> Dress(CancellationToken ct) override;
    void OnDisposed() override { _customization.UnregisterListener(*this); }

    Task<> SetAvatar(CancellationToken ct);
    Task<> Attach(const IAvatarExtensionsHandler& kind, Notice notice, CancellationToken ct);
    Task<> RestoreOutline(CancellationToken ct);
    void AnnounceEnd() const;

    IAvatarExtensionsController& _extensions;
    ExtensionHandlerControllers _kinds;
    IPlayerCharacterCustomizationController& _customization;

    // The outline of the last model that was replaced. `RestoreOutline` gives it to the new model.
    std::optional<OutlineSetup> _outline;
};
}
