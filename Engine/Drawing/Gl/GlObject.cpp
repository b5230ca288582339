/*
 * Pairs each kind of OpenGL object with its generate and delete calls, so that a name made in the
 * constructor is deleted by whichever GlObject holds it at the end.
 */
#include "Engine/Drawing/Gl/GlObject.h"

#include <epoxy/gl.h>

namespace Corvalenta
{
GlObject::GlObject(GlKind kind) : _kind(kind)
{
    switch (kind)
    {
    case GlKind::Buffer:
        glGenBuffers(1, &_name);
        break;
    case GlKind::VertexArray:
        glGenVertexArrays(1, &_name);
        break;
    case GlKind::Texture:
        glGenTextures(1, &_name);
        break;
    case GlKind::Framebuffer:
        glGenFramebuffers(1, &_name);
        break;
    case GlKind::Renderbuffer:
        glGenRenderbuffers(1, &_name);
        break;
    }
}

GlObject::~GlObject()
{
    // Name 0 marks a default-constructed or moved-from object, which owns nothing. Move assignment
    // swaps, so the source deletes the target's old object here.
    if (_name == 0)
    {
        return;
    }
    switch (_kind)
    {
    case GlKind::Buffer:
        glDeleteBuffers(1, &_name);
        break;
    case GlKind::VertexArray:
        glDeleteVertexArrays(1, &_name);
        break;
    case GlKind::Texture:
        glDeleteTextures(1, &_name);
        break;
    case GlKind::Framebuffer:
        glDeleteFramebuffers(1, &_name);
        break;
    case GlKind::Renderbuffer:
        glDeleteRenderbuffers(1, &_name);
        break;
    }
}
}
