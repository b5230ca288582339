#pragma once

#include "Utils/Values/TextId.h"

namespace Corvalenta::Application
{
struct AvatarId : Utils::TextId<AvatarId>
{
    using TextId::TextId;
};

// Every player owns this one.
inline const AvatarId DefaultAvatarId{"default"};

// A hat, an outfit, a face or something on the back.
struct AvatarExtensionId
{
    std::string Id;

    bool operator==(const AvatarExtensionId&) const = default;
};

// To and from the form in which records keep it.
inline std::optional<std::string> TextOf(const std::optional<AvatarExtensionId>& id)
{
    return id.transform([](const AvatarExtensionId& known) { return known.Id; });
}
inline std::optional<AvatarExtensionId> ExtensionIdOf(const std::optional<std::string>& text)
{
    return text.transform([](const std::string& known) { return AvatarExtensionId{known}; });
}
}
