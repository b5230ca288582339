#include "Engine/Drawing/Gl/EdgeSmoother.h"

#include <string_view>

#include <epoxy/gl.h>

namespace Corvalenta
{
namespace
{
constexpr std::string_view Vertex = R"(
void main()
{
    gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 0.0, 1.0);
}
)";

// Mixes the colors along an edge, where the brightness jumps. An edge that is nearly level or upright has long steps,
// and is mixed over up to four pixels. The software driver skips a loop that no pixel of a group needs, but not a
// branch.
constexpr std::string_view Fragment = R"(
uniform sampler2D picture;
uniform vec2 pixel;
out vec4 color;

float light(vec4 seen)
{
    return dot(seen.rgb, vec3(0.3, 0.6, 0.1));
}

float lightAt(ivec2 place)
{
    return light(texelFetch(picture, place, 0));
}

void main()
{
    ivec2 place = ivec2(gl_FragCoord.xy);
    color = texelFetch(picture, place, 0);
    float here = light(color);
    float a = lightAt(place + ivec2(-1, 1));
    float b = lightAt(place + ivec2(1, 1));
    float c = lightAt(place + ivec2(-1, -1));
    float d = lightAt(place + ivec2(1, -1));
    float darkest = min(here, min(min(a, b), min(c, d)));
    float brightest = max(here, max(max(a, b), max(c, d)));
    for (int i = 0; i < (brightest - darkest > 0.06 ? 1 : 0); ++i)
    {
        vec2 along = vec2(c + d - a - b, a + c - b - d);
        // The sum and the constant keep faint differences from counting as an edge in full.
        float least = min(abs(along.x), abs(along.y)) + (a + b + c + d) * 0.03 + 0.008;
        along = clamp(along / least, -4.0, 4.0) * pixel;
        vec2 middle = gl_FragCoord.xy * pixel;
        vec4 near = 0.5 * (texture(picture, middle - along / 6.0) + texture(picture, middle + along / 6.0));
        vec4 wide = 0.5 * near + 0.25 * (texture(picture, middle - along * 0.5) + texture(picture, middle + along * 0.5));
        float found = light(wide);
        color = found < darkest || found > brightest ? near : wide;
    }
}
)";
}

EdgeSmoother::EdgeSmoother() : _program("edges", "", {Vertex}, {Fragment}) {}

void EdgeSmoother::Draw(std::uint32_t texture, Vector2Int size) const
{
    glViewport(0, 0, size.x, size.y);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    _program.Use();
    _program.Set("picture", 0);
    _program.Set("pixel", 1.0f / Vector2(size));
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture);
    glBindVertexArray(_noVertices.Name());
    glDrawArrays(GL_TRIANGLES, 0, 3);
}
}
