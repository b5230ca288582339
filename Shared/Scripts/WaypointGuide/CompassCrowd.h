#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"

#include <optional>
#include <vector>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Shared
{
// Keeps the markers of one or more compass screens from covering each other. All those screens must cover the same
// area. Where markers of one screen meet, only that of the nearest target is shown. Where markers of different screens
// meet, the one that was added later moves towards the middle of the screen, so that it still points in the same
// direction.
class CompassCrowd
{
public:
    struct Wish
    {
        Vector2 Place{0};
        Vector2 ToMiddle{0};  // direction to the middle of the screen, of length 1
        float Remoteness = 0; // grows with the distance of the target, in any unit
        float Width = 0;
    };

    // Returns how far `marker` has to move towards the middle, or nothing if it must be hidden in favour of another
    // marker. Markers with the same parent belong to the same screen. The wish is remembered until the marker's next
    // one, or until the marker leaves or is destroyed.
    std::optional<float> Ask(Node& marker, const Wish& wish);
    void Leave(const Node& marker);

private:
    struct Member
    {
        Ref<Node> Marker;
        Wish Wanted;
        std::optional<float> Step;

        Vector2 Place() const { return Wanted.Place + Wanted.ToMiddle * Step.value_or(0); }
    };

    // Whether a marker of the same screen with a nearer target takes the room.
    bool IsHiddenByNearer(const Member& member) const;
    // How far the marker has to move to make room for earlier markers of other screens.
    float StepOf(const Member& member) const;

    std::vector<Member> _members; // in the order in which they were added
};
}
