#pragma once

#include <source_location>
#include <string>

namespace Corvalenta
{
// Loads and copies every asset in the Assets/ folder that belongs to the calling test. Returns one line with file, node
// and field for each fault, or an empty text.
std::string CheckAssets(std::source_location place = std::source_location::current());
}
