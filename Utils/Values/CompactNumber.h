#pragma once

#include <string>

namespace Corvalenta::Utils
{
// The short text of an amount: 999, 1.2K, 3.4M, 5B. The decimal is cut, not rounded, so that the text shows no more
// than the player has. Only the rounding of single precision can add a little: 999999999 gives 1000M.
std::string ToCompactNumber(int number);
// Numbers below 1000 are rounded to two decimals, with the decimal separator of the global locale: 12.50.
std::string ToCompactNumber(float number);
std::string ToCompactNumber(double number);
}
