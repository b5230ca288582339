#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Shared/Scripts/Town/BlockDirection.h"

#include <array>
#include <map>
#include <optional>
#include <span>
#include <vector>

namespace Corvalenta::Shared
{
class TownHouse;

// What a `TownHouse` has to know about the town in which it stands. The game implements this.
class ITown
{
public:
    // Null if there is no house in that cell.
    virtual TownHouse* GetHouseBlock(Vector3Int cell) const = 0;
    // Whether something fills the cell, on which the supports of a house above can stand.
    virtual bool IsCellFilled(Vector3Int cell) const = 0;

protected:
    ~ITown() = default;
};

// A block with edges of length 1 that chooses its looks ("dresses") by its neighbours, so that blocks join into
// terraces and towers. A block is either ground, or a storey with a roof, a door, windows and supports. Its template
// may lack any of these parts. Most random choices are made only at the first dressing after `SetUp` or
// `SetNewAsNewBlock`, while the house counts as new, so that later changes of the town do not shuffle its looks.
class TownHouse final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Must be called after every change of a town, with all its houses and their `Coordinates` up to date. Links each
    // house to its neighbours, then dresses them all in the given order.
    static void DressAll(std::span<TownHouse* const> houses);

    // `town` must outlive the house.
    void SetUp(const ITown& town);
    // Must be called when the player has dropped the house at a new place. Removes everything from its sides, and lets
    // the next dressing choose its looks again.
    void SetNewAsNewBlock();
    // The neighbour at the time of the last dressing. Null if there was none.
    TownHouse* Neighbor(BlockDirection direction) const;
    bool IsGround() const { return Coordinates.y == _yOffset; }

    // `ShowHousePreview` and `ShowGroundPreview` show a simplified block while the player drags it.
    void ShowHousePreview();
    void ShowGroundPreview();

    // Must be called when the house loses the block below it. Adds a support at `cell`, unless one stands there
    // already.
    void ActivateSupport(Vector3Int cell);
    // Removes all supports, for a house that the player lifts.
    void ClearSupports();

    // The part of the house's own door that turns. Null if the house has no door.
    Node* GetDoor() const;
    // The house through whose door the inhabitants come and go, which may be this house. Null if there is no such door.
    TownHouse* DoorHouse();
    // The house whose door the inhabitants used when this house was new, even if that door has been built over since.
    TownHouse* ClosestDoorBlock() const { return _closestDoorBlock.Get(); }
    Vector3 FloorPosition() const;
    // The place in front of the house's own door, or the middle of its floor if it has no door.
    Vector3 GetDoorWalkPoint() const;
    void OpenMyDoor() const;

    Vector3Int Coordinates{0};
    // Raised when this house has been dressed as a new storey. Its door exists by then, so somebody can move in.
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
    // Finds the door that the inhabitants use. Returns true if a house on the same level has one, so that this house
    // needs none.
    bool FindNeighborsDoor();
    void DecorateSides(bool needsDoor);
    // Adds supports down to the next filled cell, or into the water. If there are more than needed, each call removes
    // one.
    void CheckForSupport();
    // A support at level 0 also gets a foot, which reaches into the water.
    void AddSupport(int depth);
    Node* Attach(const Prop& prop, BlockDirection side);
    void ClearSide(BlockDirection side);
    void HideRoof();
    void HideDecorations();
    void HideAllParts();
    bool IsFirstStorey() const { return Coordinates.y == _yOffset + 1; }
    bool IsUpperStorey() const { return Coordinates.y > _yOffset + 1; }

    int _yOffset = -1; // the level of the ground
    float _chimneyChance = 0.28f;
    bool _keepsChimney = false;       // whether dressing the house again leaves the chimney standing
    float _ornamentChance = 0.2f;     // on upper storeys, for each free side without a rope
    float _firstOrnamentShare = 0.5f; // share of `_singA` among the ornaments; the others are `_singB`
    float _balconyChance = 0.5f;      // on upper storeys, for each free side without a window
    // Whether lifting the house hides its bottom edges, and dropping it hides its piers, ropes, props and chimney.
    bool _stripsWhenMoved = true;

    // Nodes of the template that are shown and hidden. Lists with one entry for each side are in the order of
    // `BlockSides`.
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
    // Assets of which the house adds copies to its sides. They are modelled for the front. A door has the nodes "Door",
    // which turns when it opens, and "Walk Point".
    Prop _door;
    Prop _window;
    Prop _balcony;
    Prop _singA; // the ornaments, such as a sign and a lantern
    Prop _singB;
    Prop _support;

    const ITown* _town = nullptr;
    std::array<Ref<TownHouse>, BlockDirectionCount> _neighbors;
    std::array<Part, BlockSides.size()> _sideProps;
    std::array<Part, BlockSides.size()> _ornaments;
    std::map<int, Part> _supports; // by their depth below the house, in cells
    Part _doorFrame;               // the door, which is also one of `_sideProps`
    Ref<TownHouse> _closestDoorBlock;
    bool _isNew = false;
    bool _hasHadPier = false;
};
}
