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
        bool IsOnSpot = false; // whether the finger is on a spot on the water that takes a house
    };

    BoardPointer(const Board& board, Vector2 pixel) : _board(board), _pixel(pixel) {}

    // The block that is seen below the pixel, or null over open water.
    TownMergeBlock* GetBlockUnderCursor() const;
    // Like `GetBlockUnderCursor`, but if a house hides something right below the finger that waits for the player, such
    // as an item, that is returned instead of the house, which `SeeThrough` turns to glass.
    TownMergeBlock* GetTouchedBlock() const;
    // The point of the water's surface below the pixel.
    Vector3 CursorHitPointOnPlane() const;
    // The lowest free cell of the column below the pixel, from the water's surface up, or from one layer higher with
    // `getPositionAbove`. The cell of `lifted`, the block in the player's hand, counts as free.
    Placement GetPlacement(bool getPositionAbove, const TownMergeBlock* lifted = nullptr) const;

private:
    const Board& _board;
    Vector2 _pixel;
};
}
