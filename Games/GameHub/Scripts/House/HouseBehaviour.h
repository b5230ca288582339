#pragma once

#include "Application/Scripts/ChestUnlockSlots/ChestSlots.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Chests/ChestSlotBehaviour.h"
#include "Games/GameHub/Scripts/House/RoomBehaviour.h"
#include "Games/GameHub/Scripts/House/Sections.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Visitors/VisitorBehaviour.h"

#include <map>
#include <vector>

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::GameHub
{
// Decorations that appear only in houses of certain styles.
struct StyleSet
{
    std::vector<int> Indexes;
    std::vector<Ref<Node>> Objects;

    void Fields(FieldVisitor& visit);
};

// Shows a house: the rooms and hallways that are built, and the walls between them.
class HouseBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Event<const RoomState*> PlayerEnteredPurchaseZone;
    Event<const RoomState*> PlayerExitedPurchaseZone;
    Event<const RoomState*> PlayerEnteredGameZone;
    Event<const RoomState*> PlayerExitedGameZone;

    // Must be called once. Rooms that the scene has no place for are not shown.
    void Setup(const HouseState& house);

    const std::vector<Ref<ChestSlotBehaviour>>& ChestSlots() const { return _chestSlots; }
    // `GetRoom`, `GetSetupRoom` and `GetAvailableVisitorSeatInRoom` return null if there is no such room or seat.
    RoomBehaviour* GetRoom(int roomIndex) const;
    RoomBehaviour* GetSetupRoom(const RoomState& room) const;
    VisitorSeatBehaviour* GetAvailableVisitorSeatInRoom(const RoomState& room) const;

    Task<> ShowRoomsThatCanBeUnlocked(Shared::ICameraController& cameras, CancellationToken ct);

private:
    using Relation = bool (HouseSection::*)(const HouseSection&) const;

    void SetupRoom(RoomBehaviour& behaviour, const RoomState& room, const HouseState& house);
    void UpdateLayout(const HouseState& house);
    void UpdateHallways();
    void UpdateWalls(const HouseState& house);
    // The kind of wall between `section` and its neighbor on one side: none towards a built hallway, `beforeRoom`
    // towards a built room, else a full wall.
    WallKind WallTowards(Relation isNeighborTo, const HouseSection& section, WallKind beforeRoom) const;
    // All rooms, followed by all hallways.
    std::vector<const HouseSection*> AllSections() const;

    std::vector<Ref<RoomBehaviour>> _rooms; // sorted by room index
    std::vector<Ref<HallwayBehaviour>> _hallways;
    std::vector<Ref<ChestSlotBehaviour>> _chestSlots;
    std::vector<Ref<HousePlayerNameDisplayBehaviour>> _nameDisplays;
    std::vector<StyleSet> _styleSets;

    std::map<const RoomState*, Ref<RoomBehaviour>> _setupRooms;
};
}
