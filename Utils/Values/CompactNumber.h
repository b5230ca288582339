#pragma once

#include <string>

namespace Corvalenta::Utils
{
// The short text of an amount: 999, 1.2K, 3.4M, 5B. The decimal is cut, not rounded, so that the text never shows more
// than the player has.
std::string ToCompactNumber(int number);
// Numbers below 1000 have two decimals, with the decimal separator of the global locale: 12.50.
std::string ToCompactNumber(float number);
std::string ToCompactNumber(double number);
}
