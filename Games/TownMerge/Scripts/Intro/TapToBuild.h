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

    bool _tapsHitBlocks = false;
    std::vector<BlockTemplate> _houseTemplates; // each new piece is one of these, by chance
    std::vector<Ref<Node>> _materialSlots;
    Template<Node> _material;
    int _materialSlotHeight = 2;
    float _materialSlotOffset = 0.5f;
    Curve _materialFlyCurve;

    std::deque<Ref<Node>> _topMaterials;
    std::vector<Ref<Node>> _lowerMaterials;
};
}
