#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"

#include <vector>

namespace Corvalenta
{
struct DrawnRibbon;

// Draws ribbons as bands of triangles that face the camera.
class RibbonBatch
{
public:
    void Clear() { _vertices.clear(); }
    void Add(const DrawnRibbon& ribbon, Vector3 eye);

    // The caller must select the shader program first.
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
