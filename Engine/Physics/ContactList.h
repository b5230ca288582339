#pragma once

#include "Engine/Physics/PhysicsTypes.h"

#include <compare>
#include <functional>
#include <vector>

namespace Corvalenta::Detail
{
// Two colliders that were found touching in a step. One pair may be found several times.
struct Touch
{
    struct Pair
    {
        std::uint64_t OrderA;
        std::uint64_t OrderB;
        bool IsSolid;

        auto operator<=>(const Pair&) const = default;
    };

    Pair Key;
    ColliderId A;
    ColliderId B;
    float Fraction = 0;  // how far along its path a swept mover met the other collider, from 0 to 1
    bool IsClose = true; // if false, the pair only counts as touching if it touched in the last step too
    int Source = 0;      // index by which the finder of this touch looks up points and normal
};

// Compares the touches of each step with those of the last one, and tells which contacts begin, go on and end.
class ContactList
{
public:
    // `contains` tells whether a collider still exists; pairs with a removed collider are forgotten. `describe` adds
    // points, normal and velocity to a solid contact that begins, from all touches of that pair.
    void Update(std::vector<Touch>& touches, const std::function<bool(ColliderId)>& contains,
                const std::function<void(ColliderContact&, std::span<const Touch>)>& describe);

    std::span<const ColliderContact> Events() const { return _events; }

private:
    std::vector<Touch> _touching;
    std::vector<ColliderContact> _events;
};
}
