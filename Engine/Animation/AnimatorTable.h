#pragma once

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Content/Asset.h"

#include <optional>
#include <string_view>

namespace Corvalenta
{
class FieldType;

// A condition of a transition, written as "Open", "!Moving", "Speed > 0.1" or "ChestType == 2"; also with < and !=.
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
    // Whether the transition waits for the end of the clip. One without conditions always does.
    bool AtEnd = false;

    bool WaitsForEnd() const { return AtEnd || When.empty(); }
    void Fields(FieldVisitor& visit);
};

// A state plays the clip that is written in it, or a `Clip` that it shares with others. Written with a length alone, it
// moves nothing and lasts that long.
struct AnimatorState : AnimationClip
{
    std::string Name;
    std::optional<Asset<AnimationClip>> Clip;
    float Speed = 1;
    // Name of a number of the animator by which the speed is multiplied, once it has been set.
    std::string SpeedFrom;
    // The length of the fade from the pose before to the state's own.
    float FadeSeconds = 0.12f;
    // Whether nodes that earlier states have moved, and that this one does not, stay where they are. Otherwise they
    // return to rest, unless this state moves nothing at all.
    bool KeepsPose = false;
    std::vector<AnimatorTransition> Transitions;

    const AnimationClip& PlayedClip() const { return Clip && *Clip ? **Clip : *this; }
    void Fields(FieldVisitor& visit);
};

struct AnimatorLayer
{
    // The animator begins in the first state.
    std::vector<AnimatorState> States;
    // Transitions that are possible in every state. They come before the state's own.
    std::vector<AnimatorTransition> AnyState;

    const AnimatorState* Find(std::string_view name) const;
    // The names to which transitions lead although there is no such state.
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
