/*
 * Works out when each game of the order opens, and builds triggers from a key. The builder turns
 * each piece of the key into a relative trigger and makes the last one the fallback.
 * TimeUntilUnlock later adds the triggers up to a given position.
 */
#include "Application/Scripts/GameUnlocking/GameUnlockTriggersConfig.h"

#include "Application/Scripts/GameInitialization/RemoteKeys.h"
#include "Engine/Fields/Fields.h"

#include <algorithm>
#include <charconv>
#include <limits>

namespace Corvalenta::Application
{
namespace
{
// The whole piece must be a number: "+30" gives 30, but "12a" gives 0, because reading stops
// before the end. The plus sign is removed first, since from_chars does not accept one.
int MinutesOf(std::string_view piece)
{
    if (piece.starts_with('+'))
    {
        piece.remove_prefix(1);
    }
    int minutes = 0;
    const char* const end = piece.data() + piece.size();
    const auto read = std::from_chars(piece.data(), end, minutes);
    if (read.ptr != end)
    {
        return 0;
    }
    // A number that is too large counts as the largest possible one. As 0 it would unlock the game at once.
    return read.ec == std::errc::result_out_of_range ? std::numeric_limits<int>::max() : minutes;
}
}

FIELDS(GameUnlockTriggerWithTimeConfig, Time, IsRelative)
FIELDS(GameUnlockTriggersConfig, Triggers, FallbackTrigger)
REGISTER(GameUnlockTriggersConfig)

std::optional<TimeSpan> GameUnlockTriggersConfig::TimeUntilUnlock(int position) const
{
    if (position < 1)
    {
        return std::nullopt;
    }
    const int listed = static_cast<int>(Triggers.size());
    TimeSpan offset;
    // A relative trigger adds its time, while an absolute one can only move the offset forward:
    // +10, absolute 5 and +20 minutes give offsets of 10, 10 and 30. Empty triggers leave it
    // unchanged.
    for (int i = 0; i < std::min(position, listed); ++i)
    {
        if (const Trigger& trigger = Triggers[i])
        {
            offset = trigger->IsRelative ? offset + trigger->Time : std::max(offset, trigger->Time);
        }
    }
    // Positions start at 1 here, the list at 0. With +10 and +20 listed and a relative fallback of
    // 30 minutes, position 2 opens after 30 minutes and position 4 after 30 + 2 * 30 = 90.
    const Trigger& own = position <= listed ? Triggers[position - 1] : FallbackTrigger;
    if (!own)
    {
        return std::nullopt;
    }
    // `offset` already contains the time of a listed trigger. The fallback counts once for each game after the list.
    return own->IsRelative ? offset + own->Time * std::max(0, position - listed) : own->Time;
}

std::optional<GameUnlockTriggersConfig>
GameUnlockTriggersBuilder::TryBuildUnlockTriggersConfigFromKey(std::string_view key)
{
    GameUnlockTriggersConfig config;
    for (const std::string& piece : PiecesOfKey(key, "GameUnlockTriggersBuilder"))
    {
        config.Triggers.push_back(
            GameUnlockTriggerWithTimeConfig{.Time = TimeSpan::FromMinutes(MinutesOf(piece)), .IsRelative = true});
    }
    if (config.Triggers.empty())
    {
        return std::nullopt;
    }
    // The key "10-20-30" leaves 10 and 20 in the list and 30 as the fallback. A single "15" leaves
    // the list empty and applies to each game after the first. The copy must be made before the
    // element is removed.
    config.FallbackTrigger = config.Triggers.back();
    config.Triggers.pop_back();
    return config;
}
}
