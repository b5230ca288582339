#pragma once

#include "Games/VerurAvivezer/Scripts/Lane/Targeting.h"

namespace Corvalenta::VerurAvivezer
{
// Units of a side that stand on one spot are seen side by side. Where they fight from stays as it is.
void MakeElbowRoom(const Army& army, float seconds);
}
