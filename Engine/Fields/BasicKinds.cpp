/*
 * Supplies the field types of numbers, flags, texts and raw JSON, and turns map keys into text and
 * back. Each `FieldTypeOf` overload ignores its argument, which only selects the overload, and
 * returns one constant object made of a write and a read function. It has to be the same object on
 * every call, since `FieldCopier` compares types by address.
 */
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Fields/ValueKind.h"

#include <fmt/format.h>
#include <utility>

namespace Corvalenta
{
namespace
{
// Smaller integers are read as `int64_t` and then checked by value: for `uint8_t`, 255 passes,
// while 300 and -1 throw. `uint64_t` has a branch of its own, because its upper half does not fit
// into `int64_t`.
template <class N>
N ReadNumber(const Json& json)
{
    if constexpr (std::is_same_v<N, float>)
    {
        return json.AsFloat();
    }
    else if constexpr (std::is_same_v<N, double>)
    {
        return json.AsDouble();
    }
    else if constexpr (std::is_same_v<N, uint64_t>)
    {
        return json.AsUnsigned();
    }
    else
    {
        const int64_t number = json.AsInteger();
        if (!std::in_range<N>(number))
        {
            throw JsonError{fmt::format("the number {} is out of range", number)};
        }
        return static_cast<N>(number);
    }
}

template <class N>
constexpr ValueKind<N> NumberKind{[](const N& value, const JsonFormat&) -> Json { return value; }, &ReadNumber<N>};
}

const FieldType& FieldTypeOf(const int8_t*)
{
    return NumberKind<int8_t>;
}
const FieldType& FieldTypeOf(const uint8_t*)
{
    return NumberKind<uint8_t>;
}
const FieldType& FieldTypeOf(const int16_t*)
{
    return NumberKind<int16_t>;
}
const FieldType& FieldTypeOf(const uint16_t*)
{
    return NumberKind<uint16_t>;
}
const FieldType& FieldTypeOf(const int32_t*)
{
    return NumberKind<int32_t>;
}
const FieldType& FieldTypeOf(const uint32_t*)
{
    return NumberKind<uint32_t>;
}
const FieldType& FieldTypeOf(const int64_t*)
{
    return NumberKind<int64_t>;
}
const FieldType& FieldTypeOf(const uint64_t*)
{
    return NumberKind<uint64_t>;
}
const FieldType& FieldTypeOf(const float*)
{
    return NumberKind<float>;
}
const FieldType& FieldTypeOf(const double*)
{
    return NumberKind<double>;
}

const FieldType& FieldTypeOf(const bool*)
{
    static constexpr ValueKind<bool> type{[](const bool& value, const JsonFormat&) -> Json { return value; },
                                          [](const Json& json) { return json.AsFlag(); }};
    return type;
}

const FieldType& FieldTypeOf(const std::string*)
{
    static constexpr ValueKind<std::string> type{[](const std::string& value, const JsonFormat&) -> Json
                                                 { return value; }, [](const Json& json) { return json.AsText(); },
                                                 &IsNeverZero<std::string>};
    return type;
}

const FieldType& FieldTypeOf(const Json*)
{
    static constexpr ValueKind<Json> type{[](const Json& value, const JsonFormat&) { return value; },
                                          [](const Json& json) { return json; }};
    return type;
}

// A key that is written as text is used as it is, without quotes; the integer 7 becomes "7". The
// cast is unchecked, so the key's type must have the shape `Value`.
std::string WriteKey(const FieldType& type, const void* key)
{
    const Json json = static_cast<const ValueType&>(type).Write(key, {.AreEnumsNamed = true});
    return json.IsText() ? json.AsText() : json.ToText();
}

// `key` must already hold a valid value, because it is written once before it is read. The text
// "7" thus stays a text for a string key and is parsed to the number 7 for an integer key.
void ReadKey(const FieldType& type, void* key, std::string_view text)
{
    const auto& value = static_cast<const ValueType&>(type);
    // Writing the new key shows whether its type is written as a text or as a number.
    const bool isText = value.Write(key, {.AreEnumsNamed = true}).IsText();
    value.Read(key, isText ? Json{text} : Json::Parse(text));
}

// A length of 3 accepts the indices 0 to 2; index 3 throws.
void CheckIndex(size_t index, size_t length)
{
    if (index >= length)
    {
        throw JsonError{fmt::format("expected at most {} entries", length)};
    }
}

// The shape alone is enough here: `FieldCopier` switches on it and casts the address to
// `UnknownFields` directly.
const FieldType& FieldTypeOf(const UnknownFields*)
{
    struct Kind final : FieldType
    {
        constexpr Kind() : FieldType(Shape::UnknownFields) {}
    };
    static constexpr Kind type;
    return type;
}
}
