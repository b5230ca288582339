#pragma once

#include "Engine/Animation/AnimationClip.h"

#include <memory>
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

struct AnimatorState
{
    std::string Name;
    std::shared_ptr<const AnimationClip> Clip;
    // Without a clip the state changes nothing and lasts this long.
    float Length = 1;
    float Speed = 1;
    std::vector<AnimatorTransition> Transitions;

    std::shared_ptr<const AnimationClip> PlayedClip() const;
    void Fields(FieldVisitor& visit);
};

struct AnimatorLayer
{
    // The first one is where it begins.
    std::vector<AnimatorState> States;
    // Possible in every state, and looked at first.
    std::vector<AnimatorTransition> AnyState;

    const AnimatorState* Find(std::string_view name) const;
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
