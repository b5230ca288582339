#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Drawing/Gl/GlProgram.h"
#include "Engine/Math/Vector.h"

#include <cstdint>

namespace Corvalenta
{
class MeshBatch;

// The depths that the sun sees, of the part of the world where shadows are wanted.
class ShadowMap
{
public:
    explicit ShadowMap(int pixels);

    // Forgets the part of the world.
    void Begin(Vector3 lightDirection);

    // Widens the part by a sphere.
    void Include(Vector3 center, float radius);

    // Once the part is complete.
    void Fit();

    // Whether a shadow of this sphere can fall into the part.
    bool Covers(Vector3 center, float radius) const;

    void Draw(MeshBatch& casters);

    std::uint32_t Texture() const { return _depths.Name(); }

    // From the world to the texture and the depth in it.
    const Matrix4& ToTexture() const { return _toTexture; }

    int Pixels() const { return _pixels; }

    // Units in the world that one pixel covers.
    float PixelSize() const { return _pixelSize; }

private:
    Vector3 ToSun(Vector3 point) const
    {
        return {glm::dot(point, _axes[0]), glm::dot(point, _axes[1]), glm::dot(point, _axes[2])};
    }

    int _pixels;
    GlObject _depths{GlKind::Texture};
    GlObject _framebuffer{GlKind::Framebuffer};
    GlProgram _program;
    Vector3 _axes[3]; // the sun's right, up and forward
    Vector3 _min{0};
    Vector3 _max{0};
    Matrix4 _toMap{1};
    Matrix4 _toTexture{1};
    float _pixelSize = 1;
};
}
