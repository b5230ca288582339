#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Testing/Player.h"

#include <functional>
#include <string>

namespace Corvalenta::GameHub
{
// The places in "GameHub/House", and what a scripted player does there.

// The pile pays out when the player walks in. For later coins he has to leave it and come again.
inline constexpr Vector3 CoinPile{8.4f, 0, -1.9f};
inline constexpr Vector3 BesideCoinPile{5, 0, -2};
inline constexpr Vector3 FrontDoor{0, 0, -3};
// Between the first two rooms, and on neither of their pads.
inline constexpr Vector3 Corridor{0, 0, 7};

// All indices count from 0.
Vector3 RoomCenter(int room);
// The pad in the corridor on which the player buys the room.
Vector3 PadOf(int room);
Vector3 BeforeStand(int stand);
// The path of an element on the room's card, for `Player::Tap` and the like.
std::string CardPart(int room, const std::string& part);

// The root of the scene. Null between two houses.
Node* FindHouse();
// True as soon as the room has been bought, even while it is being built.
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
