#pragma once

#include "Engine/Core/Log.h"
#include "Engine/Fields/ValueKind.h"
#include "Engine/Json/Json.h"

#include <type_traits>

namespace Corvalenta::RiviRuzozu
{
// Reads an authored number by which the game divides. A number of 0 or less counts as 1, with a warning. Use it in a
// list of fields: `As<AboveZero<float>>(_speed)`.
template <class Number>
struct AboveZero
{
    static Json Write(Number number) { return number; }

    static Number Read(const Json& json)
    {
        const auto number = static_cast<Number>(std::is_integral_v<Number> ? json.AsInt() : json.AsDouble());
        if (number > 0)
        {
            return number;
        }
        LogWarning("A speed, spacing or maximum level of the raft game is {}, but must be above 0. It counts as 1.",
                   number);
        return 1;
    }
};
}
