#include "Engine/Drawing/Gl/CameraView.h"

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>

namespace Corvalenta
{
CameraView::CameraView(const DrawnCamera& camera, Vector2Int targetSize)
    : _pose(camera.View), _forward(camera.View.Forward()), _layerMask(camera.LayerMask)
{
    const Matrix4 toCamera =
        glm::mat4_cast(glm::conjugate(_pose.Rotation)) * glm::translate(Matrix4(1), -_pose.Position);
    _viewProjection = camera.Projection * toCamera;

    // Multiplied with a point, the four rows give x, y, z and w. The point is in sight if x, y and z lie between -w and
    // w. Each of these six limits is a plane.
    const Matrix4 rows = glm::transpose(_viewProjection);
    _depthRow = rows[3];
    _magnification = camera.Projection[1][1] * camera.Viewport.Size.y * static_cast<float>(targetSize.y) * 0.5f;
    _planes[0] = rows[3] + rows[0];
    _planes[1] = rows[3] - rows[0];
    _planes[2] = rows[3] + rows[1];
    _planes[3] = rows[3] - rows[1];
    _planes[4] = rows[3] + rows[2];
    _planes[5] = rows[3] - rows[2];
    for (Vector4& plane : _planes)
    {
        plane /= glm::length(Vector3(plane));
    }
}

bool CameraView::Sees(Vector3 center, float radius) const
{
    return std::ranges::all_of(_planes,
                               [&](const Vector4& plane) { return glm::dot(plane, Vector4(center, 1)) > -radius; });
}

Matrix4 CameraView::PushedBack(const Matrix4& matrix, float distance) const
{
    const bool isOrthographic = Vector3(_depthRow) == Vector3(0);
    if (isOrthographic)
    {
        return glm::translate(Matrix4(1), _forward * distance) * matrix;
    }
    // Whatever is scaled about the eye keeps its look.
    const float growth = 1 + distance / std::max(DepthOf(matrix[3]), 1e-3f);
    return glm::translate(Matrix4(1), Eye() * (1 - growth)) * glm::scale(Matrix4(1), Vector3(growth)) * matrix;
}
}
