#include "Engine/Drawing/Gl/ShadowMap.h"

#include "Engine/Drawing/Gl/MeshBatch.h"
#include "Engine/Drawing/Gl/WorldShaders.h"
#include "Engine/Math/Quaternion.h"

#include <algorithm>
#include <cmath>
#include <string>

#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
namespace
{
// The covered width grows in steps of this many units, or shadows would tremble whenever something moves.
constexpr float SizeStep = 4;
// Solids throw shadows into the covered part from up to this many units away.
constexpr float DepthMargin = 50;
}

ShadowMap::ShadowMap(int pixels)
    : _pixels(pixels),
      _program("shadow", WorldShaders::Common, {WorldShaders::MeshInstance, WorldShaders::ShadowVertex},
               {WorldShaders::ShadowFragment})
{
    glBindTexture(GL_TEXTURE_2D, _depths.Name());
    // Steps of a few millimetres are enough, and the map is cleared and read in half the time.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT16, pixels, pixels, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT,
                 nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_BORDER);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_BORDER);
    const float lit[] = {1, 1, 1, 1};
    glTexParameterfv(GL_TEXTURE_2D, GL_TEXTURE_BORDER_COLOR, lit);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Name());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _depths.Name(), 0);
    glDrawBuffer(GL_NONE);
    glReadBuffer(GL_NONE);
}

void ShadowMap::Begin(Vector3 lightDirection)
{
    const Quaternion sun = LookRotation(lightDirection, Axis::Forward);
    _axes[0] = sun * Axis::Right;
    _axes[1] = sun * Axis::Up;
    _axes[2] = sun * Axis::Forward;
    _min = Vector3(INFINITY);
    _max = Vector3(-INFINITY);
}

void ShadowMap::Include(Vector3 center, float radius)
{
    const Vector3 place = ToSun(center);
    _min = glm::min(_min, place - radius);
    _max = glm::max(_max, place + radius);
}

bool ShadowMap::Covers(Vector3 center, float radius) const
{
    const Vector3 place = ToSun(center);
    return place.x + radius > _min.x && place.x - radius < _max.x && place.y + radius > _min.y &&
           place.y - radius < _max.y;
}

void ShadowMap::Fit()
{
    const bool isEmpty = _min.x > _max.x;
    const Vector3 size = isEmpty ? Vector3(1) : _max - _min;
    const float width = std::ceil(std::max(size.x, size.y) / SizeStep) * SizeStep;
    _pixelSize = width / static_cast<float>(_pixels);
    Vector3 middle = isEmpty ? Vector3(0) : (_min + _max) * 0.5f;
    // The middle moves by whole pixels of the map, or the edges of shadows would tremble while the camera moves.
    middle.x = std::round(middle.x / _pixelSize) * _pixelSize;
    middle.y = std::round(middle.y / _pixelSize) * _pixelSize;

    const Matrix4 toSun =
        glm::transpose(Matrix4(Vector4(_axes[0], 0), Vector4(_axes[1], 0), Vector4(_axes[2], 0), Vector4(0, 0, 0, 1)));
    const float depth = size.z * 0.5f + DepthMargin;
    _toMap = glm::scale(Matrix4(1), {2 / width, 2 / width, 1 / depth}) * glm::translate(Matrix4(1), -middle) * toSun;
    _toTexture = glm::translate(Matrix4(1), Vector3(0.5f)) * glm::scale(Matrix4(1), Vector3(0.5f)) * _toMap;
}

void ShadowMap::Draw(MeshBatch& casters)
{
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Name());
    glViewport(0, 0, _pixels, _pixels);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_POLYGON_OFFSET_FILL);
    // Puts the depths a little behind the surfaces, so that these throw no shadow on themselves.
    glPolygonOffset(1.5f, 2);
    _program.Use();
    _program.Set("viewProjection", _toMap);
    casters.Draw();
    glDisable(GL_POLYGON_OFFSET_FILL);
}
}
