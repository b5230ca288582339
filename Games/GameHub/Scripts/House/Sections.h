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
// The entry for a style; the index wraps, also a negative one. The list must not be empty.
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

// The walls of one style. Their roots stand in the middle of the cell, where they are turned, and a root's scale along
// x is the wall's width.
struct WallSet
{
    Template<Node> FullWall;
    Template<Node> LowWall;
    Template<Node> DoorWall;
    Template<Node> HallwayEndContent; // may be missing

    void Fields(FieldVisitor& visit);
};

// The walls of a section. The side that faces the camera never has one.
class SectionWallsBehaviour final : public Component
{
public:
    static constexpr float WALL_DEPTH = 0.228f;

    void Fields(FieldVisitor& visit) override;
    void Setup(const HouseState& house) { _styleIndex = house.StyleIndex(); }
    // Makes all of them anew, on the layer of their parent.
    void UpdateWalls(const HouseState& house, WallKind top, WallKind left, WallKind right);

private:
    // Null for no wall.
    Node* AddWall(WallKind kind, float yaw);
    void AddHallwayEndContent(const HouseState& house);

    std::vector<WallSet> _wallsets;
    bool _noWalls = false;
    bool _moveTopWallLeft = false;
    bool _moveTopWallRight = false;
    bool _strechTopWall = false; // it also gets the hallway's end content
    Ref<Node> _wallParent;

    std::vector<Ref<Node>> _walls;
    int _styleIndex = 0;
};

// A cell of the house: a room or a hallway.
class HouseSection : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // It counts as built.
    bool IsAccessible() const { return _isAccessible; }
    SectionWallsBehaviour& Walls() const { return *_walls; }

    bool IsLeftNeighborTo(const HouseSection& other) const { return LiesFrom(other, -1, 0); }
    bool IsRightNeighborTo(const HouseSection& other) const { return LiesFrom(other, 1, 0); }
    bool IsTopNeighborTo(const HouseSection& other) const { return LiesFrom(other, 0, 1); }
    bool IsBottomNeighborTo(const HouseSection& other) const { return LiesFrom(other, 0, -1); }

protected:
    void SetupFloorAndWalls(const HouseState& house);
    // The model is shown while it is, and the vacant lot while it is not.
    void SetAccessible(bool isAccessible);
    Node& Model() const { return *_model; }

private:
    bool LiesFrom(const HouseSection& other, int x, int z) const;

    Vector3Int _coordinates{0}; // y is never compared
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
