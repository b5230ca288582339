#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Testing/Player.h"

#include <functional>
#include <string>

namespace Corvalenta::GameHub
{
// Where things are in "GameHub/House", and what a scripted player does there.

inline constexpr Vector3 CoinPile{8.4f, 0, -1.9f};
inline constexpr Vector3 FrontDoor{0, 0, -3};

// Rooms and stands are counted from 0.
Vector3 RoomCenter(int room);
Vector3 PadOf(int room);
Vector3 BeforeStand(int stand);
// The path of a part of the room's card.
std::string CardPart(int room, const std::string& part);

// The root of the scene; null between two houses.
Node* FindHouse();
bool DoesRoomStand(int room);

// Until the house is shown and he can steer.
void AwaitHouse(Player& player);
// Through the middle of the corridor, past all pads. The walk ends where input is taken from him.
void WalkInHouse(Player& player, Vector3 goal);
void BuyRoom(Player& player, int room);
void EnterRoom(Player& player, int room);
// Does what leaves this house, and waits until it has gone.
void LeaveHouse(Player& player, const std::function<void()>& leave);
void VisitFirstFriend(Player& player);
}
