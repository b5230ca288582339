#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Vector.h"

#include <cstdint>
#include <vector>

namespace Corvalenta
{
// A texture that can be drawn into. The world gets smooth edges from several samples per pixel; flat shapes bring their
// own and are drawn into the finished texture.
class RenderTarget
{
public:
    RenderTarget(Vector2Int size, int samples);

    Vector2Int Size() const { return _size; }
    std::uint32_t Texture() const { return _color.Name(); }

    void BeginWorld() const;
    void FinishWorld() const;
    void BeginShapes() const;

    // Four bytes per pixel, rows from the bottom up.
    std::vector<std::uint8_t> Read() const;

    void CopyToWindow(Vector2Int windowSize) const;

private:
    Vector2Int _size;
    GlObject _color{GlKind::Texture};
    GlObject _framebuffer{GlKind::Framebuffer};
    GlObject _depth{GlKind::Renderbuffer};
    GlObject _samples;           // colour with several samples per pixel
    GlObject _sampleFramebuffer; // none: the world is drawn into the texture itself
};
}
