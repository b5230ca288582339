#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"

#include <vector>

namespace Corvalenta::Shared
{
class CharacterInterActionPoint;

// The points inside whose triggers a character is. One of them may be offered: that one shows its indicator.
class NearbyInteractionPoints
{
public:
    CharacterInterActionPoint* Offered() const { return _offered.Get(); }

    void Add(CharacterInterActionPoint& point);
    void Remove(CharacterInterActionPoint& point);
    void Clear() { _points.clear(); }
    // Only among two or more; of equally near ones the one that was entered first.
    void OfferNearest(Vector3 position);

private:
    void Offer(CharacterInterActionPoint& point);

    std::vector<Ref<CharacterInterActionPoint>> _points; // in the order of entering
    Ref<CharacterInterActionPoint> _offered;
};
}
