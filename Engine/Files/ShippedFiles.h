#pragma once

#include "Engine/Files/Files.h"

namespace Corvalenta
{
// The raw files of a floor such as "Games/SlideRace": what lies in its Assets/Files/. Games only read them. Writing is
// for the tools with which people make levels in a running game.
Files ShippedFiles(std::string_view floor);
}
