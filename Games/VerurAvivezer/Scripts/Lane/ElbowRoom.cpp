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
constexpr Vector2 Room{0.34f, 0.22f}; // one behind the other needs less than one beside the other
constexpr float Pace = 0.8f;
constexpr float PaceBack = 0.1f;
constexpr float Farthest = 0.45f;
}

void MakeElbowRoom(const Army& army, float seconds)
{
    std::vector<TroopBehaviour*> units;
    for (const Ref<ITroop>& entry : army)
    {
        if (!entry->IsBase() && !entry->IsDead())
        {
            units.push_back(static_cast<TroopBehaviour*>(entry.Get()));
        }
    }
    std::vector<Vector2> ways;
    for (std::size_t i = 0; i < units.size(); ++i)
    {
        Vector2 push{0};
        for (std::size_t other = 0; other < units.size(); ++other)
        {
            const Vector2 way =
                (units[i]->Position() + units[i]->Sidestep() - units[other]->Position() - units[other]->Sidestep()) /
                Room;
            const float distance = glm::length(way);
            if (other != i && distance < 1)
            {
                // Two on the very same spot part by their order.
                const Vector2 direction = distance > 0.001f ? way / distance : Vector2(0, i < other ? -1 : 1);
                push += direction * (1 - distance);
            }
        }
        const Vector2 sidestep = units[i]->Sidestep();
        ways.push_back(push == Vector2{0} ? MoveTowards(sidestep, Vector2{0}, PaceBack * seconds)
                                          : sidestep + push * Room * (Pace / Room.y * seconds));
    }
    for (std::size_t i = 0; i < units.size(); ++i)
    {
        const float length = glm::length(ways[i]);
        units[i]->SetSidestep(length > Farthest ? ways[i] * (Farthest / length) : ways[i]);
    }
}
}
