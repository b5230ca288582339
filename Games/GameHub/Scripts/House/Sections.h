#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

#include <vector>

namespace Corvalenta::GameHub
{
// The entry for a style. An index outside the list wraps around, negative ones too. The list must not be empty.
template <class T>
const T& OfStyle(const std::vector<T>& styles, int styleIndex)
{
    const int count = static_cast<int>(styles.size());
    return styles.at(count > 0 ? (styleIndex % count + count) % count : 0);
}

class HousePlayerNameDisplayBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const HouseState& house) const { _nameLabel->SetText(house.DisplayName()); }

private:
    Ref<WorldText> _nameLabel;
};

class FloorBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const HouseState& house) const { OfStyle(_floorPrefabs, house.StyleIndex()).Instantiate(GetNode()); }

private:
    std::vector<Template<Node>> _floorPrefabs;
};

enum class WallKind
{
    None,
    Full,
    Low,
    Door
};

// The walls of one style. The root of each wall must stand in the middle of the cell, because it is turned there. Its
// scale along x is the width of the wall.
struct WallSet
{
    Template<Node> FullWall;
    Template<Node> LowWall;
    Template<Node> DoorWall;
    Template<Node> HallwayEndContent; // optional, such as a sign with the house's name

    void Fields(FieldVisitor& visit);
};

// The walls around a section. The top wall is the one farthest from the camera. On the near side, a section has no wall
// of its own.
class SectionWallsBehaviour final : public Component
{
public:
    static constexpr float WALL_DEPTH = 0.228f;

    void Fields(FieldVisitor& visit) override;
    void Setup(const HouseState& house) { _styleIndex = house.StyleIndex(); }
    // Replaces all walls. The new ones are on the same layer as their parent.
    void UpdateWalls(const HouseState& house, WallKind top, WallKind left, WallKind right);

private:
    // Null if `kind` is `None`.
    Node* AddWall(WallKind kind, float yaw);
    void AddHallwayEndContent(const HouseState& house);

    std::vector<WallSet> _wallsets;
    // No section of the house sets the next three.
    bool _noWalls = false;
    bool _moveTopWallLeft = false;
    bool _moveTopWallRight = false;
    bool _strechTopWall = false; // also puts the content for the end of a hallway there
    Ref<Node> _wallParent;

    std::vector<Ref<Node>> _walls;
    int _styleIndex = 0;
};

// A cell of the house: a room or a hallway.
class HouseSection : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // True for a room that has been bought, and for a hallway that is built.
    bool IsAccessible() const { return _isAccessible; }
    SectionWallsBehaviour& Walls() const { return *_walls; }

    bool IsLeftNeighborTo(const HouseSection& other) const { return LiesFrom(other, -1, 0); }
    bool IsRightNeighborTo(const HouseSection& other) const { return LiesFrom(other, 1, 0); }
    bool IsTopNeighborTo(const HouseSection& other) const { return LiesFrom(other, 0, 1); }
    bool IsBottomNeighborTo(const HouseSection& other) const { return LiesFrom(other, 0, -1); }

protected:
    void SetupFloorAndWalls(const HouseState& house);
    // Shows the model if the section is accessible, else the vacant lot.
    void SetAccessible(bool isAccessible);
    Node& Model() const { return *_model; }

private:
    bool LiesFrom(const HouseSection& other, int x, int z) const;

    Vector3Int _coordinates{0}; // in cells; only x and z matter
    Ref<Node> _model;
    Ref<Node> _vacantLot;
    Ref<SectionWallsBehaviour> _walls;
    Ref<FloorBehaviour> _floor;

    bool _isAccessible = false;
};

class HallwayBehaviour final : public HouseSection
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const HouseState& house) { SetupFloorAndWalls(house); }
    void SetBuiltState(bool isBuilt) { SetAccessible(isBuilt); }
};
}
