#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Testing/Player.h"

#include <functional>
#include <string>

namespace Corvalenta::GameHub
{
// The places in "GameHub/House", and what a scripted player does there.

inline constexpr Vector3 CoinPile{8.4f, 0, -1.9f};
inline constexpr Vector3 FrontDoor{0, 0, -3};

// All indices count from 0.
Vector3 RoomCenter(int room);
Vector3 PadOf(int room);
Vector3 BeforeStand(int stand);
// The path of an element on the room's card, for `Player::Tap` and the like.
std::string CardPart(int room, const std::string& part);

// The root of the scene. Null between two houses.
Node* FindHouse();
bool DoesRoomStand(int room);

// Waits until the house is shown and the player can walk.
void AwaitHouse(Player& player);
// Walks through the middle of the corridor, so that the player touches no pad. Stops if input is blocked on the way.
void WalkInHouse(Player& player, Vector3 goal);
void BuyRoom(Player& player, int room);
void EnterRoom(Player& player, int room);
// Calls `leave`, and waits until the house has gone.
void LeaveHouse(Player& player, const std::function<void()>& leave);
void VisitFirstFriend(Player& player);
}
