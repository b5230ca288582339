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
// A building of the town, with the collider that fingers find.
class BuilderModeBlock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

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
    TweenSlot _movement;
};
}
