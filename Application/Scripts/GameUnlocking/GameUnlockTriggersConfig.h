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
    // After the triggers before it; otherwise after the start of the player's first session.
    bool IsRelative = false;

    void Fields(FieldVisitor& visit);
};

// When the games after the first one open.
struct GameUnlockTriggersConfig
{
    // Empty: no time opens the game.
    using Trigger = std::optional<GameUnlockTriggerWithTimeConfig>;

    std::vector<Trigger> Triggers;
    // For every game beyond the list.
    Trigger FallbackTrigger;

    // How long after the first session's start the game at this place of the order opens. The first has place 0, and
    // no time.
    std::optional<TimeSpan> TimeUntilUnlock(int position) const;

    void Fields(FieldVisitor& visit);
};

namespace GameUnlockTriggersBuilder
{
// From minutes between hyphens, all relative; the last number is the fallback. What is no number counts as 0.
std::optional<GameUnlockTriggersConfig> TryBuildUnlockTriggersConfigFromKey(std::string_view key);
}
}
