#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <cstddef>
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
// A building of the town, with the collider that fingers find.
class BuilderModeBlock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Its colors go by its place in the town's list, so that it has the same ones at each visit.
    void Paint(std::size_t place);

    Shared::TownHouse& House() const { return *_house; }
    Vector3Int Coordinates() const;

    // Belongs to that cell at once, and falls into it.
    void Move(Vector3Int cell);
    // After each dressing: a roof inside the block above would only cost drawing time.
    void HideCoveredRoof();
    void ShowRoof();
    void Cheer();
    void Selected();
    // Fingers now find what lies behind it.
    void Dragged();
    void Dropped();

private:
    Ref<Shared::TownHouse> _house;
    Ref<Collider> _collider;
    Ref<Renderer> _walls;
    Ref<Node> _roof;
    std::vector<Color> _wallColors;
    std::vector<Ref<Renderer>> _roofParts; // white by themselves, or grey for a darker shade
    std::vector<Color> _roofColors;
    TweenSlot _movement;
};
}
