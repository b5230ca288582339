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

// Draws flat shapes in the order in which they were added. Neighbors that show the same texture, or none, share one
// driver call.
class ShapeBatch
{
public:
    // `textureOf` returns the OpenGL name of a texture.
    ShapeBatch(GlyphAtlas& glyphs, std::function<std::uint32_t(const RenderTexture&)> textureOf);

    ~ShapeBatch();

    void Clear();

    // `matrix` takes the layer's pixels to where they are drawn. `pixel` is the length of one pixel of the picture in
    // that space: a smooth edge needs that much room.
    void Add(const ShapeLayer& layer, const Matrix4& matrix = Matrix4(1), float pixel = 1);

    // Adds a single shape, given by its center and its axes in the world.
    void Add(const Shape& shape, Vector3 center, Vector3 right, Vector3 up, float pixel,
             const ShapeClip* clip = nullptr);

    // `program` must be in use already.
    void Draw(const GlProgram& program);

private:
    struct Instance;

    void PlaceSymbol(const Shape& shape, Instance& instance);

    GlyphAtlas& _glyphs;
    std::function<std::uint32_t(const RenderTexture&)> _textureOf;
    GlObject _vertexArray;
    GlObject _buffer;
    std::vector<Instance> _instances;
    std::vector<std::uint32_t> _textures; // OpenGL names by instance, 0 for none
};
}
