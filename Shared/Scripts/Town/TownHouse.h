#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Shared/Scripts/Town/BlockDirection.h"

#include <array>
#include <optional>
#include <span>
#include <vector>

namespace Corvalenta::Shared
{
class TownHouse;

// What houses ask of the game in whose town they stand.
class ITown
{
public:
    // Null where there is none.
    virtual TownHouse* GetHouseBlock(Vector3Int cell) const = 0;
    // Whether supports end on it.
    virtual bool IsCellFilled(Vector3Int cell) const = 0;

protected:
    ~ITown() = default;
};

// A block of one unit that dresses itself from its neighbours: as ground, or as a storey with a roof, a door, windows
// and supports, so that blocks join into terraces and towers. Its template may lack any part. Chance decides only
// while the house is new: from `SetUp` or `SetNewAsNewBlock` to its next dressing.
class TownHouse final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // After every change of a town: links all houses to their neighbours, then dresses them in order. Their
    // `Coordinates` are up to date.
    static void DressAll(std::span<TownHouse* const> houses);

    // The town outlives the house.
    void SetUp(const ITown& town);
    // For one that was dropped: it loses what hangs on its sides.
    void SetNewAsNewBlock();
    // As of the last dressing; null where there is none.
    TownHouse* Neighbor(BlockDirection direction) const;
    bool IsGround() const { return Coordinates.y == _yOffset; }

    // Its looks while it is dragged.
    void ShowHousePreview();
    void ShowGroundPreview();

    // For a house from below which a block is taken. Cells are world positions here.
    void ActivateSupport(Vector3Int cell);
    // For one that is lifted.
    void ClearSupports();

    // The leaf of its own door; null without one.
    Node* GetDoor() const;
    // The house by whose door its people come and go, maybe itself; null where there is no such door.
    TownHouse* DoorHouse();
    // The one whose door that was when this house was new, even if the door has been built over since.
    TownHouse* ClosestDoorBlock() const { return _closestDoorBlock.Get(); }
    Vector3 FloorPosition() const;
    // In front of its own door; without one, the middle of its floor.
    Vector3 GetDoorWalkPoint() const;
    void OpenMyDoor() const;

    Vector3Int Coordinates{0};
    // It has been dressed as a new storey, with its door: the moment for somebody to move in.
    Event<> DressedAsNew;

private:
    using Part = Ref<Node>;
    using Prop = std::optional<Template<Node>>;

    void LinkNeighbors();
    void SetBlockProps();
    void DressGround();
    void DressStorey();
    void DressRoof();
    void ChooseSingleRoof();
    void HangRopeOrOrnament(BlockDirection side);
    // True if a house beside it has a door, so that it needs none.
    bool FindNeighborsDoor();
    void DecorateSides(bool needsDoor);
    // Down to the next block, or into the water. Of those that are too many, one goes with each dressing.
    void CheckForSupport();
    Node& AddSupport(Vector3 position);
    Node* Attach(const Prop& prop, BlockDirection side);
    void ClearSide(BlockDirection side);
    void HideRoof();
    void HideDecorations();
    void HideAllParts();
    bool IsFirstStorey() const { return Coordinates.y == _yOffset + 1; }
    bool IsUpperStorey() const { return Coordinates.y > _yOffset + 1; }

    int _yOffset = -1; // the level of the ground
    float _chimneyChance = 0.28f;
    bool _keepsChimney = false; // beyond the next dressing
    float _ornamentChance = 0.2f;
    float _firstOrnamentShare = 0.5f;
    float _balconyChance = 0.5f;
    // Lifting hides its bottom edges, and dropping clears its pier, ropes and props.
    bool _stripsWhenMoved = true;

    // Nodes of the template that are shown and hidden. Lists of four go by `BlockSides`.
    Part _ground;
    Part _houseBase;
    Part _bodyColor;
    Part _chimney;
    Part _singleRoof;
    Part _singleRoofB;
    Part _singleRoofC;
    std::vector<Part> _piers;
    std::vector<Part> _roofEdges;
    std::vector<Part> _bottomEdges;
    std::vector<Part> _ropes;
    std::vector<Part> _roofProps;
    std::vector<Part> _groundProps;
    // Assets that are copied, modelled on the front. A door has the nodes "Door", its leaf, and "Walk Point".
    Prop _door;
    Prop _window;
    Prop _balcony;
    Prop _singA;
    Prop _singB;
    Prop _support;

    const ITown* _town = nullptr;
    std::array<Ref<TownHouse>, BlockDirectionCount> _neighbors;
    std::array<Part, BlockSides.size()> _sideProps;
    std::array<Part, BlockSides.size()> _ornaments;
    std::vector<Part> _supports;
    Part _doorFrame; // one of the side props
    Ref<TownHouse> _closestDoorBlock;
    bool _isNew = false;
    bool _hasHadPier = false;
};
}
