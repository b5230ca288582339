#pragma once

#include "Engine/Files/Files.h"

namespace Corvalenta
{
// The files that come with a floor ("Games/SlideRace") and are read as they are: what lies in its Assets/Files/.
// Games only read them. They can be written for those who make levels in a running game.
Files ShippedFiles(std::string_view floor);
}
