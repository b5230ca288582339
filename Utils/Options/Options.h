#pragma once

#include <optional>
#include <string>

// How this code says that something may be missing:
// - a value is a std::optional;
// - somebody else's object is a pointer or a Ref, which have a "none" of their own. A Ref is wrapped
//   again only where "none" and "destroyed" must be told apart.
// Both are tested and unpacked in one step: `if (auto chest = FindChest(id)) { chest->Open(); }`.
namespace Corvalenta::Utils
{
// Unlike `==`, returns false if both are missing, because two things without an id are not the same thing.
inline bool IsValueEqualTo(const std::optional<std::string>& a, const std::optional<std::string>& b)
{
    return a && a == b;
}

// Returns `text` unchanged, or nothing if it is empty or only white space.
std::optional<std::string> FilterNullOrWhiteSpace(std::optional<std::string> text);
}
