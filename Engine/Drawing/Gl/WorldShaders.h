#pragma once

#include <string_view>

// Source code of the shaders that draw the world. Colors are squared before light is added up, which is close enough to
// how screens show brightness and costs only one square root per pixel.
namespace Corvalenta::WorldShaders
{
// The bend of the world and the fog, shared by all shaders in this file that draw things in the world.
inline constexpr std::string_view Common = R"(
uniform mat4 viewProjection;
uniform vec4 bend; // along z, along x, the pivot's x and z
uniform vec2 fogRange; // start and 1 / length
uniform vec3 fogTint;

vec4 project(vec3 point)
{
    vec2 away = point.xz - bend.zw;
    point.y += 0.001 * (bend.x * away.y * away.y + bend.y * away.x * away.x);
    return viewProjection * vec4(point, 1.0);
}

// For fragments: large triangles have all their corners far away.
vec3 inFog(vec3 color, float inverseDepth)
{
    return mix(color, fogTint, clamp((1.0 / inverseDepth - fogRange.x) * fogRange.y, 0.0, 1.0));
}
)";

inline constexpr std::string_view MeshInstance = R"(
layout(location = 0) in vec3 point;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec3 inset;
layout(location = 3) in vec4 row0;
layout(location = 4) in vec4 row1;
layout(location = 5) in vec4 row2;
layout(location = 6) in vec4 tint;
layout(location = 7) in vec4 edge; // how far the softened edge reaches in, per axis; how far the mesh is blown up
layout(location = 8) in float glow; // 1 for unlit

vec3 worldNormal()
{
    vec3 x = vec3(row0.x, row1.x, row2.x);
    vec3 y = vec3(row0.y, row1.y, row2.y);
    vec3 z = vec3(row0.z, row1.z, row2.z);
    float side = dot(cross(x, y), z) < 0.0 ? -1.0 : 1.0; // of a mirror
    return normalize(mat3(cross(y, z), cross(z, x), cross(x, y)) * normal) * side;
}

vec3 worldPoint()
{
    vec4 local = vec4(point - inset * edge.xyz, 1.0);
    return vec3(dot(row0, local), dot(row1, local), dot(row2, local));
}
)";

inline constexpr std::string_view MeshVertex = R"(
uniform vec3 toLight;
uniform vec3 lightTint;
uniform vec3 ambientTop;
uniform vec3 ambientBottom;
uniform mat4 shadowMatrix;
uniform float shadowOffset;

out vec4 ambient; // with the opacity
out vec3 direct;
out vec3 shadowPoint;

void main()
{
    vec3 up = worldNormal();
    vec3 place = worldPoint() + up * edge.w;
    vec3 albedo = tint.rgb * tint.rgb;
    vec3 sky = mix(ambientBottom, ambientTop, up.y * 0.5 + 0.5);
    ambient = vec4(albedo * mix(sky, vec3(1.0), glow), tint.a);
    direct = albedo * lightTint * max(dot(up, toLight), 0.0) * (1.0 - glow);
    shadowPoint = (shadowMatrix * vec4(place + up * shadowOffset, 1.0)).xyz;
    gl_Position = project(place);
}
)";

// `sunAt` tells how much sunlight reaches a point. `HardShadow` reads the shadow map once, `SoftShadow` twice, in
// directions that alternate between neighbouring pixels, so that it looks like four reads. On a machine without a
// graphics processor each read costs a tenth of the frame.
inline constexpr std::string_view HardShadow = R"(
float sunAt(sampler2DShadow map, vec3 point, float pixel)
{
    return texture(map, point);
}
)";

inline constexpr std::string_view SoftShadow = R"(
float sunAt(sampler2DShadow map, vec3 point, float pixel)
{
    bool isEven = fract((gl_FragCoord.x + gl_FragCoord.y) * 0.5 + 0.25) < 0.5;
    vec3 aside = vec3(isEven ? vec2(0.9, 0.4) : vec2(-0.4, 0.9), 0.0) * pixel;
    return 0.5 * (texture(map, point + aside) + texture(map, point - aside));
}
)";

inline constexpr std::string_view MeshFragment = R"(
uniform sampler2DShadow shadowMap;
uniform float shadowPixel; // its share of the map
uniform float shadowStrength;

in vec4 ambient;
in vec3 direct;
in vec3 shadowPoint;
out vec4 color;

void main()
{
    float lit = 1.0 - shadowStrength * (1.0 - sunAt(shadowMap, shadowPoint, shadowPixel));
    vec3 shaded = sqrt(ambient.rgb + direct * lit);
    color = vec4(inFog(shaded, gl_FragCoord.w), 1.0) * ambient.a;
}
)";

inline constexpr std::string_view ShadowVertex = R"(
void main()
{
    gl_Position = viewProjection * vec4(worldPoint(), 1.0);
}
)";

inline constexpr std::string_view ShadowFragment = R"(
void main()
{
}
)";

// Replaces the mesh program for a camera that shows normals or depth.
inline constexpr std::string_view SurfaceVertex = R"(
uniform mat4 toCamera; // turns directions of the world
uniform mat4 unproject;
out vec3 facing;
out float depth;

void main()
{
    gl_Position = project(worldPoint());
    facing = mat3(toCamera) * worldNormal();
    depth = (unproject * gl_Position).z;
}
)";

inline constexpr std::string_view SurfaceFragment = R"(
uniform int showsDepth;
uniform vec2 planes; // near and far
in vec3 facing;
in float depth;
out vec4 color;

void main()
{
    float grey = (depth - planes.x) / (planes.y - planes.x);
    color = vec4(showsDepth == 1 ? vec3(grey) : normalize(facing) * 0.5 + 0.5, 1.0);
}
)";

// The sky is one triangle over the whole picture, behind everything else.
inline constexpr std::string_view SkyVertex = R"(
uniform mat4 toWorld; // from the picture to the directions of sight
out vec3 direction;

void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    direction = (toWorld * vec4(corner, 1.0, 1.0)).xyz;
    gl_Position = vec4(corner, 1.0, 1.0);
}
)";

inline constexpr std::string_view SkyFragment = R"(
uniform vec3 top;
uniform vec3 bottom;
uniform vec2 heights; // of the directions in which bottom (x) and top (y) lie
in vec3 direction;
out vec4 color;

void main()
{
    float height = direction.y * inversesqrt(dot(direction, direction));
    color = vec4(mix(bottom, top, clamp((height - heights.x) / (heights.y - heights.x), 0.0, 1.0)), 1.0);
}
)";

inline constexpr std::string_view RibbonVertex = R"(
layout(location = 0) in vec3 point;
layout(location = 1) in vec4 tint;
out vec4 shade;

void main()
{
    shade = tint;
    gl_Position = project(point);
}
)";

inline constexpr std::string_view RibbonFragment = R"(
in vec4 shade;
out vec4 color;

void main()
{
    color = vec4(inFog(shade.rgb, gl_FragCoord.w), 1.0) * shade.a;
}
)";
}
