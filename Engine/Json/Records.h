#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"

// Saved records and JSON. A member's key is its name; the order is that of the field list.
namespace Corvalenta
{
// Every member is written; otherwise zeros, empty options and untouched `Lazy` values are left out.
inline constexpr JsonFormat PlainJson{.IsEveryMemberWritten = true};

Json ToJson(const FieldType& type, const void* value, const JsonFormat& format = {});
void FromJson(const FieldType& type, void* value, const Json& json, std::string_view file = {});

template <class T>
Json ToJson(const T& value, const JsonFormat& format = {})
{
    return ToJson(TypeOf<T>(), &value, format);
}

// A member without a key keeps the value that the constructor gave it. Throws `JsonError`, which names `file` and the
// place in it; nothing else can happen, whatever the JSON holds.
template <class T>
T FromJson(const Json& json, std::string_view file = {})
{
    T value{};
    FromJson(TypeOf<T>(), &value, json, file);
    return value;
}
}
