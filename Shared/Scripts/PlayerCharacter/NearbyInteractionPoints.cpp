/*
 * Keeps a list of entered points and moves the offer, with its indicator, between them. `Add` and
 * `Remove` follow the triggers, while `OfferNearest` is meant to be called repeatedly as the
 * character moves.
 */
#include "Shared/Scripts/PlayerCharacter/NearbyInteractionPoints.h"

#include "Shared/Scripts/PlayerCharacter/CharacterInterActionPoint.h"

#include <algorithm>

namespace Corvalenta::Shared
{
void NearbyInteractionPoints::Add(CharacterInterActionPoint& point)
{
    if (std::ranges::find(_points, Ref{point}) == _points.end())
    {
        _points.emplace_back(point);
    }
    // `OfferNearest` acts only from two points upwards, so the first point is offered here.
    if (!_offered)
    {
        Offer(point);
    }
}

void NearbyInteractionPoints::Remove(CharacterInterActionPoint& point)
{
    if (std::erase(_points, Ref{point}) > 0)
    {
        point.HideIndicator();
    }
    if (_offered == &point)
    {
        _offered = nullptr;
    }
}

void NearbyInteractionPoints::OfferNearest(Vector3 position)
{
    // Destroyed points must go first, because the distance below is read through each reference.
    std::erase_if(_points, [](const auto& point) { return !point; });
    if (_points.size() >= 2)
    {
        Offer(**std::ranges::min_element(_points, {}, [&](const auto& point)
                                         { return glm::distance(point->Position(), position); }));
    }
}

void NearbyInteractionPoints::Offer(CharacterInterActionPoint& point)
{
    // Spares the indicator from being hidden and shown again while the nearest point stays the
    // same.
    if (_offered == &point)
    {
        return;
    }
    if (_offered)
    {
        _offered->HideIndicator();
    }
    _offered = point;
    point.ShowIndicator();
}
}
