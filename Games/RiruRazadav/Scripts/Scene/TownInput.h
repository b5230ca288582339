#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <set>

namespace Corvalenta
{
struct Finger;
}

namespace Corvalenta::RiruRazadav
{
class Block;
class FirstTimePrompts;
class Island;
class IslandCamera;
class RiruRazadavEngine;

// Turns touches into actions: a tap builds, or erases in erase mode; a long press erases; a drag or a twist turns the
// island. While a touch may still build or erase something the cursor is visible; hiding the cursor cancels that
// action.
class TownInput final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void HandleFingerDown(const Finger& finger);
    void HandleFingerUpdate(const Finger& finger);
    void HandleFingerUp(const Finger& finger);
    void HandleTwist(float degrees);
    void BeginErasing();
    void ShowCursorLook(bool isErasing);

    // The block below the finger. Null if the finger is on a marker that must be followed, because the marker is drawn
    // in front of the blocks beside it.
    Block* GetBlockUnderCursor(Vector2 pixel) const;
    // The first free cell above the point of the sea that is below the finger.
    Vector3Int GetPlacementCoordinates(Vector2 pixel) const;

    Ref<RiruRazadavEngine> _engine;
    Ref<Island> _island;
    Ref<IslandCamera> _camera;
    Ref<FirstTimePrompts> _prompts;
    Ref<Node> _cursorParent;
    Ref<Node> _addcursor;
    Ref<Node> _erasecursor;

    std::set<int> _fingers; // fingers that began on the world, not on a screen
    Ref<Block> _selectedBlock;
    float _tapDownTime = 0; // seconds for which the finger has pressed `_selectedBlock`
    bool _erase = false;    // true after a long press
    bool _isDragging = false;
    TweenSlot _cursorMove;
};
}
