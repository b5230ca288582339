#pragma once

#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"

namespace Corvalenta
{
class CameraDrag;
class VirtualCamera;
struct Finger;
}

namespace Corvalenta::ZiviVevuzer
{
// Turns touches into actions on the town: a finger places the building chosen in the build menu, moves one in edit
// mode, or taps a building or something to harvest. While one finger places or moves something, other fingers are
// ignored and the camera stands still.
class TownTouch final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(ZiviVevuzerEngine& engine);
    // See the methods of the same name in `IZiviVevuzerEngine`.
    void SetBlockToBuild(const BlockTemplate& block) { _blockToBuild = block; }
    void SetEditMode(bool isEnabled) { _editMode = isEnabled; }
    void CenterOnBuilding(const ZiviVevuzerBlock& block, float offSet, float zoom);
    // The block that a finger at this pixel would tap or pick up. A sign that floats over a building counts as the
    // building, whatever is behind the sign.
    ZiviVevuzerBlock* GetBlockAt(Vector2 pixel) const;

private:
    void OnFingerDown(const Finger& finger);
    void OnFingerUpdate(const Finger& finger);
    void OnFingerUp(const Finger& finger);
    void Hold(const Finger& finger);

    ZiviVevuzerBlock* GetBlockUnder(Vector2 pixel) const;
    // The cell for a new building. Also sets `_validPosition`.
    Vector3Int GetPlacementCoordinates(Vector2 pixel);
    Vector3Int GetDropCoordinates(Vector2 pixel);
    void ShowCursor(Vector3Int cell);
    void TickOnNewCell(Vector3Int cell);

    void TapBuilding(ZiviVevuzerBlock& block);
    // Builds the chosen kind where the finger was lifted, or lets the player know that it cannot stand there.
    void TryBuild();
    void TapBuild();
    void PickUp(ZiviVevuzerBlock& block);
    void Drag(const Finger& finger);
    void DropSelectedBlock();

    Ref<Node> _cursor;
    Ref<Node> _cursorPositive;
    Ref<Node> _cursorNegative;
    LayerMask _emptySpaceLayer = 0; // open ground, and houses
    LayerMask _tapLayer = 0;        // blocks of all kinds
    Template<Node> _housePlacementEffect;
    Ref<CameraDrag> _dragCamera;
    Ref<VirtualCamera> _cameraZoom;

    ZiviVevuzerEngine* _engine = nullptr;
    bool _editMode = false;
    std::optional<int> _holdingFinger;
    BlockTemplate _blockToBuild;
    Vector3Int _placementCoordinates{0};
    bool _validPosition = false;
    // The building in the player's hand; it keeps its old coordinates until it is dropped.
    Ref<ZiviVevuzerBlock> _selectedBlock;
    Vector3Int _dropCoordinates{0};
    bool _dragging = false;
    Vector3Int _lastCursorPosition{0};
    TweenSlot _pan;
    TweenSlot _zoom;
};
}
