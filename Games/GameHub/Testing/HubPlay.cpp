/*
 * Steers a scripted player through the house. The place functions compute points from room and
 * stand numbers, WalkInHouse turns a point into a route, and buying, entering and visiting are
 * built on that walk. The house must be present before walking or asking about a room, so
 * AwaitHouse comes first.
 */
#include "Games/GameHub/Testing/HubPlay.h"

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/Spot.h"
#include "Games/GameHub/Scripts/House/HouseBehaviour.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterEngine.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

namespace Corvalenta::GameHub
{
namespace
{
constexpr float CellSize = 7;

// A place on the way from the middle of the corridor (0) to the middle of the room (1).
Vector3 OnWayInto(int room, float share)
{
    // Room 1 has its middle at (7, 0, 7), so a share of 0.3 gives (2.1, 0, 7).
    return RoomCenter(room) * Vector3{share, 0, 1};
}

bool CanSteer()
{
    return Spot::TouchArea().Look().Obstacle.empty();
}
}

Vector3 RoomCenter(int room)
{
    // Two rooms share a row, the even one at negative x. Room 2 gives (-1, 0, 2) and, times 7,
    // (-7, 0, 14).
    return Vector3(Vector3Int{room % 2 == 0 ? -1 : 1, 0, room / 2 + 1}) * CellSize;
}

Vector3 PadOf(int room)
{
    return OnWayInto(room, 0.3f);
}

Vector3 BeforeStand(int stand)
{
    constexpr float distanceBetweenStands = 2.1f;
    return {-4.9f - distanceBetweenStands * static_cast<float>(stand), 0, 0.65f};
}

std::string CardPart(int room, const std::string& part)
{
    // The path counts rooms from 1, so room 0 is found under "Room1".
    return fmt::format("GameRoomTooltipOverlayUI/Room{}/{}", room + 1, part);
}

Node* FindHouse()
{
    const auto* const house = FindInSceneRoots<HouseBehaviour>(Search::Active);
    return house ? &house->GetNode() : nullptr;
}

bool DoesRoomStand(int room)
{
    return FindHouse()->Get<HouseBehaviour>()->GetRoom(room)->IsAccessible();
}

void AwaitHouse(Player& player)
{
    player.Await([] { return FindHouse() && CanSteer(); }, "the house is shown", 30);
}

void WalkInHouse(Player& player, Vector3 goal)
{
    const Vector3 start = FindInSceneRoots<Shared::IPlayerCharacterEngine>(Search::Active)->GetCharacterPosition();
    // Rounds to the nearest row and never below row 0: z = -3 at the front door gives 0, and z = 7
    // gives 7.
    const auto rowOf = [](Vector3 place) { return std::max(0.0f, std::round(place.z / CellSize)) * CellSize; };

    std::vector<Vector3> way{goal};
    if (rowOf(start) != rowOf(goal))
    {
        way = {{0, 0, rowOf(start)}, {0, 0, rowOf(goal)}, goal};
    }
    // The Ref turns null when the house is destroyed, so the walk also ends if the scene changes
    // on the way.
    player.WalkAlong(way,
                     {.Distance = 0.35f, .Until = [house = Ref<Node>{FindHouse()}] { return !house || !CanSteer(); }});
}

void BuyRoom(Player& player, int room)
{
    WalkInHouse(player, PadOf(room));
    player.Await([room] { return DoesRoomStand(room); }, "the room is paid for");
    player.Advance(0.7);
}

void EnterRoom(Player& player, int room)
{
    WalkInHouse(player, OnWayInto(room, 0.8f));
    player.Advance(0.5);
}

void LeaveHouse(Player& player, const std::function<void()>& leave)
{
    // Taken before the call to leave, so that the wait is for this very house; a new search could
    // find the next one.
    const Ref<Node> house = FindHouse();
    leave();
    player.Await([&] { return !house; }, "the house is left");
}

void VisitFirstFriend(Player& player)
{
    WalkInHouse(player, FrontDoor);
    LeaveHouse(player, [&] { player.Tap("SocialPlayerListUI/FriendRow"); });
    AwaitHouse(player);
}
}
