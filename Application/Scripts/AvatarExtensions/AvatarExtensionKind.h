#pragma once

#include <array>

namespace Corvalenta::Application
{
// One kind of thing that avatars wear.
struct AvatarExtensionKind
{
    // Names the kind in the saved record, in rewards and in reports.
    const char* Key;
    // The label that all configurations of this kind have.
    const char* ConfigKey;
};

namespace ExtensionKinds
{
inline constexpr AvatarExtensionKind Hats{"Hats", "HatConfig"};
inline constexpr AvatarExtensionKind Outfits{"Outfits", "OutfitConfig"};
inline constexpr AvatarExtensionKind Faces{"Faces", "AvatarFaceConfig"};
inline constexpr AvatarExtensionKind Back{"Back", "BackAttachmentConfig"};

// In the order in which an avatar puts them on.
inline constexpr std::array All{Hats, Outfits, Faces, Back};
}
}
