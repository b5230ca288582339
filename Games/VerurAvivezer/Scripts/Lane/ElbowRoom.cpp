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
constexpr Vector2 Room{0.46f, 0.3f}; // that a unit needs along the lane, and across it
constexpr float Pace = 3.6f;         // at the strongest push, in rooms a second
constexpr float PaceBack = 0.1f;
constexpr Vector2 Farthest{0.8f, 0.5f}; // from a unit's own place
constexpr float FarthestAhead = 0.6f;
// Near a base they have less room, or they would walk past the one at which they strike, and hide both.
constexpr float AheadAtBase = 0.2f;
constexpr float UpAtBase = 0.1f;
// On the lane: the bases stand at its ends, and below it are the buttons.
constexpr float End = 1.3f;
constexpr float Front = 1.2f; // of a base
constexpr float Yard = 1;     // before it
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
    sidestep /= std::max(glm::length(sidestep / Farthest), 1.0f);
    const float way = place.x * ahead;
    const float forwards = std::clamp(Front - way, AheadAtBase, FarthestAhead);
    const float upwards = std::clamp(Yard - std::abs(way), UpAtBase, Farthest.y);
    return {std::clamp(sidestep.x * ahead, std::min(-End - way, 0.0f), forwards) * ahead,
            std::clamp(sidestep.y, std::min(Lowest - place.y, 0.0f), upwards)};
}

// How strongly the others push it, and where to; zero where nobody touches it.
Vector2 PushOn(std::size_t unit, const std::vector<TroopBehaviour*>& units)
{
    Vector2 push{0};
    for (std::size_t other = 0; other < units.size(); ++other)
    {
        const Vector2 way = (units[unit]->StandsAt() - units[other]->StandsAt()) / Room;
        const float distance = glm::length(way);
        if (other != unit && distance < 1)
        {
            // Two on the very same spot part by their order.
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
