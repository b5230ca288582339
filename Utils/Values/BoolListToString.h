#pragma once

#include "Engine/Fields/Lazy.h"

#include <vector>

namespace Corvalenta
{
class Json;
}

namespace Corvalenta::Utils
{
// Saves a list of flags as one short text: `FIELDS(Pass, As<BoolListToString>(Claimed))`. The text is Base64. It
// contains the number of flags in four bytes, the highest first, and then the flags, eight in each byte, beginning with
// the highest bit. An empty list becomes an empty text.
struct BoolListToString
{
    static Json Write(const Lazy<std::vector<bool>>& flags);
    static Lazy<std::vector<bool>> Read(const Json& json);
};
}
