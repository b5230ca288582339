#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"

#include <vector>

namespace Corvalenta::Shared
{
class CharacterInterActionPoint;

// The interaction points whose triggers the character is inside of. At most one of them is offered, and shows its
// indicator.
class NearbyInteractionPoints
{
public:
    CharacterInterActionPoint* Offered() const { return _offered.Get(); }

    void Add(CharacterInterActionPoint& point);
    void Remove(CharacterInterActionPoint& point);
    void Clear() { _points.clear(); }
    // Offers the point that is nearest to `position`. Of equally near points, the one entered first is offered. With
    // fewer than two points nothing changes.
    void OfferNearest(Vector3 position);

private:
    void Offer(CharacterInterActionPoint& point);

    std::vector<Ref<CharacterInterActionPoint>> _points; // in the order of entering
    Ref<CharacterInterActionPoint> _offered;
};
}
