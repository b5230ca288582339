#pragma once

#include "Engine/Fields/Lazy.h"
#include "Utils/Options/Contains.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
// For commands that give things which a player can own only once. A thing that the player already owns is neither added
// nor marked as new again. Creates both lists if they do not exist.
inline void UnlockOnce(Lazy<std::vector<std::string>>& owned, Lazy<std::vector<std::string>>& unseen,
                       const std::optional<std::string>& id, bool isNew)
{
    std::vector<std::string>& ownedIds = owned.Edit();
    std::vector<std::string>& unseenIds = unseen.Edit();
    if (id && !Utils::Contains(ownedIds, *id))
    {
        ownedIds.push_back(*id);
        if (isNew)
        {
            unseenIds.push_back(*id);
        }
    }
}
}
