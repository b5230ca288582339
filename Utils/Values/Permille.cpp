/*
 * Formats permilles as percentages and describes to the field system how they are saved, as a
 * plain integer in JSON.
 */
#include "Utils/Values/Permille.h"

#include "Engine/Fields/ValueKind.h"

#include <fmt/format.h>

namespace Corvalenta::Utils
{
std::string Permille::AsFullPercentageString() const
{
    // Integer division cuts the tenths: 1239 gives 123%.
    return fmt::format("{}%", Permilles / 10);
}

std::string Permille::AsPercentageString() const
{
    return fmt::format("{:.1f}%", Permilles / 10.0);
}

const FieldType& FieldTypeOf(const Permille*)
{
    // Static, because the function returns a reference to it.
    static constexpr ValueKind<Permille> type{[](const Permille& value, const JsonFormat&) -> Json
                                              { return value.Permilles; },
                                              [](const Json& json) { return Permille{json.AsInt()}; }};
    return type;
}
}
