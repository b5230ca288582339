#pragma once

#include "Engine/Physics/PhysicsTypes.h"

#include <compare>
#include <functional>
#include <vector>

namespace Corvalenta::Detail
{
// Two colliders found touching in a step. The same pair may be found several times.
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
    float Fraction = 0;  // how far along the path of a swept mover
    bool IsClose = true; // otherwise the pair only goes on touching if it did before
    int Source = 0;      // where its finder keeps points and normal
};

// Tells from what touches in each step what begins, goes on and ends.
class ContactList
{
public:
    // `contains` tells whether a collider is still there: pairs without it are forgotten. `describe` adds the details
    // to a solid contact that begins, from all its touches.
    void Update(std::vector<Touch>& touches, const std::function<bool(ColliderId)>& contains,
                const std::function<void(ColliderContact&, std::span<const Touch>)>& describe);

    std::span<const ColliderContact> Events() const { return _events; }

private:
    std::vector<Touch> _touching;
    std::vector<ColliderContact> _events;
};
}
