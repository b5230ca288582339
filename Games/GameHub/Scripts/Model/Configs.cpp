/*
 * Lists the fields of the house and friend settings for the engine, and derives a room's build
 * time and display name from them.
 */
#include "Games/GameHub/Scripts/Model/Configs.h"

#include "Utils/Values/TimerText.h"

#include <fmt/format.h>

namespace Corvalenta::GameHub
{
FIELDS(RoomConfig, RequiredLevel, UnlockCost, StyleIndex, UnlockDurationSeconds)
FIELDS(HouseConfig, Rooms)
REGISTER(HouseConfig)

FIELDS(SocialPlayerHouseRoomConfig, StyleIndex)
FIELDS(SocialPlayerHouseConfig, StyleIndex, Rooms)
FIELDS(SocialPlayerConfig, DisplayName, Level, House, Avatar, Flag)
FIELDS(SocialConfig, PlayerFriends)
REGISTER(SocialConfig)

TimeSpan RoomConfig::UnlockDuration() const
{
    return Utils::Seconds(UnlockDurationSeconds);
}

std::string RoomConfig::InspectorName() const
{
    // Level 3 and a cost of 500 give "Room (Level 3 | 500 SC)".
    return fmt::format("Room (Level {0} | {1} SC)", RequiredLevel, UnlockCost);
}
}
