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

// What one finger does on the board: it raises land, empties crates, merges by a tap or a hold, and drags.
class BoardTouch final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;
    void Listen();

    // Null while nothing is held.
    TownMergeBlock* SelectedBlock() const { return _selectedBlock.Get(); }
    // As if the finger were lifted from it. Without a drag that is a tap.
    void DropSelectedBlock();
    // If it is held, it is taken out of the hand: for a block that a merge takes away.
    void LetGoOf(const TownMergeBlock& block);

private:
    // Follows the first finger only, and hears it unless it is over a screen.
    bool Hears(const Finger& finger);
    void HandleFingerDown(const Finger& finger);
    void HandleFingerUpdate(const Finger& finger);
    void HandleFingerUp(const Finger& finger);

    void PickUp(TownMergeBlock& block);
    void Raise(TownMergeBlock& tile);
    void Hold(TownMergeBlock& block);
    void BeginDrag(TownMergeBlock& block);
    void Drag(TownMergeBlock& block);
    void DropDragged(TownMergeBlock& block);
    void SettleHouse(TownMergeBlock& block);

    // Where the cursor is shown during a drag, and whether a drop there would be taken.
    struct Aim
    {
        Vector3 Position{0};
        bool IsPositive = true;
    };
    Aim AimWith(const TownMergeBlock& held) const;
    // The cell over the water that would take a house; none where there is no spot, or a crate or the worker belongs.
    std::optional<Vector3Int> FindWaterCell(const TownMergeBlock& house) const;
    // Whether `held` may change places with it.
    bool BlockCanBeSwapped(const TownMergeBlock& held, const TownMergeBlock& block) const;
    void ShowCursor(const Aim& aim);
    BoardPointer Pointer() const;

    Ref<CameraDrag> _cameraDrag;
    Ref<Node> _cursor;
    Ref<Node> _cursorPositive;
    Ref<Node> _cursorNegative;

    std::optional<int> _finger;
    Vector2 _pointer{0};
    Ref<TownMergeBlock> _selectedBlock;
    Vector2 _tapDownScreenPosition{0};
    float _fingerDownTime = 0;
    bool _dragging = false;
    Routine _mergeRoutine;
    Routine _depositRoutine;
    bool _raisedFirstThreeNewLandPiecesSent = false;
};
}
