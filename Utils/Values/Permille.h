#pragma once

#include "Engine/Math/Numbers.h"

#include <compare>
#include <cstdint>
#include <string>

namespace Corvalenta
{
class FieldType;
}

namespace Corvalenta::Utils
{
// A fraction counted in thousandths. Results that do not fit into an int become the largest or smallest int.
struct Permille
{
    static const Permille Whole;

    constexpr Permille() = default;
    explicit constexpr Permille(int permilles) : Permilles(permilles) {}
    // The fraction's thousandths, cut toward zero.
    static Permille FromFraction(float fraction) { return Permille{ToInt(fraction * 1000)}; }

    float AsFloat() const { return static_cast<float>(Permilles) / 1000; }
    // "123%"
    std::string AsFullPercentageString() const;
    // "123.4%"
    std::string AsPercentageString() const;

    friend Permille operator+(Permille a, Permille b) { return a + b.Permilles; }
    friend Permille operator+(Permille a, int permilles)
    {
        return Permille{ToInt(std::int64_t{a.Permilles} + permilles)};
    }
    friend Permille operator-(Permille a, Permille b) { return a - b.Permilles; }
    friend Permille operator-(Permille a, int permilles)
    {
        return Permille{ToInt(std::int64_t{a.Permilles} - permilles)};
    }
    friend constexpr auto operator<=>(Permille, Permille) = default;

    int Permilles = 0;
};

inline constexpr Permille Permille::Whole{1000};

// In JSON, the number of thousandths.
const FieldType& FieldTypeOf(const Permille*);
}
