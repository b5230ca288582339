#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Content/AssetKey.h"

#include <functional>
#include <vector>

namespace Corvalenta::Application
{
class IAvatarExtension;

// An avatar, or something to wear, as the wardrobe lists it.
struct WardrobeEntry
{
    std::string Id;
    std::string Name;
    AssetKey<Node> Prefab;
    // The player does not own it.
    bool IsTeaser = false;
    bool IsNew = false;
};

// What one tab offers.
struct WardrobeShelf
{
    // All that exist, the player's own first. Tells what he owns at the time of the call.
    std::function<std::vector<WardrobeEntry>()> AllSorted;
    // What he wears.
    std::optional<std::string> Current;
};

// What the player has selected when he leaves.
struct WardrobeChoice
{
    std::optional<AvatarId> Skin;
    std::optional<AvatarExtensionId> Hat;
    std::optional<AvatarExtensionId> Outfit;
    std::optional<AvatarExtensionId> Face;
    std::optional<AvatarExtensionId> BackAttachment;
};

class PlayerCharacterCustomizationUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        using Extensions = std::vector<const IAvatarExtension*>;

        // `avatarExtensions` are those of the model in sight, which may be one that was only tried on.
        virtual void OnClose(Extensions avatarExtensions, const WardrobeChoice& choice) = 0;
        // Another model is in sight. Answers with the kinds that it can wear; the others are taken off the player.
        virtual std::vector<std::string> CharacterUpdated(Extensions avatarExtensions) = 0;

    protected:
        ~ICallbacks() = default;
    };

    explicit PlayerCharacterCustomizationUIHandle(ICallbacks& callbacks) : Callbacks(callbacks) {}
    std::string_view AddressableKey() const override { return "Application/PlayerCharacterCustomizationUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    WardrobeShelf Avatars;
    WardrobeShelf Hats;
    WardrobeShelf Outfits;
    WardrobeShelf Faces;
    WardrobeShelf BackAttachments;
    ICallbacks& Callbacks;
};
}
