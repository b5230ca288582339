/*
 * Turns taps in the intro into houses, paid for with timber from piles.
 * CreateBuildingMaterialsToSlots has to fill the piles first; after that Build takes a piece from
 * the top layer, lets it fly to the cell and puts a house there. The pieces are kept in two lists,
 * the top layer that is used up and the layers below it, and RefillPiles moves the second into the
 * first whenever the top runs out.
 */
#include "Games/TownMerge/Scripts/Intro/TapToBuild.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/TownMerge/Scripts/Analytics/ITownMergeAnalyticsController.h"
#include "Games/TownMerge/Scripts/Board/BoardPointer.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlockHouse.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

#include <utility>

namespace Corvalenta::TownMerge
{
COMPONENT(TapToBuild, Component, PreventTapToBuild, _tapsHitBlocks, _houseTemplates, _materialSlots, _material,
          _materialSlotHeight, _materialSlotOffset, _materialFlyCurve)

void TapToBuild::CreateBuildingMaterialsToSlots()
{
    for (const Ref<Node>& slot : _materialSlots)
    {
        for (int layer = 0; layer < _materialSlotHeight; ++layer)
        {
            Node& piece = CreateMaterial(*slot, _materialSlotOffset * static_cast<float>(layer));
            // With a height of 2 and an offset of 0.5, layer 0 lies at 0 and goes to the lower
            // list, and layer 1 lies at 0.5 and goes to the top list.
            if (layer == _materialSlotHeight - 1)
            {
                _topMaterials.emplace_back(piece);
            }
            else
            {
                _lowerMaterials.emplace_back(piece);
            }
        }
    }
}

Node& TapToBuild::CreateMaterial(Node& slot, float height)
{
    Random& random = GetRandom();
    const Vector3Int tilt{random.Int(-2, 2), random.Int(-3, 3), random.Int(-2, 2)}; // degrees
    Node& piece = _material.Instantiate(slot);
    piece.SetLocalPose({Axis::Up * height, FromEuler(Vector3(tilt))});
    return piece;
}

Ref<Node> TapToBuild::DepositBuildingMaterial()
{
    if (_topMaterials.empty())
    {
        return nullptr;
    }
    const Ref<Node> piece = _topMaterials.front();
    _topMaterials.pop_front();
    // A refill may still be lifting this piece, and the jump that follows would compete with that
    // tween.
    CompleteTweens(*piece);
    Play(Effect::DisappearSmall, piece->Position());
    // Refilled as soon as the last piece is taken, so that the next tap finds a new top layer.
    if (_topMaterials.empty())
    {
        RefillPiles();
    }
    return piece;
}

void TapToBuild::RefillPiles()
{
    // The list is emptied before the loop, so the new bottom pieces made below are the only ones
    // in it afterwards.
    for (const Ref<Node>& piece : std::exchange(_lowerMaterials, {}))
    {
        // The next line reads the height the piece has now. Without completing an unfinished rise,
        // the piece would end up too low.
        CompleteTweens(*piece);
        LocalMoveYTo(*piece, piece->LocalPosition().y + _materialSlotOffset, 0.5);
        _topMaterials.push_back(piece);
    }
    for (const Ref<Node>& slot : _materialSlots)
    {
        // Starts one offset below the pile and rises to 0, in step with the piece above it, which
        // goes from 0 to 0.5 by default.
        Node& piece = CreateMaterial(*slot, -_materialSlotOffset);
        LocalMoveYTo(piece, 0, 0.5);
        _lowerMaterials.emplace_back(piece);
    }
}

Vector3Int TapToBuild::PlacementCoordinates(const BoardPointer& pointer) const
{
    // When taps don't hit blocks, a house under the finger is ignored and the placement on the
    // board decides.
    const TownMergeBlock* const under = _tapsHitBlocks ? pointer.GetBlockUnderCursor() : nullptr;
    return under ? GetBoard().GetFreeVerticalPosition(under->Coordinates)
                 : pointer.GetPlacement(/*getPositionAbove=*/false).Coordinates;
}

Task<> TapToBuild::Build(Vector3Int cell)
{
    const Vector3 appearPoint = GetBoard().PositionOf(cell) + Axis::Up * 3.0f;
    // Without piles there is no flight, and the house is created at once.
    if (const Ref<Node> material = DepositBuildingMaterial())
    {
        Node& smoke = *material->FindBelow("Particle Smoke Trail");
        smoke.SetActive(true);
        co_await JumpTo(*material, appearPoint, 2, 0.2).Eased(_materialFlyCurve);
        // The smoke is moved to this node before the timber is destroyed, or the trail would
        // vanish with it.
        smoke.SetParent(&GetNode());
        Destroy(*material);
    }

    // Look for a free cell again: a quick second tap may have filled this one while the material was in the air.
    cell = GetBoard().GetFreeVerticalPosition(cell);
    TownMergeBlock& block = GetBoard().CreateNewBlock(GetRandom().Pick(_houseTemplates), appearPoint, cell);
    // Compares exact totals, so it has to run right after each new block; a skipped total would
    // never be reported.
    SendPlacedBlocks();
    block.House->SetUp(GetBoard(), /*generateCoins=*/false);
    block.House->Dressing().SetNewAsNewBlock();
    GetBoard().CheckHouseBlocks();
    // Height 0 is the level of the water, so the lowest house splashes and the ones above it land
    // on a house.
    Play(cell.y == 0 ? Effect::WaterSplash : Effect::HousePlacement, GetBoard().PositionOf(cell));
}

// The settler's own block is counted among the placed blocks too.
void TapToBuild::SendPlacedBlocks() const
{
    switch (GetBoard().Blocks().size())
    {
    case 2:
        return Services().Analytics.SendIntroPlacedTwoBlocks();
    case 10:
        return Services().Analytics.SendIntroPlacedTenBlocks();
    case 30:
        return Services().Analytics.SendIntroPlacedThirtyBlocks();
    default:
        return;
    }
}
}
