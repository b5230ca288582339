#pragma once

#include <source_location>
#include <string>

namespace Corvalenta
{
// Draws every screen and scene in the Assets/ folder of the floor that the calling test belongs to, without a window.
// One line for each that logs an error or shows a single color; none, no text.
std::string CheckPictures(std::source_location place = std::source_location::current());
}
