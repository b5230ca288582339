#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"

// Turns saved records into JSON and back. A member's key is its name, with a small initial in the engine's own types.
// The order is that of the field list.
namespace Corvalenta
{
// The format in which every member is written. By default zeros, empty options and untouched `Lazy` values are left
// out.
inline constexpr JsonFormat PlainJson{.IsEveryMemberWritten = true};

Json ToJson(const FieldType& type, const void* value, const JsonFormat& format = {});
void FromJson(const FieldType& type, void* value, const Json& json, std::string_view file = {});

template <class T>
Json ToJson(const T& value, const JsonFormat& format = {})
{
    return ToJson(TypeOf<T>(), &value, format);
}

// Makes a `T` from JSON. Members that the JSON does not mention keep the value that the constructor gave them. Whatever
// the JSON holds, this throws nothing but `JsonError`, which names `file` and the place in it.
template <class T>
T FromJson(const Json& json, std::string_view file = {})
{
    T value{};
    FromJson(TypeOf<T>(), &value, json, file);
    return value;
}
}
