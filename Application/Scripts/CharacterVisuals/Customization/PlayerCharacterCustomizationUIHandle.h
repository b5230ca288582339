#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Content/AssetKey.h"

#include <functional>
#include <vector>

namespace Corvalenta::Application
{
class IAvatarExtension;

// An avatar, or a thing to wear, as the wardrobe lists it.
struct WardrobeEntry
{
    std::string Id;
    std::string Name;
    AssetKey<Node> Prefab;
    // True if the player does not own it. It can be tried on, but not kept.
    bool IsTeaser = false;
    bool IsNew = false;
};

// What one tab of the wardrobe offers.
struct WardrobeShelf
{
    // Lists everything of this kind, with what the player owns first. Ownership is checked anew at each call.
    std::function<std::vector<WardrobeEntry>()> AllSorted;
    // The id of what the player wears.
    std::optional<std::string> Current;
};

// What the player has selected when the wardrobe closes.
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

        // `avatarExtensions` are those of the character on the podium, whose avatar may be one that the player only
        // tries on.
        virtual void OnClose(Extensions avatarExtensions, const WardrobeChoice& choice) = 0;
        // Called when another avatar stands on the podium. Returns the kinds of things that it can wear, and takes off
        // what the player wears of all other kinds.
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
