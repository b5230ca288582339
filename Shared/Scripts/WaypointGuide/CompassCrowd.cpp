#include "Shared/Scripts/WaypointGuide/CompassCrowd.h"

#include "Engine/Scene/Node.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace Corvalenta::Shared
{
namespace
{
// Distances between markers, in widths of a marker.
constexpr float RoomToReturn = 1.25f; // more than a marker needs to stay, so that it does not flicker
constexpr float RoomForTip = 1.25f;   // a marker that has made way points its tip at the other one
}

std::optional<float> CompassCrowd::Ask(Node& marker, const Wish& wish)
{
    std::erase_if(_members, [](const Member& member) { return !member.Marker; });
    const auto known = std::ranges::find(_members, Ref{marker}, &Member::Marker);
    Member& member = known != _members.end() ? *known : _members.emplace_back(marker);
    member.Wanted = wish;
    member.Step = IsHiddenByNearer(member) ? std::nullopt : std::optional{StepOf(member)};
    return member.Step;
}

void CompassCrowd::Leave(const Node& marker)
{
    std::erase_if(_members, [&marker](const Member& member) { return member.Marker == &marker; });
}

bool CompassCrowd::IsHiddenByNearer(const Member& member) const
{
    const float room = member.Wanted.Width * (member.Step ? 1 : RoomToReturn);
    const auto hides = [&](const Member& other)
    {
        const bool isNearer = std::pair(other.Wanted.Remoteness, &other) < std::pair(member.Wanted.Remoteness, &member);
        return isNearer && other.Step && other.Marker->Parent() == member.Marker->Parent() &&
               glm::distance(other.Wanted.Place, member.Wanted.Place) < room;
    };
    return std::ranges::any_of(_members, hides);
}

float CompassCrowd::StepOf(const Member& member) const
{
    const Wish& wish = member.Wanted;
    const float room = wish.Width * RoomForTip;
    const std::span earlier{_members.data(), &member};
    float step = 0;
    // Moving past one marker may lead onto another that was checked before, so all are checked again.
    for (std::size_t round = 0; round < earlier.size(); ++round)
    {
        for (const Member& other : earlier)
        {
            const Vector2 way = other.Place() - wish.Place;
            if (other.Step && other.Marker->Parent() != member.Marker->Parent() &&
                glm::distance(way, wish.ToMiddle * step) < room)
            {
                // The larger solution of |way - step * ToMiddle| = room.
                const float along = glm::dot(way, wish.ToMiddle);
                step = along + std::sqrt(std::max(room * room - glm::dot(way, way) + along * along, 0.0f));
            }
        }
    }
    return step;
}
}
