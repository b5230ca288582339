#pragma once

#include "Engine/Tasks/Task.h"
#include "Games/RiviRuzozu/Scripts/Stats/UpgradeType.h"

namespace Corvalenta::RiviRuzozu
{
// The game's side of the panel with the boost buttons. A token pays, or an advertisement where the player has none.
class IUpgradeCallbacks
{
public:
    // True if it was paid.
    virtual Task<bool> Upgrade(UpgradeType type) = 0;
    // True if it was paid, and has begun.
    virtual Task<bool> Boost(UpgradeType type) = 0;
    // In seconds.
    virtual float GetBoostDuration(UpgradeType type) const = 0;

protected:
    ~IUpgradeCallbacks() = default;
};
}
