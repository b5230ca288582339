#pragma once

#include "Engine/Fields/Lazy.h"

#include <vector>

namespace Corvalenta
{
class Json;
}

namespace Corvalenta::Utils
{
// Saves a list of flags as one short text: `FIELDS(Pass, As<BoolListToString>(Claimed))`.
// The text is the Base64 of the number of flags, in four bytes with the highest first, and of the flags, eight to a
// byte from the highest bit down. An empty list is an empty text.
struct BoolListToString
{
    static Json Write(const Lazy<std::vector<bool>>& flags);
    static Lazy<std::vector<bool>> Read(const Json& json);
};
}
