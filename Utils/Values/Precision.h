#pragma once

#include <string>

// Everything here is computed in single precision, on which displayed and timed results depend.
namespace Corvalenta::Utils
{
// Halves go to the even neighbour.
int SecondsToMilliseconds(float seconds);

// 0.256 gives 25%.
std::string AsPercentageString(float fraction);
// Cut after that many decimals, with the decimal mark of the global locale: 0.12345 with 1 gives 12.3%.
std::string AsPercentageString(float fraction, int decimals);

// Despite its name it cuts toward zero: 1.29 with 1 gives 1.2.
float RoundToPrecision(float number, int decimals);
float FloorToPrecision(float number, int decimals);
float CeilToPrecision(float number, int decimals);
}
