#pragma once

#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <optional>

namespace Corvalenta
{
class CameraDrag;
}

namespace Corvalenta
{
struct Finger;
}

namespace Corvalenta::TownMerge
{
class BoardPointer;

// Turns the touches of one finger into moves on the board: it raises land, empties crates, merges by a tap or a hold,
// and drags.
class BoardTouch final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;
    void Listen();

    // The block in the player's hand, or null.
    TownMergeBlock* SelectedBlock() const { return _selectedBlock.Get(); }
    // Does what lifting the finger from the selected block does: without a drag that counts as a tap.
    void DropSelectedBlock();
    // Takes the block out of the player's hand, if it is there, because a merge takes it away.
    void LetGoOf(const TownMergeBlock& block);

private:
    // Whether this finger's event counts, and if so remembers its position. Only the first finger counts, and not over
    // a screen, nor if it came down on one.
    bool Hears(const Finger& finger);
    void HandleFingerDown(const Finger& finger);
    void HandleFingerUpdate(const Finger& finger);
    void HandleFingerUp(const Finger& finger);

    void PickUp(TownMergeBlock& block);
    void Raise(TownMergeBlock& tile);
    void Hold(TownMergeBlock& block);
    // Whether the finger has moved far enough to drag the block that it has touched.
    bool IsPulled(const TownMergeBlock& block) const;
    void BeginDrag(TownMergeBlock& block);
    void Drag(TownMergeBlock& block);
    void DropDragged(TownMergeBlock& block);
    void SettleHouse(TownMergeBlock& block);

    // Where the cursor is shown during a drag, and whether the block could be dropped there.
    struct Aim
    {
        Vector3 Position{0};
        bool IsPositive = true;
    };
    Aim AimWith(const TownMergeBlock& held) const;
    // The cell over the water below the finger that the house may be dropped into. Nothing if there is no spot for a
    // house, or if the spot is kept for a crate or the worker.
    std::optional<Vector3Int> FindWaterCell(const TownMergeBlock& house) const;
    // Whether `held` may change places with `block`.
    bool BlockCanBeSwapped(const TownMergeBlock& held, const TownMergeBlock& block) const;
    void ShowCursor(const Aim& aim);
    BoardPointer Pointer() const;

    Ref<CameraDrag> _cameraDrag;
    Ref<Node> _cursor;
    Ref<Node> _cursorPositive;
    Ref<Node> _cursorNegative;

    std::optional<int> _finger; // the id of the only finger that counts
    Vector2 _pointer{0};        // where the finger is on the screen, in pixels
    Ref<TownMergeBlock> _selectedBlock;
    Vector2 _tapDownScreenPosition{0};
    double _fingerDownTime = 0; // by the clock
    bool _dragging = false;
    Routine _mergeRoutine;
    Routine _depositRoutine;
    bool _raisedFirstThreeNewLandPiecesSent = false;
};
}
