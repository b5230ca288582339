#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Curve.h"
#include "Engine/Scene/Component.h"

#include <array>
#include <vector>

namespace Corvalenta::RozIderuvu
{
// Fills a vertical band of rock with irregular stones, without gaps between them. Each stone's collider matches its
// visible shape. The outline of the band is given by the fields; the cracks inside are random, and so are the sides if
// `_raggedness` is not 0.
class RockFace final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    // Returns the corners of the stones, row by row from the lower left.
    std::vector<Vector2> DrawCorners(Random& random) const;
    void AddStone(const std::array<Vector2, 4>& corners, Random& random) const;

    Template<Node> _stone; // must have a `MeshRenderer`, and a `HullCollider` if axes can strike it
    Template<Node> _tuft;  // grass that grows in some of the cracks
    Vector2 _heights{-5, 5};
    Curve _middle; // x as a function of the height
    Curve _width;  // width as a function of the height
    int _rows = 7;
    int _columns = 3;
    float _relief = 0.15f;  // how far the edges of a stone's front may be behind its highest point, which is at z = 0
    float _raggedness = 0;  // how far the sides of the band may protrude
    float _shading = 0.12f; // largest difference in brightness between stones
};
}
