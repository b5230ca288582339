#pragma once

#include "Utils/Values/TextId.h"

namespace Corvalenta::Application
{
struct AvatarId : Utils::TextId<AvatarId>
{
    using TextId::TextId;
};

// The avatar that every player owns from the beginning.
inline const AvatarId DefaultAvatarId{"default"};

// Id of a hat, an outfit, a face or a back attachment.
struct AvatarExtensionId
{
    std::string Id;

    bool operator==(const AvatarExtensionId&) const = default;
};

// Convert ids to and from the texts that saved records hold.
inline std::optional<std::string> TextOf(const std::optional<AvatarExtensionId>& id)
{
    return id.transform([](const AvatarExtensionId& known) { return known.Id; });
}
inline std::optional<AvatarExtensionId> ExtensionIdOf(const std::optional<std::string>& text)
{
    return text.transform([](const std::string& known) { return AvatarExtensionId{known}; });
}
}
