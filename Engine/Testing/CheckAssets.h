#pragma once

#include <source_location>
#include <string>

namespace Corvalenta
{
// Loads and copies everything in the Assets/ folder of the floor that the calling test belongs to. One line names file,
// node and field of each fault; none, no text.
std::string CheckAssets(std::source_location place = std::source_location::current());
}
