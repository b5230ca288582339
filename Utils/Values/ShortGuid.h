#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Corvalenta
{
class FieldType;
}

namespace Corvalenta::Utils
{
// In the byte order of files: the first three groups of the usual text form little-endian, the others as they read.
using Guid = std::array<std::uint8_t, 16>;

// A random id whose text is the Base64 of its 16 bytes, always 24 characters. A default one is invalid.
class ShortGuid
{
public:
    ShortGuid() = default;
    explicit ShortGuid(const Guid& guid) : _guid(guid) {}

    // Drawn from the system and not from the game's generator: a second run with the same seed must not give things
    // the ids of those that the first one saved.
    static ShortGuid New();
    // Invalid when the text is not that of an id.
    static ShortGuid FromShortGuidString(std::string_view text);

    bool IsValid() const { return _guid.has_value(); }
    const std::optional<Guid>& ToGuid() const { return _guid; }
    // Empty for an invalid id.
    std::string ToString() const;

    // Whether both name the same thing. Invalid ids name nothing, although they are `==`.
    bool Equals(const ShortGuid& other) const { return IsValid() && *this == other; }
    friend auto operator<=>(const ShortGuid&, const ShortGuid&) = default;

private:
    std::optional<Guid> _guid;
};

// Saved as its text.
const FieldType& FieldTypeOf(const ShortGuid*);
}
