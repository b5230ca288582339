#pragma once

#include <string>

namespace Corvalenta::Utils
{
// The short text of an amount: 999, 1.2K, 3.4M, 5B. The decimal is cut, so that nobody reads more than they have.
std::string ToCompactNumber(int number);
// Below 1000 with two decimals and the decimal mark of the global locale: 12.50.
std::string ToCompactNumber(float number);
std::string ToCompactNumber(double number);
}
