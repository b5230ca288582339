#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Vector.h"

#include <cstdint>
#include <vector>

namespace Corvalenta
{
class EdgeSmoother;

// How the edges of the world's solids become smooth.
enum class SmoothEdges : std::uint8_t
{
    Never,
    Afterwards, // by an `EdgeSmoother`
    BySamples,  // several for each pixel
};

// A texture that can be drawn into. Flat shapes bring smooth edges of their own and are drawn into the finished
// texture.
class RenderTarget
{
public:
    RenderTarget(Vector2Int size, SmoothEdges edges);

    Vector2Int Size() const { return _size; }
    SmoothEdges Edges() const { return _edges; }
    std::uint32_t Texture() const { return _color.Name(); }

    void BeginWorld();
    // `smoother` is for a target whose edges become smooth afterwards.
    void FinishWorld(const EdgeSmoother* smoother) const;
    void BeginShapes() const;

    // Four bytes per pixel, rows from the bottom up.
    std::vector<std::uint8_t> Read() const;

    void CopyToWindow(Vector2Int windowSize) const;

private:
    void AddWorldBuffers();
    std::uint32_t WorldFramebuffer() const;

    Vector2Int _size;
    SmoothEdges _edges;
    GlObject _color{GlKind::Texture};
    GlObject _framebuffer{GlKind::Framebuffer};
    // Made for the first world; they are large, and screens without one need none.
    GlObject _depth;
    // The picture whose edges are yet to become smooth. Where they never do, the world is drawn into the texture
    // itself.
    GlObject _worldColor;
    GlObject _worldFramebuffer;
};
}
