#include "Engine/Drawing/Gl/ShapeBatch.h"

#include "Engine/Drawing/Gl/GlProgram.h"
#include "Engine/Drawing/Gl/GlyphAtlas.h"
#include "Engine/Drawing/ShapeLayer.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <iterator>
#include <numbers>
#include <utility>

#include <epoxy/gl.h>

namespace Corvalenta
{
namespace
{
constexpr float Everywhere = 1e5f; // farther than any shape reaches

// The numbers by which the shader knows these kinds; all others are 0.
constexpr float HoleKind = 1;
constexpr float SymbolKind = 2;

struct Bytes
{
    std::uint8_t Channels[4];
};

Bytes ToBytes(Color color)
{
    const auto toByte = [](float share)
    { return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); };
    return {{toByte(color.R), toByte(color.G), toByte(color.B), toByte(color.A)}};
}

// The line that separates the filled part of a shape from the rest. For a cooldown, it turns around the middle: up to
// half a turn, only what also lies in the right half is drawn; beyond that, the whole right half is drawn as well.
//
// x and y point out of the filled part, and z is the line's distance from the shape's middle. w is 1 up to half a turn,
// 2 beyond that, and 0 for fills that do not turn.
Vector4 FillLine(const Shape& shape)
{
    const auto [direction, share] = shape.Fill;
    if (share >= 1)
    {
        return {0, 0, Everywhere, 0};
    }
    if (share <= 0)
    {
        return {0, 0, -Everywhere, 0};
    }
    if (direction == FillDirection::Clockwise)
    {
        const float angle = share * 2 * std::numbers::pi_v<float>;
        return {std::cos(angle), -std::sin(angle), 0, share <= 0.5f ? 1 : 2};
    }
    const float end = share * 2 - 1;
    return direction == FillDirection::Right ? Vector4(1, 0, end * shape.HalfSize.x, 0)
                                             : Vector4(0, 1, end * shape.HalfSize.y, 0);
}
}

// One shape in the form that `ShapeShaders::Vertex` reads.
struct ShapeBatch::Instance
{
    Vector4 Center;
    Vector4 Right;
    Vector4 Up;
    Vector4 Size;
    Vector4 Cell{0, 0, 1, 1};
    Vector4 Clip{-Everywhere, -Everywhere, Everywhere, Everywhere};
    Vector4 Fill;
    Bytes Top;
    Bytes Bottom;
    Bytes OutlineTint;
    float ClipRadius = 0;
};

ShapeBatch::ShapeBatch(GlyphAtlas& glyphs, std::function<std::uint32_t(const RenderTexture&)> textureOf)
    : _glyphs(glyphs), _textureOf(std::move(textureOf)), _vertexArray(GlKind::VertexArray), _buffer(GlKind::Buffer)
{
}

ShapeBatch::~ShapeBatch() = default;

void ShapeBatch::Clear()
{
    _instances.clear();
    _textures.clear();
}

void ShapeBatch::Add(const ShapeLayer& layer, const Matrix4& matrix, float pixel)
{
    for (const Shape& shape : layer.Shapes)
    {
        Add(shape, matrix * Vector4(shape.Center, 0, 1), matrix * Vector4(shape.Right, 0, 0),
            matrix * Vector4(shape.Up, 0, 0), pixel, shape.Clip >= 0 ? &layer.Clips[shape.Clip] : nullptr);
    }
}

void ShapeBatch::Add(const Shape& shape, Vector3 center, Vector3 right, Vector3 up, float pixel, const ShapeClip* clip)
{
    Instance instance{.Center = {center, 0},
                      .Right = {right, shape.Radius},
                      .Up = {up, shape.Softness},
                      .Size = {shape.HalfSize, shape.Softness * 0.5f, shape.Outline},
                      .Fill = FillLine(shape),
                      .Top = ToBytes(shape.Top),
                      .Bottom = ToBytes(shape.Bottom),
                      .OutlineTint = ToBytes(shape.OutlineTint)};
    if (clip)
    {
        instance.Clip = {clip->Area.Min, clip->Area.Max()};
        instance.ClipRadius = clip->Radius;
    }
    if (shape.Kind == ShapeKind::Symbol)
    {
        PlaceSymbol(shape, instance);
    }
    else if (shape.Kind == ShapeKind::Hole)
    {
        instance.Center.w = HoleKind;
        instance.Size.z = Everywhere;
    }
    else if (shape.Kind == ShapeKind::Box)
    {
        // Room for the smooth edge, which reaches half a pixel out.
        instance.Size.z += 0.5f * pixel / std::max(glm::length(right), 1e-6f);
    }
    _instances.push_back(instance);
    _textures.push_back(shape.Kind == ShapeKind::Texture && shape.Texture ? _textureOf(*shape.Texture) : 0);
}

void ShapeBatch::PlaceSymbol(const Shape& shape, Instance& instance)
{
    const GlyphAtlas::Cell& cell = _glyphs.Find(shape.Symbol);
    // The field reaches as far as the fattest outline; a plain letter needs little of that, and pixels cost time.
    constexpr float smoothEdge = 0.04f;
    const float spare = static_cast<float>(Fonts::FieldReach) / Fonts::FieldPixels - shape.Outline - smoothEdge;
    const Vector2 margin = Vector2(std::max(spare, 0.0f)) * (cell.Extents.Size.x > 0 ? 1.0f : 0.0f);
    const Vector2 textureMargin = margin * (static_cast<float>(Fonts::FieldPixels) / GlyphAtlas::Size);
    const Vector2 middle = cell.Extents.Center();
    instance.Center += Vector4(Vector3(instance.Right) * middle.x + Vector3(instance.Up) * middle.y, SymbolKind);
    instance.Size = {cell.Extents.Size * 0.5f - margin, 0, shape.Outline};
    instance.Cell = {cell.Texture.Min + textureMargin, cell.Texture.Size - textureMargin * 2.0f};
}

void ShapeBatch::Draw(const GlProgram& program)
{
    if (_instances.empty())
    {
        return;
    }
    glBindVertexArray(_vertexArray.Name());
    glBindBuffer(GL_ARRAY_BUFFER, _buffer.Name());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(_instances.size() * sizeof(Instance)), _instances.data(),
                 GL_STREAM_DRAW);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, _glyphs.Texture());
    glActiveTexture(GL_TEXTURE1);
    program.Set("glyphs", 0);
    program.Set("picture", 1);
    program.Set("glyphReach", 2.0f * Fonts::FieldReach / Fonts::FieldPixels);

    for (std::size_t first = 0; first < _instances.size();)
    {
        const std::uint32_t texture = _textures[first];
        std::size_t end = first;
        while (end < _instances.size() && _textures[end] == texture)
        {
            ++end;
        }
        // seven vectors, three colors and the clip's radius
        for (int attribute = 0; attribute < 11; ++attribute)
        {
            const bool isColor = attribute >= 7 && attribute < 10;
            const std::size_t offset =
                first * sizeof(Instance) + (attribute < 7 ? attribute * sizeof(Vector4)
                                                          : offsetof(Instance, Top) + (attribute - 7) * sizeof(Bytes));
            glEnableVertexAttribArray(attribute);
            glVertexAttribPointer(attribute, attribute < 10 ? 4 : 1, isColor ? GL_UNSIGNED_BYTE : GL_FLOAT, isColor,
                                  sizeof(Instance), reinterpret_cast<const void*>(offset));
            glVertexAttribDivisor(attribute, 1);
        }
        glBindTexture(GL_TEXTURE_2D, texture);
        program.Set("hasPicture", texture != 0 ? 1 : 0);
        glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(end - first));
        first = end;
    }
}
}
