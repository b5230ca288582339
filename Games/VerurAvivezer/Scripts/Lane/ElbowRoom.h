#pragma once

#include "Games/VerurAvivezer/Scripts/Lane/Targeting.h"

namespace Corvalenta::VerurAvivezer
{
// Draws units of one side that have nearly the same position next to each other. Their positions for the rules of
// fighting do not change.
void MakeElbowRoom(const Army& army, float seconds);
}
