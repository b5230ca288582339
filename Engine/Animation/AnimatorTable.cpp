/*
 * Reads, writes and tests the conditions of an animator's table, and answers questions about its
 * states and parameters. A condition is kept as text in the form that `Parse` accepts and
 * `ToString` produces, and is tested against a plain number, whatever kind of value was set.
 * `MissingStates` and `Knows` search the whole table for names, so that mistakes can be reported
 * when a table or value is set, not when a transition fails to happen.
 */
#include "Engine/Animation/AnimatorTable.h"

#include "Engine/Fields/ValueKind.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <utility>

namespace Corvalenta
{
namespace
{
using Comparison = AnimatorCondition::Comparison;

// The spaces belong to the signs: "Speed>1" contains none of them and is read as the name of a
// flag.
constexpr std::pair<std::string_view, Comparison> Operators[] = {
    {" == ", Comparison::Equals},
    {" != ", Comparison::Differs},
    {" > ", Comparison::IsAbove},
    {" < ", Comparison::IsBelow},
};
}

std::optional<AnimatorCondition> AnimatorCondition::Parse(std::string_view text)
{
    for (const auto& [sign, form] : Operators)
    {
        // "Speed > 0.5" becomes the parameter "Speed", the form `IsAbove` and the value 0.5.
        if (const std::size_t place = text.find(sign); place != text.npos)
        {
            const std::string_view number = text.substr(place + sign.size());
            float value = 0;
            const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), value);
            // The number must fill the rest of the text, so "Speed > 0.5x" and "Speed > " give no
            // condition.
            const bool isNumber = error == std::errc{} && end == number.data() + number.size();
            return isNumber ? std::optional(AnimatorCondition{std::string(text.substr(0, place)), form, value})
                            : std::nullopt;
        }
    }
    // "!Grounded" asks that "Grounded" is 0. An empty text or a lone "!" has no name and gives no
    // condition.
    const bool isNegated = text.starts_with('!');
    const std::string name(text.substr(isNegated ? 1 : 0));
    return name.empty() ? std::nullopt
                        : std::optional(AnimatorCondition{name, isNegated ? Comparison::IsNotSet : Comparison::IsSet});
}

std::string AnimatorCondition::ToString() const
{
    // Only the forms that compare with a number are in the list; the other two are told apart
    // below.
    const auto found = std::ranges::find(Operators, Form, [](const auto& entry) { return entry.second; });
    return found != std::end(Operators)   ? fmt::format("{}{}{}", Parameter, found->first, Value)
           : Form == Comparison::IsNotSet ? "!" + Parameter
                                          : Parameter;
}

bool AnimatorCondition::IsMetBy(float value) const
{
    switch (Form)
    {
    case Comparison::IsSet:
        return value != 0;
    case Comparison::IsNotSet:
        return value == 0;
    case Comparison::Equals:
        // Compares exactly. That suits flags and small integers, but a float can't tell 16777217
        // from 16777216.
        return value == Value;
    case Comparison::Differs:
        return value != Value;
    case Comparison::IsAbove:
        return value > Value;
    case Comparison::IsBelow:
        return value < Value;
    }
    return false;
}

// The pointer only selects the overload by its type and is never read.
const FieldType& FieldTypeOf(const AnimatorCondition*)
{
    static constinit const ValueKind<AnimatorCondition> type{&WriteAsText<AnimatorCondition>,
                                                             &ReadFromText<AnimatorCondition>};
    return type;
}

FIELDS(AnimatorTransition, To, When, AtEnd)
FIELDS(AnimatorLayer, States, AnyState)
REGISTER(AnimatorTable)

DERIVED_FIELDS(AnimatorTable, AnimatorLayer, MoreLayers, Parameters)

DERIVED_FIELDS(AnimatorState, AnimationClip, Name, Clip, Speed, SpeedFrom, FadeSeconds, KeepsPose, Transitions)

const AnimatorState* AnimatorLayer::Find(std::string_view name) const
{
    // If two states share a name, the first is found. The pointer leads into `States` and holds
    // until that list changes.
    const auto found = std::ranges::find(States, name, &AnimatorState::Name);
    return found != States.end() ? &*found : nullptr;
}

std::vector<std::string> AnimatorLayer::MissingStates() const
{
    std::vector<std::string> missing;
    const auto check = [&](const std::vector<AnimatorTransition>& transitions)
    {
        for (const AnimatorTransition& transition : transitions)
        {
            if (!Find(transition.To))
            {
                // A name is listed once for each transition that leads to it. Only this layer's
                // states count, as a transition can't lead to another layer.
                missing.push_back(transition.To);
            }
        }
    };
    check(AnyState);
    std::ranges::for_each(States, check, &AnimatorState::Transitions);
    return missing;
}

bool AnimatorTable::Knows(std::string_view parameter) const
{
    const auto isAsked = [parameter](const std::vector<AnimatorTransition>& transitions)
    {
        return std::ranges::any_of(transitions,
                                   [&](const AnimatorTransition& transition)
                                   {
                                       return std::ranges::find(transition.When, parameter,
                                                                &AnimatorCondition::Parameter) != transition.When.end();
                                   });
    };
    // A value can also be in use without any condition, as the factor of a state's speed.
    const auto isAskedBy = [&](const AnimatorState& state)
    { return state.SpeedFrom == parameter || isAsked(state.Transitions); };
    const auto isAskedIn = [&](const AnimatorLayer& layer)
    { return isAsked(layer.AnyState) || std::ranges::any_of(layer.States, isAskedBy); };
    // The table itself is the first layer. Names in `Parameters` count as known even if nothing
    // asks for them.
    return isAskedIn(*this) || std::ranges::any_of(MoreLayers, isAskedIn) ||
           std::ranges::find(Parameters, parameter) != Parameters.end();
}
}
