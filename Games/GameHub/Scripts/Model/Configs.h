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
    int RequiredLevel = 0; // only a pad whose room is not for sale shows it, and nothing checks it
    int UnlockCost = 0;    // coins
    int StyleIndex = 0;    // of the furniture
    float UnlockDurationSeconds = 300;

    void Fields(FieldVisitor& visit);
    TimeSpan UnlockDuration() const;
    // The entry's name in error messages.
    std::string InspectorName() const;
};

// The asset "GameHub/HouseConfig". Every house has this many rooms, even a friend's.
struct HouseConfig
{
    std::vector<RoomConfig> Rooms;

    void Fields(FieldVisitor& visit);
};

struct SocialPlayerHouseRoomConfig
{
    int StyleIndex = 0; // of the furniture

    void Fields(FieldVisitor& visit);
};

struct SocialPlayerHouseConfig
{
    int StyleIndex = 0; // of the floors, walls and decorations
    std::vector<SocialPlayerHouseRoomConfig> Rooms;

    void Fields(FieldVisitor& visit);
};

// A friend whose house can be visited.
struct SocialPlayerConfig
{
    std::string DisplayName; // also identifies the friend in analytics
    int Level = 1;
    SocialPlayerHouseConfig House;
    // `Avatar` and `Flag` are UI elements that fill their parent.
    AssetKey<Node> Avatar;
    AssetKey<Node> Flag;

    void Fields(FieldVisitor& visit);
};

// The asset "GameHub/SocialConfig".
struct SocialConfig
{
    std::vector<SocialPlayerConfig> PlayerFriends;

    void Fields(FieldVisitor& visit);
};
}
