#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Curve.h"
#include "Engine/Scene/Component.h"

#include <array>
#include <vector>

namespace Corvalenta::RozIderuvu
{
// Fills an upright band with uneven stones that leave no gap. What is seen of a stone is what an axe finds, and the
// band's outline is as authored: only the cracks inside it are drawn by chance.
class RockFace final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    // Where the cracks meet: row by row from the lower left.
    std::vector<Vector2> DrawCorners(Random& random) const;
    void AddStone(const std::array<Vector2, 4>& corners, Random& random) const;

    Template<Node> _stone; // with a `MeshRenderer`, and a `HullCollider` if it can be struck
    Template<Node> _tuft;  // grows in some of the cracks
    Vector2 _heights{-5, 5};
    Curve _middle; // x by height
    Curve _width;  // by height
    int _rows = 7;
    int _columns = 3;
    float _relief = 0.15f;  // how far the edges of a stone's face may lie behind its highest point, which is at z = 0
    float _raggedness = 0;  // how far the sides may stick out
    float _shading = 0.12f; // how much darker than the next a stone may be
};
}
