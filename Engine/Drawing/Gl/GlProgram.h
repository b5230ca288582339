#pragma once

#include "Engine/Math/Vector.h"

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

namespace Corvalenta
{
// A vertex and a fragment shader. Each one is joined from pieces of source code, with `common` in front.
class GlProgram
{
public:
    using Pieces = std::initializer_list<std::string_view>;

    // Throws with the compiler's message if the program does not build.
    GlProgram(std::string_view name, std::string_view common, Pieces vertex, Pieces fragment);
    GlProgram(const GlProgram&) = delete;
    GlProgram& operator=(const GlProgram&) = delete;
    ~GlProgram();

    void Use() const;

    // Sets a uniform. Call `Use` first. A uniform that the shader does not need is ignored.
    void Set(const char* uniform, int value) const;
    void Set(const char* uniform, float value) const;
    void Set(const char* uniform, Vector2 value) const;
    void Set(const char* uniform, Vector3 value) const;
    void Set(const char* uniform, Vector4 value) const;
    void Set(const char* uniform, const Matrix4& value) const;

private:
    std::uint32_t _name = 0;
};
}
