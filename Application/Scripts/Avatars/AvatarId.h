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
}
