/*
 * Builds the view of a house from its `HouseState` and keeps it up to date. `Setup` pairs the
 * places in the scene with the rooms of the state, and turns each room's triggers into events that
 * carry the room. Whenever a room's lock or unlock time changes, the whole layout is worked out
 * again: first which hallways are built, then the walls of every section, which depend on the
 * neighbors that are accessible.
 */
#include "Games/GameHub/Scripts/House/HouseBehaviour.h"

#include "Engine/Reactive/Streams.h"
#include "Shared/Scripts/Camera/ICameraController.h"

#include <algorithm>
#include <iterator>
#include <ranges>

namespace Corvalenta::GameHub
{
FIELDS(StyleSet, Indexes, Objects)
COMPONENT(HouseBehaviour, Component, _rooms, _hallways, _chestSlots, _nameDisplays, _styleSets)

void HouseBehaviour::Setup(const HouseState& house)
{
    // Pairs by position and stops at the shorter list: with 6 places and 4 rooms, the last 2
    // places are not set up.
    for (std::size_t i = 0; i < std::min(_rooms.size(), house.Rooms().size()); ++i)
    {
        SetupRoom(*_rooms[i], *house.Rooms()[i], house);
    }
    for (const Ref<HallwayBehaviour>& hallway : _hallways)
    {
        hallway->Setup(house);
    }
    UpdateLayout(house);

    for (const Ref<ChestSlotBehaviour>& slot : _chestSlots)
    {
        slot->GetNode().SetActive(!house.IsVisitorMode());
    }
    for (const Ref<HousePlayerNameDisplayBehaviour>& name : _nameDisplays)
    {
        name->Setup(house);
    }
    for (const StyleSet& set : _styleSets)
    {
        for (const Ref<Node>& object : set.Objects)
        {
            // An object that is listed in several sets ends up as the last of them decides.
            object->SetActive(std::ranges::count(set.Indexes, house.StyleIndex()) > 0);
        }
    }
}

void HouseBehaviour::SetupRoom(RoomBehaviour& behaviour, const RoomState& room, const HouseState& house)
{
    _setupRooms[&room] = behaviour;
    behaviour.Setup(room, house);

    behaviour.PurchaseZone().IsPlayerInTrigger().OnChange(
        this, [this, &room](bool isInside)
        { (isInside ? PlayerEnteredPurchaseZone : PlayerExitedPurchaseZone).Raise(&room); });
    // Standing in either trigger counts as being in the game zone, so the player need not reach
    // the game itself.
    OrLatest(behaviour.IsPlayerInGameZoneTrigger(), behaviour.IsPlayerInRoomTrigger())
        .Subscribe(this, [this, &room](bool isInside)
                   { (isInside ? PlayerEnteredGameZone : PlayerExitedGameZone).Raise(&room); });

    // Must come after the room's own subscriptions, which decide whether it is accessible.
    room.IsLocked().OnChange(this, [this, &house] { UpdateLayout(house); });
    room.UnlockEndTime().OnChange(this, [this, &house] { UpdateLayout(house); });
}

RoomBehaviour* HouseBehaviour::GetRoom(int roomIndex) const
{
    return roomIndex >= 0 && roomIndex < std::ssize(_rooms) ? _rooms[roomIndex].Get() : nullptr;
}

RoomBehaviour* HouseBehaviour::GetSetupRoom(const RoomState& room) const
{
    const auto entry = _setupRooms.find(&room);
    return entry != _setupRooms.end() ? entry->second.Get() : nullptr;
}

VisitorSeatBehaviour* HouseBehaviour::GetAvailableVisitorSeatInRoom(const RoomState& room) const
{
    // A locked room offers no seat, even if it is set up. An unlocked one must have its content by
    // now, since that is used without a check.
    const RoomBehaviour* const behaviour = room.IsLocked() ? nullptr : GetSetupRoom(room);
    if (!behaviour)
    {
        return nullptr;
    }
    const auto& seats = behaviour->GetRoomContent()->VisitorSeats();
    const auto seat = std::ranges::find_if(seats, [](const auto& one) { return !one->AssignedVisitor(); });
    return seat != seats.end() ? seat->Get() : nullptr;
}

Task<> HouseBehaviour::ShowRoomsThatCanBeUnlocked(Shared::ICameraController& cameras, CancellationToken ct)
{
    for (const Ref<RoomBehaviour>& room : _rooms)
    {
        // Waits for each room in turn, so the cameras of two zones never compete. Zones with
        // nothing to show return at once.
        co_await room->PurchaseZone().ShowPendingCanBeUnlockedAnimation(cameras, ct);
    }
}

void HouseBehaviour::UpdateLayout(const HouseState& house)
{
    // Must come before the walls, which ask the hallways whether they are accessible.
    UpdateHallways();
    UpdateWalls(house);
}

// A hallway is built next to a built room, and where there are no rooms beside it. One more piece follows at each end
// of those.
void HouseBehaviour::UpdateHallways()
{
    const auto isBeside = [](const HouseSection& a, const HouseSection& b)
    { return a.IsLeftNeighborTo(b) || a.IsRightNeighborTo(b); };

    std::vector<const HouseSection*> needed;
    for (const Ref<HallwayBehaviour>& hallway : _hallways)
    {
        auto rooms = _rooms | std::views::filter([&](const auto& room) { return isBeside(*room, *hallway); });
        if (rooms.empty() || std::ranges::any_of(rooms, [](const auto& room) { return room->IsAccessible(); }))
        {
            needed.push_back(hallway.Get());
        }
    }

    // Each hallway is switched only once. A pad that is hidden even for a moment does not notice if the player leaves
    // it then.
    for (const Ref<HallwayBehaviour>& hallway : _hallways)
    {
        const auto isOrTouches = [&](const HouseSection* other)
        {
            return other == hallway.Get() || isBeside(*other, *hallway) || other->IsTopNeighborTo(*hallway) ||
                   other->IsBottomNeighborTo(*hallway);
        };
        // `needed` does not grow here, so the layout spreads by one piece only. If just the second
        // of four hallways in a row is needed, the first three are built and the fourth is not.
        hallway->SetBuiltState(std::ranges::any_of(needed, isOrTouches));
    }
}

void HouseBehaviour::UpdateWalls(const HouseState& house)
{
    for (const HouseSection* const section : AllSections())
    {
        // A section that is not accessible is closed on both sides. An accessible one with a built
        // room on its left and a built hallway on its right gets a door on the left and no wall on
        // the right.
        const auto side = [&](Relation isNeighborTo)
        { return section->IsAccessible() ? WallTowards(isNeighborTo, *section, WallKind::Door) : WallKind::Full; };

        section->Walls().UpdateWalls(house, WallTowards(&HouseSection::IsTopNeighborTo, *section, WallKind::Low),
                                     side(&HouseSection::IsLeftNeighborTo), side(&HouseSection::IsRightNeighborTo));
    }
}

WallKind HouseBehaviour::WallTowards(Relation isNeighborTo, const HouseSection& section, WallKind beforeRoom) const
{
    // The relation is asked of the neighbor, with `section` as the argument. Swapping the two
    // would look at the opposite side.
    const auto isBuiltNeighbor = [&](const auto& other)
    { return other->IsAccessible() && (*other.*isNeighborTo)(section); };
    // Rooms are checked first, so a built room decides the wall even if a built hallway lies on
    // the same side.
    if (std::ranges::any_of(_rooms, isBuiltNeighbor))
    {
        return beforeRoom;
    }
    return std::ranges::any_of(_hallways, isBuiltNeighbor) ? WallKind::None : WallKind::Full;
}

std::vector<const HouseSection*> HouseBehaviour::AllSections() const
{
    std::vector<const HouseSection*> sections;
    std::ranges::transform(_rooms, std::back_inserter(sections), &Ref<RoomBehaviour>::Get);
    std::ranges::transform(_hallways, std::back_inserter(sections), &Ref<HallwayBehaviour>::Get);
    return sections;
}
}
