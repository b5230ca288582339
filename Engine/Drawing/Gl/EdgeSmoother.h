#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Drawing/Gl/GlProgram.h"
#include "Engine/Math/Vector.h"

#include <cstdint>

namespace Corvalenta
{
// Softens the jagged edges of a finished picture. That takes a fraction of the time that several samples per pixel
// would.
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
