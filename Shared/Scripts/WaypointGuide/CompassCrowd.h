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
// Keeps the markers of one or more compass screens, which all cover the same area, from lying on each other.
// Where markers of one screen meet, that of the nearest target speaks for all. Where markers of different screens
// meet, the one that came later steps back towards the middle, and so still points the same way.
class CompassCrowd
{
public:
    struct Wish
    {
        Vector2 Place{0};
        Vector2 ToMiddle{0};  // of length 1
        float Remoteness = 0; // of the target, in any measure
        float Width = 0;
    };

    // Empty if another marker speaks for this one. Otherwise, how far it has to step back. Markers of one screen are
    // those with one parent. A wish holds until the next one, or until its marker has left or gone.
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

    bool IsSpokenFor(const Member& member) const;
    float StepOf(const Member& member) const;

    std::vector<Member> _members; // in the order in which they came
};
}
