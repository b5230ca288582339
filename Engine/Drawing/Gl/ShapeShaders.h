/*
 * Holds GLSL in pieces that must be joined before compiling. `Fragment` calls `grain()`, so either
 * `FineGradients` or `FastGradients` must stand before it, but not both, as they define the same
 * function. `Vertex` likewise needs a `project()` before it. Colors leave the shader multiplied by
 * their alpha and coverage, so blending must not multiply them by alpha again.
 */
#pragma once

#include <string_view>

// Source code of the shader that draws all flat shapes. For every pixel it calculates the distance to the shape's edge.
// So edges are smooth at any size, and blurred edges and outlines cost nothing extra.
namespace Corvalenta::ShapeShaders
{
// Needs no vertex data of its own: `gl_VertexID` 0 to 3 gives the corners of a strip, and all
// attributes belong to the instance. `local` is measured in the shape's own units and includes the
// margin: a half size of 10 with a margin of 1 runs from -11 to 11. The gradient is clamped, so it
// ends at the shape's edge and not at the margin's.
inline constexpr std::string_view Vertex = R"(
layout(location = 0) in vec4 center; // and the kind: 0 box, 1 hole, 2 symbol
layout(location = 1) in vec4 right;  // and the radius of the corners
layout(location = 2) in vec4 up;     // and the softness
layout(location = 3) in vec4 size;   // half of it, the margin around it, the outline
layout(location = 4) in vec4 cell;   // of the texture: lower left corner and size
layout(location = 5) in vec4 clip;   // lower left and upper right corner
layout(location = 6) in vec4 fill;   // the line up to which the shape is drawn, and how it joins the right half
layout(location = 7) in vec4 top;
layout(location = 8) in vec4 bottom;
layout(location = 9) in vec4 outlineTint;
layout(location = 10) in float clipRadius;

out vec2 local;
out vec2 texturePoint;
out vec4 tint;
flat out vec4 boxSize; // half size, radius, softness
flat out vec4 look;    // kind, outline, radius of the clip
flat out vec4 clipBox; // centre and half size
flat out vec4 fillLine;
flat out vec4 edgeTint;

void main()
{
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    local = (corner * 2.0 - 1.0) * (size.xy + size.z);
    texturePoint = cell.xy + corner * cell.zw;
    float height = clamp(local.y / max(size.y, 0.0001) * 0.5 + 0.5, 0.0, 1.0);
    tint = mix(bottom, top, height);
    boxSize = vec4(size.xy, right.w, up.w);
    look = vec4(center.w, size.w, clipRadius, 0.0);
    clipBox = vec4((clip.xy + clip.zw) * 0.5, (clip.zw - clip.xy) * 0.5);
    fillLine = fill;
    edgeTint = outlineTint;
    gl_Position = project(center.xyz + right.xyz * local.x + up.xyz * local.y);
}
)";

// Shifts the brightness by up to half a step, differently from pixel to pixel, so that wide gradients show no bands.
// The numbers are those of interleaved gradient noise.
inline constexpr std::string_view FineGradients = R"(
float grain()
{
    return (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0;
}
)";

// Takes the place of `FineGradients` and leaves colors unshifted, which saves the calculation for
// each pixel.
inline constexpr std::string_view FastGradients = R"(
float grain()
{
    return 0.0;
}
)";

// Distances are negative inside. For a half size of (10, 5) and a radius of 2, the point (13, 0)
// gives 5 - 2 = 3, and the middle gives -5. A distance of 0 means half coverage. The outline's
// color is chosen before a hole flips the sign, so it lies inside the box's edge. A turning fill
// is cut with the right half by `min` or joined to it by `max`. The clip is compared with
// `gl_FragCoord`, so it is in pixels of the target, not in the shape's units.
inline constexpr std::string_view Fragment = R"(
uniform sampler2D glyphs;
uniform sampler2D picture;
uniform bool hasPicture;
uniform float glyphReach; // em between the values 0 and 1 of the distance field

in vec2 local;
in vec2 texturePoint;
in vec4 tint;
flat in vec4 boxSize;
flat in vec4 look;
flat in vec4 clipBox;
flat in vec4 fillLine;
flat in vec4 edgeTint;
out vec4 color;

float boxDistance(vec2 point, vec2 halfSize, float radius)
{
    vec2 beyond = abs(point) - halfSize + radius;
    return min(max(beyond.x, beyond.y), 0.0) + length(max(beyond, 0.0)) - radius;
}

void main()
{
    float pixel = length(vec2(dFdx(local.x), dFdy(local.x)));
    float distance = 0.0;
    vec4 paint = tint;
    if (look.x > 1.5)
    {
        // The outline has the value 128 of 255.
        distance = (0.502 - texture(glyphs, texturePoint).r) * glyphReach - look.y;
    }
    else
    {
        distance = boxDistance(local, boxSize.xy, boxSize.z);
        paint = mix(tint, edgeTint, look.y > 0.0 ? clamp((distance + look.y) / pixel + 0.5, 0.0, 1.0) : 0.0);
        distance = look.x > 0.5 ? -distance : distance;
    }
    float blur = max(boxSize.w, pixel);
    float cover = clamp(0.5 - distance / blur, 0.0, 1.0);
    cover = boxSize.w > 0.0 ? cover * cover * (3.0 - 2.0 * cover) : cover;

    float inFill = fillLine.z - dot(fillLine.xy, local);
    inFill = fillLine.w > 1.5 ? max(inFill, local.x) : fillLine.w > 0.5 ? min(inFill, local.x) : inFill;
    cover *= clamp(inFill / pixel + 0.5, 0.0, 1.0);
    cover *= clamp(0.5 - boxDistance(gl_FragCoord.xy - clipBox.xy, clipBox.zw, look.z), 0.0, 1.0);

    vec4 painted = vec4(paint.rgb + grain(), 1.0) * paint.a;
    color = (hasPicture ? texture(picture, texturePoint) * painted : painted) * cover;
}
)";
}
