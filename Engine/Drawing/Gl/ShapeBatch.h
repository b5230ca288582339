#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Vector.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace Corvalenta
{
class GlyphAtlas;
class GlProgram;
struct RenderTexture;
struct Shape;
struct ShapeClip;
struct ShapeLayer;

// Draws flat shapes in their order, all at once as long as they show the same texture.
class ShapeBatch
{
public:
    // `textureOf` gives the driver's name of a texture.
    ShapeBatch(GlyphAtlas& glyphs, std::function<std::uint32_t(const RenderTexture&)> textureOf);

    ~ShapeBatch();

    void Clear();

    // `matrix` takes the layer's pixels to where they are drawn, and there a pixel of the picture is `pixel` long.
    void Add(const ShapeLayer& layer, const Matrix4& matrix = Matrix4(1), float pixel = 1);

    // A shape whose axes are given in the world.
    void Add(const Shape& shape, Vector3 center, Vector3 right, Vector3 up, float pixel,
             const ShapeClip* clip = nullptr);

    // With the program in use.
    void Draw(const GlProgram& program);

private:
    struct Instance;

    void PlaceSymbol(const Shape& shape, Instance& instance);

    GlyphAtlas& _glyphs;
    std::function<std::uint32_t(const RenderTexture&)> _textureOf;
    GlObject _vertexArray;
    GlObject _buffer;
    std::vector<Instance> _instances;
    std::vector<std::uint32_t> _textures; // of each instance, 0 for none
};
}
