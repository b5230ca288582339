#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Vector.h"

#include <cstdint>
#include <vector>

namespace Corvalenta
{
class EdgeSmoother;

// A texture that can be drawn into. The world gets smooth edges from several samples per pixel, or afterwards; flat
// shapes bring their own and are drawn into the finished texture.
class RenderTarget
{
public:
    RenderTarget(Vector2Int size, int samples);

    Vector2Int Size() const { return _size; }
    int Samples() const { return _sampleCount; }
    std::uint32_t Texture() const { return _color.Name(); }

    void BeginWorld();
    // `smoother` is for a target without samples, and may be null.
    void FinishWorld(const EdgeSmoother* smoother) const;
    void BeginShapes() const;

    // Four bytes per pixel, rows from the bottom up.
    std::vector<std::uint8_t> Read() const;

    void CopyToWindow(Vector2Int windowSize) const;

private:
    void AddWorldBuffers();

    Vector2Int _size;
    int _sampleCount;
    GlObject _color{GlKind::Texture};
    GlObject _framebuffer{GlKind::Framebuffer};
    // Made for the first world; they are large, and screens without one need none.
    GlObject _depth;
    GlObject _worldColor; // with several samples per pixel, or else with steps along its edges
    GlObject _worldFramebuffer;
};
}
