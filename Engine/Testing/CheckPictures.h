#pragma once

#include <source_location>
#include <string>

namespace Corvalenta
{
// Draws every screen and scene in the Assets/ folder that belongs to the calling test, without a visible window.
// Returns one line for each error that they log and for each that shows only a single color, or an empty text.
std::string CheckPictures(std::source_location place = std::source_location::current());
}
