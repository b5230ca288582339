#pragma once

#include "Engine/Drawing/DrawList.h"

#include <cmath>

namespace Corvalenta
{
// A camera's place and sight, worked out once per frame.
class CameraView
{
public:
    explicit CameraView(const DrawnCamera& camera);

    const Matrix4& ViewProjection() const { return _viewProjection; }
    Vector3 Eye() const { return _pose.Position; }
    Vector3 Right() const { return _pose.Right(); }
    Vector3 Up() const { return _pose.Up(); }

    // Along the direction of sight.
    float DepthOf(Vector3 point) const { return glm::dot(point - _pose.Position, _forward); }

    bool SeesLayer(int layer) const { return (_layerMask >> layer & 1) != 0; }

    // May say yes to a sphere that lies just outside.
    bool Sees(Vector3 center, float radius) const;

    // How much of the picture's height a sphere fills.
    float HeightOf(Vector3 center, float radius) const
    {
        return radius * _magnification / std::abs(glm::dot(_depthRow, Vector4(center, 1)));
    }

private:
    Pose _pose;
    Vector3 _forward;
    std::uint32_t _layerMask;
    Matrix4 _viewProjection;
    Vector4 _depthRow; // gives the divisor of perspective
    float _magnification;
    Vector4 _planes[5]; // left, right, bottom, top, near: positive inside
};
}
