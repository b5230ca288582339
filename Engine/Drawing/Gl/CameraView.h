#pragma once

#include "Engine/Drawing/DrawList.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
// A camera's pose and field of view, calculated once per frame.
class CameraView
{
public:
    CameraView(const DrawnCamera& camera, Vector2Int targetSize);

    const Matrix4& ViewProjection() const { return _viewProjection; }
    Vector3 Eye() const { return _pose.Position; }
    Vector3 Right() const { return _pose.Right(); }
    Vector3 Up() const { return _pose.Up(); }

    // The point's distance from the camera along the direction of sight.
    float DepthOf(Vector3 point) const { return glm::dot(point - _pose.Position, _forward); }

    bool SeesLayer(int layer) const { return (_layerMask >> layer & 1) != 0; }

    // Whether any part of the sphere is in sight. Can be true for a sphere that lies just outside the picture.
    bool Sees(Vector3 center, float radius) const;

    // How many pixels long one unit of the world is at that point.
    float PixelsPerUnit(Vector3 point) const
    {
        return _magnification / std::max(std::abs(glm::dot(_depthRow, Vector4(point, 1))), 1e-3f);
    }

    // Moves a thing away by `distance` and enlarges it, so that it looks the same but lies behind others.
    Matrix4 PushedBack(const Matrix4& matrix, float distance) const;

private:
    Pose _pose;
    Vector3 _forward;
    std::uint32_t _layerMask;
    Matrix4 _viewProjection;
    Vector4 _depthRow;    // its product with a point is the perspective divisor (w)
    float _magnification; // pixels per unit where w is 1
    Vector4 _planes[6];   // left, right, bottom, top, near, far: positive inside
};
}
