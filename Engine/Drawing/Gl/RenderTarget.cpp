/*
 * Creates the framebuffers of a picture and moves pixels between them. The finished picture ends
 * up in `_color` however edges are smoothed: the world is drawn there directly, or into buffers of
 * its own that `FinishWorld` transfers. `BeginWorld` creates those buffers, so it must come before
 * `FinishWorld`, and `BeginShapes` must come last, or the transfer could cover the shapes.
 */
#include "Engine/Drawing/Gl/RenderTarget.h"

#include "Engine/Drawing/Gl/EdgeSmoother.h"

#include <epoxy/gl.h>

namespace Corvalenta
{
namespace
{
constexpr int SamplesPerPixel = 4;

// Reserves storage without filling it, so the contents are undefined until something is drawn.
// Only level 0 exists, so the minifying filter must be one without mipmaps, or the texture would
// be incomplete.
GlObject MakeTexture(Vector2Int size)
{
    GlObject texture(GlKind::Texture);
    glBindTexture(GL_TEXTURE_2D, texture.Name());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return texture;
}
}

RenderTarget::RenderTarget(Vector2Int size, SmoothEdges edges) : _size(size), _edges(edges), _color(MakeTexture(size))
{
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Name());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _color.Name(), 0);
}

void RenderTarget::AddWorldBuffers()
{
    // Color and depth of one framebuffer need equal sample counts. A count of 0 gives plain
    // storage, which matches the textures used in the other modes.
    const int samples = _edges == SmoothEdges::BySamples ? SamplesPerPixel : 0;
    if (_edges != SmoothEdges::Never)
    {
        _worldFramebuffer = GlObject(GlKind::Framebuffer);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, WorldFramebuffer());
    if (_edges == SmoothEdges::BySamples)
    {
        _worldColor = GlObject(GlKind::Renderbuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, _worldColor.Name());
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, _size.x, _size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _worldColor.Name());
    }
    else if (_edges == SmoothEdges::Afterwards)
    {
        _worldColor = MakeTexture(_size);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _worldColor.Name(), 0);
    }
    _depth = GlObject(GlKind::Renderbuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, _depth.Name());
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH_COMPONENT24, _size.x, _size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depth.Name());
}

std::uint32_t RenderTarget::WorldFramebuffer() const
{
    return _edges == SmoothEdges::Never ? _framebuffer.Name() : _worldFramebuffer.Name();
}

void RenderTarget::BeginWorld()
{
    // `_depth` is created in every mode, so its name tells whether the buffers exist yet.
    if (_depth.Name() == 0)
    {
        AddWorldBuffers();
    }
    glBindFramebuffer(GL_FRAMEBUFFER, WorldFramebuffer());
}

void RenderTarget::FinishWorld(const EdgeSmoother* smoother) const
{
    if (_edges == SmoothEdges::Afterwards)
    {
        glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Name());
        smoother->Draw(_worldColor.Name(), _size);
    }
    else if (_edges == SmoothEdges::BySamples)
    {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, _worldFramebuffer.Name());
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _framebuffer.Name());
        // Resolving several samples into one requires equal sizes on both sides. Only color is
        // copied; the depths stay behind.
        glBlitFramebuffer(0, 0, _size.x, _size.y, 0, 0, _size.x, _size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
}

void RenderTarget::BeginShapes() const
{
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Name());
    glViewport(0, 0, _size.x, _size.y);
}

std::vector<std::uint8_t> RenderTarget::Read() const
{
    std::vector<std::uint8_t> pixels(static_cast<std::size_t>(_size.x) * _size.y * 4);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _framebuffer.Name());
    // Rows must be packed tightly to fit the vector. With an alignment of 8, a row of 3 pixels
    // would take 16 bytes instead of 12.
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, _size.x, _size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    return pixels;
}

void RenderTarget::CopyToWindow(Vector2Int windowSize) const
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _framebuffer.Name());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    // Stretches the picture if the window's size differs.
    glBlitFramebuffer(0, 0, _size.x, _size.y, 0, 0, windowSize.x, windowSize.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
}
}
