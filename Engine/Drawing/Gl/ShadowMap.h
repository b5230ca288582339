#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Drawing/Gl/GlProgram.h"
#include "Engine/Math/Vector.h"

#include <cstdint>

namespace Corvalenta
{
class MeshBatch;

// A texture with the distances of solids from the sun. It covers only the part of the world where shadows are visible.
// Call `Begin`, `Include` for all that it must cover, `Fit` and then `Draw`.
class ShadowMap
{
public:
    explicit ShadowMap(int pixels);

    // Starts a new frame: the covered part is empty again.
    void Begin(Vector3 lightDirection);

    // Extends the covered part by a sphere.
    void Include(Vector3 center, float radius);

    // Calculates the matrices for the covered part, after the last `Include`.
    void Fit();

    // Whether this sphere can throw a shadow into the covered part.
    bool Covers(Vector3 center, float radius) const;

    void Draw(MeshBatch& casters);

    std::uint32_t Texture() const { return _depths.Name(); }

    // Takes a point of the world to its place in the texture (x, y) and its depth (z).
    const Matrix4& ToTexture() const { return _toTexture; }

    int Pixels() const { return _pixels; }

    // The width in units that one pixel of the texture covers.
    float PixelSize() const { return _pixelSize; }

private:
    // The point's place along the sun's axes.
    Vector3 ToSun(Vector3 point) const
    {
        return {glm::dot(point, _axes[0]), glm::dot(point, _axes[1]), glm::dot(point, _axes[2])};
    }

    int _pixels;
    GlObject _depths{GlKind::Texture};
    GlObject _framebuffer{GlKind::Framebuffer};
    GlProgram _program;
    Vector3 _axes[3]; // the sun's right, up and forward
    Vector3 _min{0};  // of the covered part, along the sun's axes
    Vector3 _max{0};
    Matrix4 _toMap{1};     // to places from -1 to 1, for drawing the map
    Matrix4 _toTexture{1}; // to places from 0 to 1, for reading it
    float _pixelSize = 1;
};
}
