#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <vector>

namespace Corvalenta
{
class Collider;
class Renderer;
}

namespace Corvalenta::Shared
{
class TownHouse;
}

namespace Corvalenta::RaraDuvavad
{
// A building of the town. Fingers find it by its collider.
class BuilderModeBlock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Shared::TownHouse& House() const { return *_house; }
    Vector3Int Coordinates() const;

    // The block counts as part of the new cell at once, while it is still falling there.
    void Move(Vector3Int cell);
    // Hides the roof if another block stands on top: it would be drawn inside that block. Needed after each
    // `TownHouse::DressAll`.
    void HideCoveredRoof();
    void ShowRoof();
    void Cheer();
    void Selected();
    // Turns the block's collider off, so that fingers find the place behind it.
    void Dragged();
    void Dropped();

private:
    // Chooses the colors by the cell, so that they are the same at each visit, whatever else has been moved.
    void Paint();

    Ref<Shared::TownHouse> _house;
    Ref<Collider> _collider;
    Ref<Renderer> _walls;
    Ref<Node> _roof;
    std::vector<Color> _wallColors;
    std::vector<Ref<Renderer>> _roofParts; // white or grey in the template, so that a tint keeps their shades
    std::vector<Color> _roofColors;
    TweenSlot _movement;
};
}
