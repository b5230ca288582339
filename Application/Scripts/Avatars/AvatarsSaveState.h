#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// What the player has of one kind: hats, outfits, faces, back attachments.
struct AvatarExtensionSaveState
{
    Lazy<std::vector<std::string>> UnlockedExtensions;
    // Things that the player has not yet seen in the wardrobe.
    Lazy<std::vector<std::string>> NewItems;
    // Empty if the player wears nothing of this kind.
    std::optional<std::string> Current;

    void Fields(FieldVisitor& visit);
};

// The avatars that the player owns, and all his things for them to wear, by id.
struct AvatarsSaveState
{
    UnknownFields Unknown;
    Lazy<std::vector<std::string>> UnlockedAvatars;
    // What the player has of each kind. The keys are "Hats", "Outfits", "Faces" and "Back".
    Lazy<std::map<std::string, AvatarExtensionSaveState>> UnlockedAvatarExtensions;
    std::optional<std::string> Current;
    // Avatars that the player has not yet seen in the wardrobe.
    Lazy<std::vector<std::string>> NewItems;

    bool OwnsItem(const std::string& kind, const std::string& id) const;
    // An empty record if the player has nothing of this kind.
    const AvatarExtensionSaveState& GetExtensions(const std::string& kind) const;
    AvatarExtensionSaveState& EditExtensions(const std::string& kind);

    void Fields(FieldVisitor& visit);
    static AvatarsSaveState& In(ApplicationSaveState& state);
};
}
