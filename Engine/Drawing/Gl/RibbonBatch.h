#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"

#include <vector>

namespace Corvalenta
{
struct DrawnRibbon;

// Draws bands that face the eye.
class RibbonBatch
{
public:
    void Clear() { _vertices.clear(); }
    void Add(const DrawnRibbon& ribbon, Vector3 eye);

    // With the program in use.
    void Draw();

private:
    struct Vertex
    {
        Vector3 Point;
        Color Tint;
    };

    GlObject _vertexArray{GlKind::VertexArray};
    GlObject _buffer{GlKind::Buffer};
    std::vector<Vertex> _vertices;
};
}
