#pragma once

#include <cstdint>
#include <utility>

namespace Corvalenta
{
enum class GlKind : std::uint8_t
{
    Buffer,
    VertexArray,
    Texture,
    Framebuffer,
    Renderbuffer,
};

// Owns one OpenGL object. The same context must be current when it is made and when it is destroyed.
class GlObject
{
public:
    GlObject() = default;
    explicit GlObject(GlKind kind);
    GlObject(GlObject&& other) noexcept : _kind(other._kind), _name(std::exchange(other._name, 0)) {}
    GlObject& operator=(GlObject&& other) noexcept
    {
        std::swap(_kind, other._kind);
        std::swap(_name, other._name);
        return *this;
    }
    ~GlObject();

    std::uint32_t Name() const { return _name; }

private:
    GlKind _kind = GlKind::Buffer;
    std::uint32_t _name = 0;
};
}
