#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta::TownMerge
{
class Board;
class TownMergeBlock;

// What lies below a pixel of the screen, as the main camera sees it now.
class BoardPointer
{
public:
    struct Placement
    {
        Vector3Int Coordinates{0};
        bool IsOnSpot = false; // of the water, where a house may stand
    };

    BoardPointer(const Board& board, Vector2 pixel) : _board(board), _pixel(pixel) {}

    // Null over open water.
    TownMergeBlock* GetBlockUnderCursor() const;
    // The same, but a finger that is right on something seen through a house means that.
    TownMergeBlock* GetTouchedBlock() const;
    Vector3 CursorHitPointOnPlane() const;
    // The first free cell over the water there, from the surface on or from the layer above it. `lifted` is in no cell.
    Placement GetPlacement(bool getPositionAbove, const TownMergeBlock* lifted = nullptr) const;

private:
    const Board& _board;
    Vector2 _pixel;
};
}
