/*
 * Builds the projection for a left-handed camera space, mapping depths to -1 to 1; an orthographic
 * picture keeps its height and widens with the aspect.
 */
#include "Engine/Drawing/CameraLens.h"

#include "Engine/Fields/Fields.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
FIELDS(CameraLens, IsOrthographic, FieldOfView, HalfHeight, Near, Far)

Matrix4 CameraLens::Projection(float aspect) const
{
    if (IsOrthographic)
    {
        const float halfWidth = HalfHeight * aspect;
        return glm::orthoLH_NO(-halfWidth, halfWidth, -HalfHeight, HalfHeight, Near, Far);
    }
    return glm::perspectiveLH_NO(glm::radians(FieldOfView), aspect, Near, Far);
}
}
