/*
 * Converts enums of any size between their bytes, a number and a name. `Get` and `Set` move
 * between bytes and `int64_t`, and `FindEnumerator` pairs numbers with names by taking the
 * compiler's text apart. `Write` searches that text by number, `Read` by name.
 */
#include "Engine/Fields/EnumType.h"

#include "Engine/Json/Json.h"

#include <charconv>
#include <cstring>
#include <fmt/format.h>

namespace Corvalenta
{
namespace
{
// Must match the `I - 1` in `EnumeratorsOf`, whose first value is -1; otherwise every name would
// belong to a neighbouring number.
constexpr int64_t FirstNamed = -1;

// Walks through a text such as "... [Values = <Fruit::None, Fruit::Apple, (Fruit)1>]", where a value without a name is
// a cast. `visit` gets the number and the bare name of each enumerator, until it returns true.
void FindEnumerator(std::string_view text, FunctionRef<bool(int64_t number, std::string_view name)> visit)
{
    // Keeps what lies between "= <" and the last '>': "[Values = <Fruit::None, Fruit::Apple>]"
    // becomes "Fruit::None, Fruit::Apple".
    const size_t start = text.find("= <");
    if (start == text.npos)
    {
        return;
    }
    text = text.substr(start + 3, text.rfind('>') - start - 3);
    for (int64_t number = FirstNamed; !text.empty(); ++number)
    {
        const size_t end = text.find(", ");
        const std::string_view value = text.substr(0, end);
        // "(anonymous namespace)::Fruit::Pear" is a name, and "((anonymous namespace)::Fruit)7" is a value without one.
        const std::string_view tail = value.substr(value.rfind(')') + 1);
        // No C++ name starts with a digit or a minus, so such a tail is the number after a cast.
        // Without a parenthesis, `rfind` gives `npos`, which plus 1 is 0, and the tail is the
        // whole value.
        const bool isNamed = tail.find_first_of("-0123456789") != 0;
        if (isNamed && visit(number, tail.substr(tail.rfind(':') + 1)))
        {
            return;
        }
        text.remove_prefix(end == text.npos ? text.size() : end + 2);
    }
}
}

// The result points into `enumerators`, so that text must outlive it.
std::string_view Detail::EnumName(int64_t number, std::string_view enumerators)
{
    std::string_view found;
    FindEnumerator(enumerators,
                   [&](int64_t candidate, std::string_view name)
                   {
                       if (candidate == number)
                       {
                           found = name;
                       }
                       return candidate == number;
                   });
    return found;
}

int64_t EnumType::Get(const void* value) const
{
    uint64_t bits = 0;
    std::memcpy(&bits, value, _size); // little endian
    // Moves the sign bit to the top and back down to extend it. For a signed byte 0xFF, `unused`
    // is 56 and the result is -1; for an unsigned one it stays 255.
    const int unused = 64 - 8 * static_cast<int>(_size);
    return _isSigned ? static_cast<int64_t>(bits << unused) >> unused : static_cast<int64_t>(bits);
}

// Stores the low bytes and reads them back to see whether the number fitted. In one byte, 300
// becomes 44, which differs, so this throws; `value` has been overwritten by then.
void EnumType::Set(void* value, int64_t number) const
{
    std::memcpy(value, &number, _size);
    if (Get(value) != number)
    {
        throw JsonError{fmt::format("the number {} is out of range", number)};
    }
}

Json EnumType::Write(const void* value, const JsonFormat& format) const
{
    const std::string_view name = format.AreEnumsNamed ? Detail::EnumName(Get(value), _enumerators()) : "";
    return name.empty() ? Json{Get(value)} : Json{name};
}

void EnumType::Read(void* value, const Json& json) const
{
    if (!json.IsText())
    {
        return Set(value, json.AsInteger());
    }
    const std::string_view text = json.AsText();
    int64_t number = 0;
    // The number must fill the whole text: "12" counts, "12a" does not. An empty text passes this
    // comparison too, which is why it is tested again below.
    bool isKnown = std::from_chars(text.data(), text.data() + text.size(), number).ptr == text.data() + text.size();
    std::string names;
    FindEnumerator(_enumerators(),
                   [&](int64_t candidate, std::string_view name)
                   {
                       // The names are gathered for the error message. The walk stops at a match,
                       // so the list is complete whenever it is needed.
                       names += fmt::format("{}{}", names.empty() ? "" : ", ", name);
                       if (name == text)
                       {
                           number = candidate;
                           isKnown = true;
                       }
                       return name == text;
                   });
    if (!isKnown || text.empty())
    {
        throw JsonError{fmt::format("'{}' is none of {}", text, names)};
    }
    Set(value, number);
}

void EnumType::Copy(void* to, const void* from) const
{
    std::memcpy(to, from, _size);
}

bool EnumType::IsZero(const void* value) const
{
    return Get(value) == 0;
}
}
