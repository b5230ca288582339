#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Vector.h"

#include <cstdint>
#include <vector>

namespace Corvalenta
{
class EdgeSmoother;

// How the edges of the world's solids are smoothed.
enum class SmoothEdges : std::uint8_t
{
    Never,
    Afterwards, // by an `EdgeSmoother`
    BySamples,  // with several samples for each pixel
};

// A texture that can be drawn into: first the world between `BeginWorld` and `FinishWorld`, then flat shapes after
// `BeginShapes`. The shapes are drawn after the smoothing, because their shader smooths their edges already.
class RenderTarget
{
public:
    RenderTarget(Vector2Int size, SmoothEdges edges);

    Vector2Int Size() const { return _size; }
    SmoothEdges Edges() const { return _edges; }
    std::uint32_t Texture() const { return _color.Name(); }

    void BeginWorld();
    // Smooths the edges. `smoother` is needed for `SmoothEdges::Afterwards` and otherwise ignored.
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
    // `_depth`, `_worldColor` and `_worldFramebuffer` are only created when the first world is drawn, because they take
    // much memory and a screen without a world does not need them.
    GlObject _depth;
    // The world's picture before its edges are smoothed. With `SmoothEdges::Never` texture and framebuffer stay empty,
    // and the world is drawn into `_color` directly.
    GlObject _worldColor;
    GlObject _worldFramebuffer;
};
}
