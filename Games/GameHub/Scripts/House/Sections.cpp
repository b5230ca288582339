/*
 * Builds the floor and walls of the house's cells and switches each cell between its model and a
 * vacant lot. `SetupFloorAndWalls` comes first, as it stores the style from which `UpdateWalls`
 * later picks its prefabs. Whatever `UpdateWalls` creates is recorded in `_walls`, so that the
 * next call can remove it.
 */
#include "Games/GameHub/Scripts/House/Sections.h"

#include "Engine/Math/Quaternion.h"

#include <utility>

namespace Corvalenta::GameHub
{
COMPONENT(HousePlayerNameDisplayBehaviour, Component, _nameLabel)
COMPONENT(FloorBehaviour, Component, _floorPrefabs)
FIELDS(WallSet, FullWall, LowWall, DoorWall, HallwayEndContent)
COMPONENT(SectionWallsBehaviour, Component, _wallsets, _noWalls, _moveTopWallLeft, _moveTopWallRight, _strechTopWall,
          _wallParent)
COMPONENT(HouseSection, Component, _coordinates, _model, _vacantLot, _walls, _floor)
COMPONENT(HallwayBehaviour, HouseSection)

void SectionWallsBehaviour::UpdateWalls(const HouseState& house, WallKind top, WallKind left, WallKind right)
{
    if (_noWalls)
    {
        return;
    }
    // The list is emptied before the new walls are added to it, so it never holds a destroyed one.
    for (const Ref<Node>& wall : std::exchange(_walls, {}))
    {
        Destroy(*wall);
    }

    if (Node* const wall = AddWall(top, 0))
    {
        // Moving only right gives 0.228, only left gives -0.228, and both together cancel out to
        // 0.
        const float shift = (_moveTopWallRight ? WALL_DEPTH : 0) - (_moveTopWallLeft ? WALL_DEPTH : 0);
        wall->SetPosition(wall->Position() + Axis::Right * shift);
        if (_strechTopWall)
        {
            wall->SetLocalScale(wall->LocalScale() + Axis::Right * (WALL_DEPTH / 2));
            AddHallwayEndContent(house);
        }
    }
    AddWall(left, 270);
    AddWall(right, 90);
}

Node* SectionWallsBehaviour::AddWall(WallKind kind, float yaw)
{
    if (kind == WallKind::None)
    {
        return nullptr;
    }
    const WallSet& set = OfStyle(_wallsets, _styleIndex);
    // `None` has already returned above, so the last case can only be `Door`.
    const Template<Node>& prefab = kind == WallKind::Full  ? set.FullWall
                                   : kind == WallKind::Low ? set.LowWall
                                                           : set.DoorWall;
    Node& wall = prefab.Instantiate(*_wallParent);
    wall.SetLocalRotation(FromEuler(0, yaw, 0));
    wall.SetLayerOfSubtree(_wallParent->Layer());
    _walls.emplace_back(wall);
    return &wall;
}

void SectionWallsBehaviour::AddHallwayEndContent(const HouseState& house)
{
    if (const Template<Node>& prefab = OfStyle(_wallsets, _styleIndex).HallwayEndContent)
    {
        Node& content = prefab.Instantiate(GetNode());
        if (const auto* const name = content.Get<HousePlayerNameDisplayBehaviour>())
        {
            name->Setup(house);
        }
        // Hangs on the section and not on `_wallParent`, but is listed with the walls so that the
        // next `UpdateWalls` destroys it too.
        _walls.emplace_back(content);
    }
}

void HouseSection::SetupFloorAndWalls(const HouseState& house)
{
    _floor->Setup(house);
    _walls->Setup(house);
}

void HouseSection::SetAccessible(bool isAccessible)
{
    _isAccessible = isAccessible;
    _model->SetActive(isAccessible);
    _vacantLot->SetActive(!isAccessible);
}

bool HouseSection::LiesFrom(const HouseSection& other, int x, int z) const
{
    // With `other` at x 2, z 1, `IsLeftNeighborTo` passes -1 and 0, which matches only a section
    // at x 1, z 1.
    return _coordinates.x == other._coordinates.x + x && _coordinates.z == other._coordinates.z + z;
}
}
