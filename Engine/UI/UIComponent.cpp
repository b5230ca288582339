/*
 * Changes only the matrix of a picture, multiplying on the right, so that each step works in the
 * element's own units; scaling and turning leave the center of `Area` in place.
 */
#include "Engine/UI/UIComponent.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
void PaintState::Scale(float scale)
{
    const Vector3 center(Area.Center(), 0);
    Matrix = glm::translate(glm::scale(glm::translate(Matrix, center), Vector3(scale)), -center);
}

void PaintState::Move(Vector2 way)
{
    Matrix = glm::translate(Matrix, Vector3(way, 0));
}

void PaintState::Turn(float degrees)
{
    const Vector3 center(Area.Center(), 0);
    Matrix = glm::translate(glm::rotate(glm::translate(Matrix, center), glm::radians(degrees), Axis::Forward), -center);
}
}
