#pragma once

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Content/Asset.h"

#include <optional>
#include <string_view>

namespace Corvalenta
{
class FieldType;

// "Open", "!Moving", "Speed > 0.1", "ChestType == 2"; also with < and !=.
struct AnimatorCondition
{
    enum class Comparison : std::uint8_t
    {
        IsSet,
        IsNotSet,
        Equals,
        Differs,
        IsAbove,
        IsBelow,
    };

    std::string Parameter;
    Comparison Form = Comparison::IsSet;
    float Value = 0;

    static std::optional<AnimatorCondition> Parse(std::string_view text);
    std::string ToString() const;
    bool IsMetBy(float value) const;

    bool operator==(const AnimatorCondition&) const = default;
};
const FieldType& FieldTypeOf(const AnimatorCondition*);

struct AnimatorTransition
{
    std::string To;
    std::vector<AnimatorCondition> When;
    // Only when the clip has come to its end. A transition without conditions always waits for that.
    bool AtEnd = false;

    bool WaitsForEnd() const { return AtEnd || When.empty(); }
    void Fields(FieldVisitor& visit);
};

// Plays what is written in it, or a clip that it shares with others. Written with a length alone it changes nothing and
// lasts that long.
struct AnimatorState : AnimationClip
{
    std::string Name;
    std::optional<Asset<AnimationClip>> Clip;
    float Speed = 1;
    // Name of a number of the animator by which the speed is multiplied, once it has been set.
    std::string SpeedFrom;
    // From the pose before it to its own.
    float FadeSeconds = 0.12f;
    // What earlier states have moved and this one does not stays where it is, and does not return to rest.
    bool KeepsPose = false;
    std::vector<AnimatorTransition> Transitions;

    const AnimationClip& PlayedClip() const { return Clip && *Clip ? **Clip : *this; }
    void Fields(FieldVisitor& visit);
};

struct AnimatorLayer
{
    // The first one is where it begins.
    std::vector<AnimatorState> States;
    // Possible in every state, and looked at first.
    std::vector<AnimatorTransition> AnyState;

    const AnimatorState* Find(std::string_view name) const;
    // To which transitions lead although there are none of that name.
    std::vector<std::string> MissingStates() const;
    void Fields(FieldVisitor& visit);
};

struct AnimatorTable : AnimatorLayer
{
    // State machines that run beside the first one.
    std::vector<AnimatorLayer> MoreLayers;
    // Names that code may set although no transition asks for them.
    std::vector<std::string> Parameters;

    bool Knows(std::string_view parameter) const;
    void Fields(FieldVisitor& visit);
};
}
