#pragma once

#include <string>

// These functions compute in single precision. Displayed texts and the timing of the games depend on that rounding.
namespace Corvalenta::Utils
{
// Rounds to the nearest millisecond, and halves to the even one.
int SecondsToMilliseconds(float seconds);

// 0.256 gives 25%.
std::string AsPercentageString(float fraction);
// Cut, not rounded, after `decimals` decimals, with the decimal separator of the global locale. 0.12345 with 1 decimal
// gives 12.3%.
std::string AsPercentageString(float fraction, int decimals);

// Despite the name, this cuts towards zero: 1.29 with 1 decimal gives 1.2.
float RoundToPrecision(float number, int decimals);
float FloorToPrecision(float number, int decimals);
float CeilToPrecision(float number, int decimals);
}
