/*
 * Shortens amounts from 1000 on to a unit with at most one decimal. Smaller amounts are written
 * out, integers as they are and real numbers with two decimals.
 */
#include "Utils/Values/CompactNumber.h"

#include <cmath>
#include <fmt/format.h>
#include <locale>

namespace Corvalenta::Utils
{
namespace
{
// `Real` is the precision in which the amount is divided. It matters: 999999999 becomes 1000M in single precision.
template <class Real, class Number>
std::string Shorten(Number number)
{
    constexpr int K = 1'000;
    constexpr int M = 1'000'000;
    constexpr int B = 1'000'000'000;

    const auto [unit, suffix] = number < M ? std::pair(K, 'K') : number < B ? std::pair(M, 'M') : std::pair(B, 'B');
    // Works in whole tenths, so that `floor` cuts after the first decimal: 1290 gives 12 tenths,
    // which becomes 1.2K.
    const Real tenths = std::floor(static_cast<Real>(number) / static_cast<Real>(unit) * 10);
    // Whole units drop the decimal: 2000 gives 20 tenths and becomes 2K.
    const int decimals = std::fmod(tenths, Real{10}) == 0 ? 0 : 1;
    return fmt::format("{:.{}f}{}", tenths / 10, decimals, suffix);
}

template <class Real>
std::string CompactReal(Real number)
{
    return number < 1000 ? fmt::format(std::locale(), "{:.2Lf}", number) : Shorten<Real>(number);
}
}

std::string ToCompactNumber(int number)
{
    return number < 1000 ? std::to_string(number) : Shorten<float>(number);
}

std::string ToCompactNumber(float number)
{
    return CompactReal(number);
}

std::string ToCompactNumber(double number)
{
    return CompactReal(number);
}
}
