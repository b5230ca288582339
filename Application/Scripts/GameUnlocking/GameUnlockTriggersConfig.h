#pragma once

#include "Engine/Time/TimeSpan.h"

#include <optional>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
struct GameUnlockTriggerWithTimeConfig
{
    TimeSpan Time;
    // If true, `Time` counts from the previous trigger, otherwise from the start of the player's first session.
    bool IsRelative = false;

    void Fields(FieldVisitor& visit);
};

// Tells when the games after the first one open.
struct GameUnlockTriggersConfig
{
    // If empty, the game has nothing to wait for: it is unlocked at the next start.
    using Trigger = std::optional<GameUnlockTriggerWithTimeConfig>;

    std::vector<Trigger> Triggers;
    // Used for each game after the last one in `Triggers`.
    Trigger FallbackTrigger;

    // The time from the start of the player's first session until the game at this place of the order opens. Empty if
    // the game has nothing to wait for, like the first one, whose position is 0.
    std::optional<TimeSpan> TimeUntilUnlock(int position) const;

    void Fields(FieldVisitor& visit);
};

namespace GameUnlockTriggersBuilder
{
// Reads the triggers from a key that lists minutes, separated by hyphens. Each counts from the trigger before it, and
// the last one becomes the fallback. Anything that is not a number counts as 0.
std::optional<GameUnlockTriggersConfig> TryBuildUnlockTriggersConfigFromKey(std::string_view key);
}
}
