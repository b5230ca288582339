#pragma once

#include "Engine/Math/Curve.h"
#include "Games/TownMerge/Scripts/Board/Board.h"

#include <deque>
#include <vector>

namespace Corvalenta::TownMerge
{
class BoardPointer;

// In the intro, each tap throws timber from the piles onto the water, where it becomes a piece of a town on stilts.
class TapToBuild final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;

    void CreateBuildingMaterialsToSlots();
    // The cell for the next piece: on top of the column below the finger, or else on the water.
    Vector3Int PlacementCoordinates(const BoardPointer& pointer) const;
    Task<> Build(Vector3Int cell);

    bool PreventTapToBuild = false;

private:
    // Takes a piece off the piles, which are refilled from below when their top layer is used up. Null if the scene has
    // no piles.
    Ref<Node> DepositBuildingMaterial();
    void RefillPiles();
    Node& CreateMaterial(Node& slot, float height);
    void SendPlacedBlocks() const;

    bool _tapsHitBlocks = false;                // whether a tap on a house builds on top of its column
    std::vector<BlockTemplate> _houseTemplates; // each tap builds one of these, by chance
    std::vector<Ref<Node>> _materialSlots;      // the places of the piles
    Template<Node> _material;
    int _materialSlotHeight = 2;      // pieces in a pile
    float _materialSlotOffset = 0.5f; // from one piece to the next above it
    Curve _materialFlyCurve;

    std::deque<Ref<Node>> _topMaterials;
    std::vector<Ref<Node>> _lowerMaterials;
};
}
