/*
 * Shows the indicator of a seat or bed, and compares a taken seat's present pose with the one
 * saved when it was taken.
 */
#include "Shared/Scripts/PlayerCharacter/CharacterInterActionPoint.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
namespace
{
// Furniture that is put down or tapped shakes a little.
constexpr float PlaceTolerance = 0.3f;
constexpr float AngleTolerance = 20; // degrees
}

COMPONENT(CharacterInterActionPoint, Component, _indicator, _interaction)

void CharacterInterActionPoint::ShowIndicator()
{
    _indicator->SetActive(true);
    _indicator->SetRotation(FromEuler(0, 0, 0));
}

bool TakenSeat::IsInPlace() const
{
    // The height is set to 0 before measuring, so only sideways movement counts. A seat moved by
    // 0.2 and turned by 10 degrees is still in place.
    return _seat && glm::length(WithY(_seat->Position() - _pose.Position, 0)) < PlaceTolerance &&
           Angle(_seat->Rotation(), _pose.Rotation) < AngleTolerance;
}
}
