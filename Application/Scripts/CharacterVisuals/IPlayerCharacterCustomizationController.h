#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
// The avatar of the player and everything that it wears.
struct CharacterCustomizationSetup
{
    static constexpr bool NeverEqual = true; // subscribers are told of every new look, even if it equals the last one

    AvatarId Avatar;
    std::optional<AvatarExtensionId> Hat;
    std::optional<AvatarExtensionId> Outfit;
    std::optional<AvatarExtensionId> Face;
    std::optional<AvatarExtensionId> BackAttachment;

    // The differences to the previous look.
    bool AvatarChanged = false;
    bool HatChanged = false;
    bool OutfitChanged = false;
    bool FaceChanged = false;
    bool BackAttachmentChanged = false;
};

// Knows what the player's avatar looks like, and shows the wardrobe in which the player changes that.
class IPlayerCharacterCustomizationController
{
public:
    // Is told of each part of the look that has changed, and of all parts if the avatar is another one.
    // `AllAttachmentsChanged` comes last.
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

    // Empty until the player has an avatar.
    virtual const ReadOnlyProperty<std::optional<CharacterCustomizationSetup>>& CurrentAppearance() const = 0;
    // Opens the wardrobe, and returns when it is closed. `areThereHatNotifications` is only reported to analytics, as
    // the reason for which the player may have opened it.
    virtual Task<> ShowPlayerCustomizationUI(bool areThereHatNotifications, CancellationToken ct) = 0;
    virtual void RegisterListener(ICharacterChangeListener& listener) = 0;
    virtual void UnregisterListener(ICharacterChangeListener& listener) = 0;

protected:
    ~IPlayerCharacterCustomizationController() = default;
};
}
