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
// What a finger does to the town: it places the chosen building, moves one in edit mode, or else taps a building or a
// harvestable. While one finger places or moves something, no other counts and the camera stands still.
class TownTouch final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(ZiviVevuzerEngine& engine);
    // As in `IZiviVevuzerEngine`.
    void SetBlockToBuild(const BlockTemplate& block) { _blockToBuild = block; }
    void SetEditMode(bool isEnabled) { _editMode = isEnabled; }
    void CenterOnBuilding(const ZiviVevuzerBlock& block, float offSet, float zoom);
    // What a finger there takes or taps. A sign over a building stands for the building, whatever lies behind it.
    ZiviVevuzerBlock* GetBlockAt(Vector2 pixel) const;

private:
    void OnFingerDown(const Finger& finger);
    void OnFingerUpdate(const Finger& finger);
    void OnFingerUp(const Finger& finger);
    void Hold(const Finger& finger);

    ZiviVevuzerBlock* GetBlockUnder(Vector2 pixel) const;
    // Also decides whether the place is valid.
    Vector3Int GetPlacementCoordinates(Vector2 pixel);
    Vector3Int GetDropCoordinates(Vector2 pixel);
    void ShowCursor(Vector3Int cell);
    void TickOnNewCell(Vector3Int cell);

    void TapBuilding(ZiviVevuzerBlock& block);
    void TapBuild();
    void PickUp(ZiviVevuzerBlock& block);
    void Drag(const Finger& finger);
    void DropSelectedBlock();

    Ref<Node> _cursor;
    Ref<Node> _cursorPositive;
    Ref<Node> _cursorNegative;
    LayerMask _emptySpaceLayer = 0;
    LayerMask _tapLayer = 0;
    Template<Node> _housePlacementEffect;
    Ref<CameraDrag> _dragCamera;
    Ref<VirtualCamera> _cameraZoom;

    ZiviVevuzerEngine* _engine = nullptr;
    bool _editMode = false;
    std::optional<int> _holdingFinger;
    BlockTemplate _blockToBuild;
    Vector3Int _placementCoordinates{0};
    bool _validPosition = false;
    Ref<ZiviVevuzerBlock> _selectedBlock; // keeps its old cell until it is dropped
    Vector3Int _dropCoordinates{0};
    bool _dragging = false;
    Vector3Int _lastCursorPosition{0};
    TweenSlot _pan;
    TweenSlot _zoom;
};
}
