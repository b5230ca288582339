/*
 * Carries a block from its placement to its removal. Place stores the cell and activates the
 * matching body, and SetUp then waits for the house to be dressed, which brings the villager.
 * Removal takes the villager and the farm away first, while the node lives on until it has shrunk.
 */
#include "Games/RiruRazadav/Scripts/Island/Block.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RiruRazadav/Scripts/Village/Farm.h"
#include "Games/RiruRazadav/Scripts/Village/RiruRazadavCharacter.h"
#include "Games/RiruRazadav/Scripts/Village/Village.h"
#include "Shared/Scripts/Town/TownHouse.h"

namespace Corvalenta::RiruRazadav
{
using Shared::TownHouse;

COMPONENT(Block, Component, UIColor, _house, _landBody, _storeyBody, _farmSpot)

void Block::Place(const Shared::ITown& town, Vector3Int cell, int typeIndex)
{
    _typeIndex = typeIndex;
    _house->Coordinates = cell;
    _house->SetUp(town);
    (IsLand() ? _landBody : _storeyBody)->SetActive(true);
}

void Block::SetUp(Village& village)
{
    _village = village;
    // Subscribe before the house is dressed, or the event passes unheard and no villager comes.
    _house->DressedAsNew.Subscribe(this, &Block::BringVillager);
}

void Block::BringVillager()
{
    // The block's own house stands in if no block with a door is found, so this is never null, but
    // it may still lack a door.
    const TownHouse* const home = _house->ClosestDoorBlock() ? _house->ClosestDoorBlock() : _house.Get();
    if (home->GetDoor())
    {
        _myVillager =
            _village->CreateCharacter(home->FloorPosition(), home->GetDoorWalkPoint(), /*lookAtNextPos=*/true);
        home->OpenMyDoor();
    }
    else
    {
        // Without any door, the villager sinks into the sea, and then looks for land.
        const Vector3 sea = WithY(GetNode().Position(), RiruRazadavCharacter::WadingHeight);
        _myVillager = _village->CreateCharacter(home->FloorPosition(), sea, /*lookAtNextPos=*/false);
    }
}

void Block::RemoveBlock()
{
    if (_myVillager)
    {
        _village->RemoveCharacter(*_myVillager);
    }
    RemoveFarm();
    // The node stays for another 0.3 seconds. Until then, its colliders would still catch fingers
    // and count as ground for the navigation surface.
    for (Collider* const collider : GetNode().GetAllBelow<Collider>(Search::All))
    {
        collider->SetEnabled(false);
    }
    // Destroyed only after shrinking, so Island::RemoveBlock can still read the block's position
    // and height after this call.
    ScaleTo(*this, 0, 0.3).OnDone([this] { Destroy(GetNode()); });
}

Vector3Int Block::Coordinates() const
{
    return _house->Coordinates;
}

bool Block::IsOpenLand() const
{
    return IsLand() && !_house->Neighbor(Shared::BlockDirection::Above);
}

Vector3 Block::Top() const
{
    // The node stands at the center of its cell, so the face is half a unit higher.
    return GetNode().Position() + Axis::Up * 0.5f;
}

void Block::SetCanFarm(bool canFarm)
{
    _canFarm = canFarm;
    _farmSpot->SetActive(canFarm);
}

void Block::RemoveFarm()
{
    if (MyFarm)
    {
        MyFarm->RemoveFarm();
    }
}

void Block::Punch(Vector3 strength, double seconds)
{
    // Complete the last punch first. If another one began in the middle of it, the block would end at a wrong size.
    _punch.Complete();
    // This scales the house alone, whereas RemoveBlock scales the whole block, so the two tweens
    // never compete for one scale.
    _punch = PunchScale(*_house, strength, seconds, /*vibration=*/1, /*elasticity=*/0.2f);
}
}
