/*
 * Stores a JSON value in a variant, converts it to C++ types on request and writes it as text. A
 * number is kept as its digits: the constructors format it, and the `As...` functions for numbers
 * parse it again on every call and check the range. Object members lie in a vector in the order
 * they were added, so lookups are linear. Writing walks the tree recursively into one string,
 * whose UTF-8 is repaired once at the end.
 */
#include "Engine/Json/Json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <limits>
#include <utility>

namespace Corvalenta
{
namespace
{
template <class N>
std::string ShortestDigits(N value)
{
    // The longest shortest form of a double has 24 characters, so `to_chars` cannot run out of
    // room and its error code needs no check.
    char buffer[32];
    std::string text{buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr};
    // 3 is written as "3" and becomes "3.0", while 0.5 and 1e+30 already show that they are
    // fractions.
    if (text.find_first_of(".e") == std::string::npos)
    {
        text += ".0"; // keeps it a fraction for readers that tell the two apart
    }
    return text;
}

void AppendText(std::string& out, std::string_view text)
{
    // The two strings match index by index: a line feed is found at 4 in `escaped`, and
    // `letters[4]` is the 'n' of its escape. A new escape must go into both at the same position.
    static constexpr std::string_view escaped = "\"\\\b\f\n\r\t";
    static constexpr std::string_view letters = "\"\\bfnrt";
    out += '"';
    for (const char c : text)
    {
        if (const size_t i = escaped.find(c); i != escaped.npos)
        {
            out += '\\';
            out += letters[i];
        }
        else if (static_cast<unsigned char>(c) < 0x20)
        {
            out += fmt::format("\\u{:04x}", static_cast<int>(c));
        }
        else
        {
            out += c;
        }
    }
    out += '"';
}
}

Json::Json() = default;
Json::Json(std::nullptr_t) {}
Json::Json(bool value) : _value(value) {}
Json::Json(std::string value) : _value(std::move(value)) {}
Json::Json(std::string_view value) : _value(std::string{value}) {}
// Without this overload a string literal would become a flag, because the conversion from pointer
// to bool wins over the one to `string_view`. The pointer must not be null.
Json::Json(const char* value) : _value(std::string{value}) {}
Json::Json(List value) : _value(std::move(value)) {}
Json::Json(Object value) : _value(std::move(value)) {}

// JSON knows neither infinity nor not-a-number.
Json::Json(float value)
{
    // Any other value leaves the variant at its first alternative, so infinity is stored and
    // written as null.
    if (std::isfinite(value))
    {
        _value = Digits{ShortestDigits(value)};
    }
}

Json::Json(double value)
{
    if (std::isfinite(value))
    {
        _value = Digits{ShortestDigits(value)};
    }
}

Json Json::OfInteger(int64_t value)
{
    Json json;
    json._value = Digits{std::to_string(value)};
    return json;
}

Json Json::OfUnsigned(uint64_t value)
{
    Json json;
    json._value = Digits{std::to_string(value)};
    return json;
}

const char* Json::KindName() const
{
    // The names follow the order of the alternatives in `_value`, because `index()` selects them.
    // A change to the variant must be repeated here.
    static constexpr const char* names[] = {"null", "a flag", "a number", "a text", "a list", "an object"};
    return names[_value.index()];
}

template <class T>
const T& Json::Get(const char* wanted) const
{
    if (const T* value = std::get_if<T>(&_value))
    {
        return *value;
    }
    throw JsonError{fmt::format("expected {}, found {}", wanted, KindName())};
}

template <class N>
N Json::Number() const
{
    // A value of another kind throws here already; what follows deals with digits alone.
    const std::string& text = Get<Digits>("a number").Text;
    const char* end = text.data() + text.size();
    N value{};
    // The whole text must be used up. For an int, "3.0" stops at the point with 3 read, so it goes
    // on to the attempt as a double below. Large integers such as 9007199254740993 succeed here
    // and never lose digits in a double.
    if (const auto [rest, error] = std::from_chars(text.data(), end, value); error == std::errc{} && rest == end)
    {
        return value;
    }
    if constexpr (std::integral<N>)
    {
        // Texts such as 3.0 and 1e3 are whole numbers too. Every whole double below 2^53 is exact.
        const double number = Number<double>();
        // The bound 2^53 also protects the cast: the greatest `int64_t` rounds up to 2^63 as a
        // double, so the comparison with `max()` alone would let 2^63 through. A negative number
        // asked for as unsigned fails at `min()`.
        if (number == std::trunc(number) && std::abs(number) < 0x1p53 &&
            number >= static_cast<double>(std::numeric_limits<N>::min()) &&
            number <= static_cast<double>(std::numeric_limits<N>::max()))
        {
            return static_cast<N>(number);
        }
        throw JsonError{fmt::format("expected a whole number within its limits, found {}", text)};
    }
    throw JsonError{fmt::format("the number {} is out of range", text)};
}

bool Json::AsFlag() const
{
    return Get<bool>("a flag");
}
const std::string& Json::AsText() const
{
    return Get<std::string>("a text");
}
const Json::List& Json::AsList() const
{
    return Get<List>("a list");
}
Json::List& Json::AsList()
{
    // Casting const away is allowed, since this overload runs only on a Json that is not const
    // itself.
    return const_cast<List&>(Get<List>("a list"));
}
const Json::Object& Json::AsObject() const
{
    return Get<Object>("an object");
}
Json::Object& Json::AsObject()
{
    return const_cast<Object&>(Get<Object>("an object"));
}
int Json::AsInt() const
{
    return Number<int>();
}
int64_t Json::AsInteger() const
{
    return Number<int64_t>();
}
uint64_t Json::AsUnsigned() const
{
    return Number<uint64_t>();
}
float Json::AsFloat() const
{
    return Number<float>();
}
double Json::AsDouble() const
{
    return Number<double>();
}

const Json* Json::Find(std::string_view key) const
{
    const Object& members = AsObject();
    // Searching from the back makes the last of several equal keys win. A value that is no object
    // throws in `AsObject` rather than giving null.
    const auto found = std::find_if(members.rbegin(), members.rend(), [&](const Member& m) { return m.Key == key; });
    return found == members.rend() ? nullptr : &found->Value;
}

Json* Json::Find(std::string_view key)
{
    return const_cast<Json*>(std::as_const(*this).Find(key));
}

Json& Json::operator[](std::string_view key)
{
    if (IsNull())
    {
        _value = Object{};
    }
    if (Json* found = Find(key))
    {
        return *found;
    }
    // Adding may move the other members, so references and pointers to values obtained earlier
    // from this object are invalid afterwards.
    return AsObject().emplace_back(std::string{key}).Value;
}

bool Json::Remove(std::string_view key)
{
    // Removes every member with the key. If just the last went, an earlier duplicate would show up
    // in `Find`.
    return std::erase_if(AsObject(), [&](const Member& m) { return m.Key == key; }) > 0;
}

// Numbers are compared by their digits, so 1 and 1.0 differ, and objects with the same members in
// another order differ too.
bool Json::operator==(const Json&) const = default;

std::string Json::ToText() const
{
    std::string text;
    AppendTo(text);
    // Texts and keys may hold any bytes. Repairing the finished string is enough, because a broken
    // character never swallows the quote or comma after it.
    return ToValidUtf8(text);
}

void Json::AppendTo(std::string& out) const
{
    const auto appendAll = [&](const auto& entries, char open, char close, auto append)
    {
        out += open;
        for (const auto& entry : entries)
        {
            // The first entry is recognised by its address, so it gets no comma in front; an empty
            // list gives just "[]".
            if (&entry != entries.data())
            {
                out += ',';
            }
            append(entry);
        }
        out += close;
    };

    if (const auto* object = std::get_if<Object>(&_value))
    {
        appendAll(*object, '{', '}',
                  [&](const Member& member)
                  {
                      AppendText(out, member.Key);
                      out += ':';
                      member.Value.AppendTo(out);
                  });
    }
    else if (const auto* list = std::get_if<List>(&_value))
    {
        appendAll(*list, '[', ']', [&](const Json& entry) { entry.AppendTo(out); });
    }
    else if (const auto* text = std::get_if<std::string>(&_value))
    {
        AppendText(out, *text);
    }
    else if (const auto* number = std::get_if<Digits>(&_value))
    {
        out += number->Text;
    }
    else if (const auto* flag = std::get_if<bool>(&_value))
    {
        out += *flag ? "true" : "false";
    }
    else
    {
        out += "null";
    }
}
}
