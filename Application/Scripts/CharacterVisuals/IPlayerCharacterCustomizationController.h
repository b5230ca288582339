#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
// The player's look.
struct CharacterCustomizationSetup
{
    static constexpr bool NeverEqual = true; // every new one is told

    AvatarId Avatar;
    std::optional<AvatarExtensionId> Hat;
    std::optional<AvatarExtensionId> Outfit;
    std::optional<AvatarExtensionId> Face;
    std::optional<AvatarExtensionId> BackAttachment;

    // Since the look before.
    bool AvatarChanged = false;
    bool HatChanged = false;
    bool OutfitChanged = false;
    bool FaceChanged = false;
    bool BackAttachmentChanged = false;
};

class IPlayerCharacterCustomizationController
{
public:
    class ICharacterChangeListener
    {
    public:
        using Id = std::optional<AvatarExtensionId>;

        virtual Task<> AvatarChanged(AvatarId id, CancellationToken ct) = 0;
        virtual Task<> HatChanged(Id hat, CancellationToken ct) = 0;
        virtual Task<> OutfitChanged(Id outfit, CancellationToken ct) = 0;
        virtual Task<> FaceChanged(Id face, CancellationToken ct) = 0;
        virtual Task<> BackAttachmentChanged(Id backAttachment, CancellationToken ct) = 0;
        virtual Task<> AllAttachmentsChanged(CancellationToken ct) = 0;

    protected:
        ~ICharacterChangeListener() = default;
    };

    // Nothing until the player has an avatar.
    virtual const ReadOnlyProperty<std::optional<CharacterCustomizationSetup>>& CurrentAppearance() const = 0;
    // `areThereHatNotifications` only tells analytics why the player may have come.
    virtual Task<> ShowPlayerCustomizationUI(bool areThereHatNotifications, CancellationToken ct) = 0;
    virtual void RegisterListener(ICharacterChangeListener& listener) = 0;
    virtual void UnregisterListener(ICharacterChangeListener& listener) = 0;

protected:
    ~IPlayerCharacterCustomizationController() = default;
};
}
