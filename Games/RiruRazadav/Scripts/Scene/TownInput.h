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

// Makes sense of fingers: a tap builds, a long press erases, a drag or a twist turns the island. A touch that is still
// to build or erase something shows the cursor; whatever hides the cursor cancels it.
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

    // None on a marker that has to be followed: that is drawn in front of the blocks beside it.
    Block* GetBlockUnderCursor(Vector2 pixel) const;
    // The first free cell over the point of the sea that lies there.
    Vector3Int GetPlacementCoordinates(Vector2 pixel) const;

    Ref<RiruRazadavEngine> _engine;
    Ref<Island> _island;
    Ref<IslandCamera> _camera;
    Ref<FirstTimePrompts> _prompts;
    Ref<Node> _cursorParent;
    Ref<Node> _addcursor;
    Ref<Node> _erasecursor;

    std::set<int> _fingers; // those that came down on the world
    Ref<Block> _selectedBlock;
    float _tapDownTime = 0;
    bool _erase = false; // by a long press
    bool _isDragging = false;
    TweenSlot _cursorMove;
};
}
