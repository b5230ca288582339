#pragma once

#include <array>

namespace Corvalenta::Application
{
// One of the kinds of things that avatars wear.
struct AvatarExtensionKind
{
    // Names the kind in the saved record, in rewards and in reports.
    const char* Key;
    // The label of its configurations.
    const char* ConfigKey;
};

namespace ExtensionKinds
{
inline constexpr AvatarExtensionKind Hats{"Hats", "HatConfig"};
inline constexpr AvatarExtensionKind Outfits{"Outfits", "OutfitConfig"};
inline constexpr AvatarExtensionKind Faces{"Faces", "AvatarFaceConfig"};
inline constexpr AvatarExtensionKind Back{"Back", "BackAttachmentConfig"};

// In the order in which they are put on.
inline constexpr std::array All{Hats, Outfits, Faces, Back};
}
}
