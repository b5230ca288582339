#include "Games/VerurAvivezer/Scripts/Lane/ElbowRoom.h"

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Games/VerurAvivezer/Scripts/Lane/TroopBehaviour.h"

#include <algorithm>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
namespace
{
constexpr Vector2 Room{0.46f, 0.3f};    // the room that a unit needs along and across the lane
constexpr float Pace = 3.6f;            // speed at the strongest push by one unit, in multiples of `Room` per second
constexpr float PaceBack = 0.1f;        // speed back to the unit's own position, in units per second
constexpr Vector2 Farthest{0.8f, 0.5f}; // largest distance from the unit's own position
constexpr float FarthestAhead = 0.6f;
// Near a base units may move less. Otherwise they would be drawn beyond the base that they attack, and cover it.
constexpr float AheadAtBase = 0.2f;
constexpr float UpAtBase = 0.1f;
// Limits on the lane, whose middle is 0, because the bases stand at its ends and the buttons are below it.
constexpr float End = 1.3f;
constexpr float Front = 1.2f; // the front of a base
constexpr float Yard = 1;     // from here to the base, units move up by no more than `UpAtBase`
constexpr float Lowest = -0.34f;

std::vector<TroopBehaviour*> UnitsOf(const Army& army)
{
    std::vector<TroopBehaviour*> units;
    for (const Ref<ITroop>& entry : army)
    {
        if (!entry->IsBase() && !entry->IsDead())
        {
            units.push_back(static_cast<TroopBehaviour*>(entry.Get()));
        }
    }
    return units;
}

Vector2 WithinReach(Vector2 sidestep, const TroopBehaviour& unit)
{
    const float ahead = unit.GetSide() == Side::Player ? 1.0f : -1.0f;
    const Vector2 place = unit.Position();
    const float advance = place.x * ahead; // from the middle of the lane towards the base that the unit attacks
    sidestep /= std::max(glm::length(sidestep / Farthest), 1.0f);
    const float forwards = std::clamp(Front - advance, AheadAtBase, FarthestAhead);
    const float upwards = std::clamp(Yard - std::abs(advance), UpAtBase, Farthest.y);
    return {std::clamp(sidestep.x * ahead, std::min(-End - advance, 0.0f), forwards) * ahead,
            std::clamp(sidestep.y, std::min(Lowest - place.y, 0.0f), upwards)};
}

// Direction and strength with which the other units push this one. Zero if none is too close.
Vector2 PushOn(std::size_t unit, const std::vector<TroopBehaviour*>& units)
{
    Vector2 push{0};
    for (std::size_t other = 0; other < units.size(); ++other)
    {
        const Vector2 way = (units[unit]->StandsAt() - units[other]->StandsAt()) / Room;
        const float distance = glm::length(way);
        if (other != unit && distance < 1)
        {
            // Two units at exactly the same place are pushed apart by their order in the list.
            const Vector2 direction = distance > 0.001f ? way / distance : Vector2(0, unit < other ? -1 : 1);
            push += direction * (1 - distance);
        }
    }
    return push;
}
}

void MakeElbowRoom(const Army& army, float seconds)
{
    const std::vector<TroopBehaviour*> units = UnitsOf(army);
    std::vector<Vector2> sidesteps;
    for (std::size_t i = 0; i < units.size(); ++i)
    {
        const Vector2 push = PushOn(i, units);
        const Vector2 now = units[i]->Sidestep();
        const Vector2 next = push == Vector2{0} ? MoveTowards(now, Vector2{0}, PaceBack * seconds)
                                                : now + push * Room * (Pace * seconds);
        sidesteps.push_back(WithinReach(next, *units[i]));
    }
    for (std::size_t i = 0; i < units.size(); ++i)
    {
        units[i]->SetSidestep(sidesteps[i]);
    }
}
}
