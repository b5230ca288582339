#pragma once

#include "Engine/Tasks/Task.h"
#include "Games/RiviRuzozu/Scripts/Stats/UpgradeType.h"

namespace Corvalenta::RiviRuzozu
{
// What the screen with the boost buttons asks of the game. The player pays with a boost token, or with an advertisement
// if there is none.
class IUpgradeCallbacks
{
public:
    // True if the player has paid. `MoveSpeed` has then gained a level; `AttackSpeed` has none to gain. No button asks
    // for an upgrade.
    virtual Task<bool> Upgrade(UpgradeType type) = 0;
    // True if the player has paid, so the boost has begun.
    virtual Task<bool> Boost(UpgradeType type) = 0;
    // How long a boost lasts, in seconds.
    virtual float GetBoostDuration(UpgradeType type) const = 0;

protected:
    ~IUpgradeCallbacks() = default;
};
}
