#pragma once

#include "Engine/Content/AssetKey.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/Time/TimeSpan.h"

#include <string>
#include <vector>

namespace Corvalenta::GameHub
{
struct RoomConfig
{
    int RequiredLevel = 0; // shown on the teaser; no rule compares it
    int UnlockCost = 0;    // coins
    int StyleIndex = 0;
    float UnlockDurationSeconds = 300;

    void Fields(FieldVisitor& visit);
    TimeSpan UnlockDuration() const;
    // How designers know the entry.
    std::string InspectorName() const;
};

// "GameHub/HouseConfig". Every house has this many rooms, also a friend's.
struct HouseConfig
{
    std::vector<RoomConfig> Rooms;

    void Fields(FieldVisitor& visit);
};

struct SocialPlayerHouseRoomConfig
{
    int StyleIndex = 0;

    void Fields(FieldVisitor& visit);
};

struct SocialPlayerHouseConfig
{
    int StyleIndex = 0;
    std::vector<SocialPlayerHouseRoomConfig> Rooms;

    void Fields(FieldVisitor& visit);
};

// A friend whose house can be visited.
struct SocialPlayerConfig
{
    std::string DisplayName; // also his id in analytics
    int Level = 1;
    SocialPlayerHouseConfig House;
    // Elements of a screen that fill their parent.
    AssetKey<Node> Avatar;
    AssetKey<Node> Flag;

    void Fields(FieldVisitor& visit);
};

// "GameHub/SocialConfig".
struct SocialConfig
{
    std::vector<SocialPlayerConfig> PlayerFriends;

    void Fields(FieldVisitor& visit);
};
}
