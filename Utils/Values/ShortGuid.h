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
// The bytes in the order in which files hold them. Compared to the usual text form, the first three groups are
// little-endian.
using Guid = std::array<std::uint8_t, 16>;

// A random id. Its text is the Base64 of its 16 bytes, which is always 24 characters long. A default-constructed id is
// invalid.
class ShortGuid
{
public:
    ShortGuid() = default;
    explicit ShortGuid(const Guid& guid) : _guid(guid) {}

    // Random numbers come from the operating system, not from the game's generator. Otherwise a second run with the
    // same seed would create ids that the first run has saved already.
    static ShortGuid New();
    // Returns an invalid id if `text` does not have the form of one.
    static ShortGuid FromShortGuidString(std::string_view text);

    bool IsValid() const { return _guid.has_value(); }
    const std::optional<Guid>& ToGuid() const { return _guid; }
    // Empty for an invalid id.
    std::string ToString() const;

    // Whether both ids name the same thing. False for two invalid ids, although those are `==`.
    bool Equals(const ShortGuid& other) const { return IsValid() && *this == other; }
    friend auto operator<=>(const ShortGuid&, const ShortGuid&) = default;

private:
    std::optional<Guid> _guid;
};

// Ids are saved as their text.
const FieldType& FieldTypeOf(const ShortGuid*);
}
