#pragma once

#include <optional>
#include <string>

namespace Corvalenta::Utils
{
// Base of ids that are a text, compared letter by letter: `struct PetId : TextId<PetId>`. An id without text names
// nothing, and equals no id, not even itself.
template <class Id>
struct TextId
{
    TextId() = default;
    explicit TextId(std::optional<std::string> value) : Value(std::move(value)) {}

    friend bool operator==(const Id& a, const Id& b) { return a.Value && a.Value == b.Value; }

    std::optional<std::string> Value;
};
}
