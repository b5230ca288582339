#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Drawing/Gl/GlProgram.h"
#include "Engine/Math/Vector.h"

#include <cstdint>

namespace Corvalenta
{
// Softens the steps along edges in a finished picture: a fraction of the work of several samples per pixel.
class EdgeSmoother
{
public:
    EdgeSmoother();

    // Draws the texture into the bound framebuffer, which has the same size.
    void Draw(std::uint32_t texture, Vector2Int size) const;

private:
    GlProgram _program;
    GlObject _noVertices{GlKind::VertexArray};
};
}
