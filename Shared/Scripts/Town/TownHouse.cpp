/*
 * Dresses blocks by showing and hiding nodes of their template, and by attaching copies of assets
 * to their sides. `DressAll` first links all houses and then sends each one through
 * `SetBlockProps`, which branches into ground or storey. `_isNew` steers both branches: it is set
 * by `SetUp` and `SetNewAsNewBlock`, opens most of the random choices, and is cleared at the end
 * of the dressing. Later dressings mainly adapt edges, roofs, ropes and supports to the
 * neighbours. Doors spread through `_closestDoorBlock`, which a new house takes from the house
 * below or beside it.
 */
#include "Shared/Scripts/Town/TownHouse.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Shared/Scripts/Town/SpeechBubble.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Shared
{
namespace
{
constexpr float WindowChance = 0.5f;
constexpr float RoofPropChance = 0.4f;
constexpr float GroundPropChance = 0.4f;
constexpr float BodyColorChance = 0.2f;

// The sides must have the lowest values in `BlockDirection`, since this index serves both
// `_neighbors`, with room for all directions, and arrays with room for the sides only.
std::size_t IndexOf(BlockDirection direction)
{
    return static_cast<std::size_t>(direction);
}

Ref<Node> On(const std::vector<Ref<Node>>& parts, BlockDirection side)
{
    return IndexOf(side) < parts.size() ? parts[IndexOf(side)] : nullptr;
}

bool IsShown(const Ref<Node>& part)
{
    return part && part->IsSelfActive();
}

void Show(const Ref<Node>& part, bool isShown)
{
    if (part)
    {
        part->SetActive(isShown);
    }
}

void ShowAll(const std::vector<Ref<Node>>& parts, bool isShown)
{
    for (const Ref<Node>& part : parts)
    {
        Show(part, isShown);
    }
}

void ShowOneByChance(const std::vector<Ref<Node>>& parts, float chance, Random& random)
{
    if (!parts.empty() && random.Chance(chance))
    {
        Show(random.Pick(parts), true);
    }
}

void Remove(const Ref<Node>& part)
{
    if (part)
    {
        Destroy(*part);
    }
}
}

COMPONENT(TownHouse, Component, _yOffset, _chimneyChance, _keepsChimney, _ornamentChance, _firstOrnamentShare,
          _balconyChance, _stripsWhenMoved, Optional(_ground), Optional(_houseBase), Optional(_bodyColor),
          Optional(_chimney), Optional(_singleRoof), Optional(_singleRoofB), Optional(_singleRoofC), _piers, _roofEdges,
          _bottomEdges, _ropes, _roofProps, _groundProps, _door, _window, _balcony, _singA, _singB, _support)

void TownHouse::DressAll(std::span<TownHouse* const> houses)
{
    for (TownHouse* house : houses)
    {
        house->LinkNeighbors();
    }
    // A new upper storey copies the door house of the storey below, so lower houses must come
    // earlier in the span, or it copies what was there before.
    for (TownHouse* house : houses)
    {
        house->SetBlockProps();
    }
}

void TownHouse::SetUp(const ITown& town)
{
    _town = &town;
    _isNew = true;
}

void TownHouse::SetNewAsNewBlock()
{
    _isNew = true;
    for (const BlockDirection side : BlockSides)
    {
        ClearSide(side);
    }
}

TownHouse* TownHouse::Neighbor(BlockDirection direction) const
{
    return _neighbors[IndexOf(direction)].Get();
}

void TownHouse::ShowHousePreview()
{
    HideAllParts();
    Show(_houseBase, true);
    ShowAll(_roofEdges, true);
}

void TownHouse::ShowGroundPreview()
{
    HideAllParts();
    Show(_ground, true);
}

void TownHouse::ActivateSupport(Vector3Int cell)
{
    if (_support)
    {
        AddSupport(Coordinates.y - cell.y);
    }
}

void TownHouse::ClearSupports()
{
    if (_stripsWhenMoved)
    {
        ShowAll(_bottomEdges, false);
    }
    for (const auto& [depth, support] : std::exchange(_supports, {}))
    {
        Remove(support);
    }
}

Node* TownHouse::GetDoor() const
{
    return _doorFrame ? _doorFrame->FindBelow("Door") : nullptr;
}

TownHouse* TownHouse::DoorHouse()
{
    if (_doorFrame)
    {
        return this;
    }
    return _closestDoorBlock && _closestDoorBlock->_doorFrame ? _closestDoorBlock.Get() : nullptr;
}

Vector3 TownHouse::FloorPosition() const
{
    return GetNode().Position() - Axis::Up * 0.5f;
}

Vector3 TownHouse::GetDoorWalkPoint() const
{
    const Node* const point = _doorFrame ? _doorFrame->FindBelow("Walk Point") : nullptr;
    return point ? point->Position() : FloorPosition();
}

void TownHouse::OpenMyDoor() const
{
    if (Node* const door = GetDoor())
    {
        // An opening that still runs would shut the door in front of the next villager.
        KillTweens(*door);
        Sequence(*door)
            .Append(LocalRotateTo(*door, {0, 90, 0}, 0.5))
            .AppendInterval(1)
            .Append(LocalRotateTo(*door, {0, 0, 0}, 0.1));
    }
}

void TownHouse::LinkNeighbors()
{
    for (int index = 0; index < BlockDirectionCount; ++index)
    {
        // The index must match `IndexOf`, by which `Neighbor` reads the array. `_town` is null
        // before `SetUp`, so that has to come first.
        _neighbors[index] = _town->GetHouseBlock(Coordinates + ToVector3Int(BlockDirectionByIndex(index)));
    }
}

void TownHouse::SetBlockProps()
{
    if (_isNew && _stripsWhenMoved)
    {
        HideDecorations();
    }
    Show(_ground, IsGround());
    Show(_houseBase, !IsGround());
    for (const BlockDirection side : BlockSides)
    {
        Show(On(_bottomEdges, side), IsFirstStorey() && !Neighbor(side));
    }
    if (IsGround())
    {
        DressGround();
    }
    else
    {
        DressStorey();
    }
    // The exchange stands left of `&&` so that it also clears the flag of a ground block. The flag
    // is already false when the event is raised, so a listener that dresses the town again does
    // not get new looks.
    if (std::exchange(_isNew, false) && Coordinates.y > _yOffset)
    {
        DressedAsNew.Raise();
    }
}

void TownHouse::DressGround()
{
    HideRoof();
    using enum BlockDirection;
    // The sides are tried in turn until one gets a pier, so with all four free the chances are 15
    // % for the front, 12.75 % for the right, about 7.2 % for the left and 6.5 % for the back.
    for (const auto& [side, chance] : {std::pair{Front, 0.15f}, {Right, 0.15f}, {Left, 0.1f}, {Back, 0.1f}})
    {
        if (Neighbor(side))
        {
            Show(On(_piers, side), false);
        }
        else if (_isNew && !_hasHadPier && GetRandom().Chance(chance))
        {
            Show(On(_piers, side), true);
            // Not reset by `SetNewAsNewBlock`, so a block that is dropped elsewhere does not draw
            // a second pier.
            _hasHadPier = true;
        }
    }
    if (_isNew && !Neighbor(Above))
    {
        ShowOneByChance(_groundProps, GroundPropChance, GetRandom());
    }
}

void TownHouse::DressStorey()
{
    DressRoof();
    for (const BlockDirection side : BlockSides)
    {
        if (Neighbor(side))
        {
            ClearSide(side);
        }
        else if (IsUpperStorey())
        {
            HangRopeOrOrnament(side);
        }
    }
    if (_isNew)
    {
        Show(_bodyColor, _bodyColor && GetRandom().Chance(BodyColorChance));
        if (GetRandom().Chance(_chimneyChance) && !Neighbor(BlockDirection::Above))
        {
            Show(_chimney, true);
        }
        // `FindNeighborsDoor` stands first because it also sets `_closestDoorBlock`, which upper
        // storeys need although they get no door of their own.
        DecorateSides(!FindNeighborsDoor() && IsFirstStorey());
    }
    if (!Neighbor(BlockDirection::Below) && _support)
    {
        CheckForSupport();
    }
}

void TownHouse::DressRoof()
{
    const bool isCovered = Neighbor(BlockDirection::Above);
    const bool isTower = !isCovered && IsUpperStorey() &&
                         std::ranges::none_of(BlockSides, [this](BlockDirection side) { return Neighbor(side); });
    if (isCovered || !_keepsChimney)
    {
        Show(_chimney, false);
    }
    for (const BlockDirection side : BlockSides)
    {
        Show(On(_roofEdges, side), !isCovered && !isTower && !Neighbor(side));
    }
    if (isTower)
    {
        ChooseSingleRoof();
        return;
    }
    ShowAll({_singleRoof, _singleRoofB, _singleRoofC}, false);
    // Draws again at each dressing while no prop is shown, so an old house can still get one.
    if (!isCovered && std::ranges::none_of(_roofProps, IsShown))
    {
        ShowOneByChance(_roofProps, RoofPropChance, GetRandom());
    }
}

void TownHouse::ChooseSingleRoof()
{
    if (!IsShown(_singleRoof) && !IsShown(_singleRoofB) && !IsShown(_singleRoofC))
    {
        // The second draw only happens if the first fails: 30 % for `_singleRoofB`, 0.7 * 0.2 = 14
        // % for `_singleRoofC` and 56 % for `_singleRoof`.
        Show(GetRandom().Chance(0.3f) ? _singleRoofB : GetRandom().Chance(0.2f) ? _singleRoofC : _singleRoof, true);
        Show(_chimney, false);
    }
}

void TownHouse::HangRopeOrOrnament(BlockDirection side)
{
    // A rope hangs between two houses with one cell between them. It belongs to the house that is dressed first.
    const TownHouse* const across = _town->GetHouseBlock(Coordinates + 2 * ToVector3Int(side));
    // Take houses at x = 0 and x = 2. The first one dressed sees no rope opposite and shows its
    // own; the second sees that rope and hides its own. Dressing them again changes nothing.
    const bool holdsRope = across && !IsShown(On(across->_ropes, GetOpposite(side)));
    Show(On(_ropes, side), holdsRope);
    if (!holdsRope && _isNew && _singA && GetRandom().Chance(_ornamentChance))
    {
        _ornaments[IndexOf(side)] = Attach(GetRandom().Chance(_firstOrnamentShare) ? _singA : _singB, side);
    }
}

bool TownHouse::FindNeighborsDoor()
{
    if (const TownHouse* const below = Neighbor(BlockDirection::Below); below && IsUpperStorey())
    {
        // The reference passes up one storey at a time: level 1 takes it from level 0, level 2
        // from level 1.
        _closestDoorBlock = below->_closestDoorBlock;
    }
    bool isFound = false;
    for (const BlockDirection side : BlockSides)
    {
        if (IsFirstStorey() && Neighbor(side) && Neighbor(side)->_doorFrame)
        {
            _closestDoorBlock = Neighbor(side);
            isFound = true;
        }
    }
    return isFound;
}

void TownHouse::DecorateSides(bool needsDoor)
{
    for (const BlockDirection side : BlockSides)
    {
        if (Neighbor(side))
        {
            continue;
        }
        Part& prop = _sideProps[IndexOf(side)];
        // Only the front and the right side can have a door. The right side comes last, and gets it if the front has
        // none.
        if (needsDoor && (side == BlockDirection::Right || (side == BlockDirection::Front && GetRandom().Chance(0.5f))))
        {
            prop = _doorFrame = Attach(_door, side);
            _closestDoorBlock = *this;
            needsDoor = false;
        }
        else if (GetRandom().Chance(WindowChance))
        {
            prop = Attach(_window, side);
        }
        else if (IsUpperStorey() && _balcony && GetRandom().Chance(_balconyChance))
        {
            // With a balcony asset and the default chance of 0.5, a free side of an upper storey
            // has a window in 50 % of cases, a balcony in 25 % and nothing in 25 %.
            prop = Attach(_balcony, side);
        }
    }
}

void TownHouse::CheckForSupport()
{
    int needed = 0;
    // From level 3 above a filled cell at level 0, the loop passes levels 2 and 1 and needs two
    // supports. With nothing below, it goes on to level 0 and needs three.
    for (Vector3Int cell = Coordinates - Vector3Int(0, 1, 0); cell.y >= 0 && !_town->IsCellFilled(cell); --cell.y)
    {
        AddSupport(++needed);
    }
    // The keys are sorted depths, so this finds the shallowest support below the needed ones. With
    // depths 1 to 4 and two needed, it removes 3 now and 4 at the next call.
    if (const auto spare = _supports.upper_bound(needed); spare != _supports.end())
    {
        Remove(spare->second);
        _supports.erase(spare);
    }
}

void TownHouse::AddSupport(int depth)
{
    const auto [place, isMissing] = _supports.try_emplace(depth);
    if (!isMissing)
    {
        return;
    }
    // Placed relative to the house, which may still be falling to its cell.
    Node& support = _support->Instantiate(GetNode());
    support.SetLocalPosition(-Axis::Up * static_cast<float>(depth));
    support.SetActive(true);
    place->second = support;
    // Equal numbers mean that the support stands on level 0; its foot then reaches to level -1.
    if (depth == Coordinates.y)
    {
        Node& foot = _support->Instantiate(support);
        foot.SetLocalPosition(-Axis::Up);
        foot.SetActive(true);
    }
}

Node* TownHouse::Attach(const Prop& prop, BlockDirection side)
{
    if (!prop)
    {
        return nullptr;
    }
    Node& copy = prop->Instantiate(GetNode());
    copy.SetRotation(ToRotation(side));
    copy.SetActive(true);
    return &copy;
}

void TownHouse::ClearSide(BlockDirection side)
{
    Remove(_sideProps[IndexOf(side)]);
    Remove(_ornaments[IndexOf(side)]);
}

void TownHouse::HideRoof()
{
    ShowAll(_roofEdges, false);
    ShowAll({_singleRoof, _singleRoofB, _singleRoofC, _chimney}, false);
}

void TownHouse::HideDecorations()
{
    for (const auto* parts : {&_piers, &_ropes, &_roofProps, &_groundProps})
    {
        ShowAll(*parts, false);
    }
    ShowAll({_bodyColor, _chimney}, false);
}

// Copies attached to the sides and the supports stay; `ClearSide` and `ClearSupports` remove
// those.
void TownHouse::HideAllParts()
{
    HideRoof();
    HideDecorations();
    ShowAll(_bottomEdges, false);
    ShowAll({_ground, _houseBase}, false);
}
}
