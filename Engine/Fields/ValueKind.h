#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"

namespace Corvalenta
{
// The field type of a small copyable type, made of the functions that write and read it. The reader throws `JsonError`
// if the JSON means no such value. Records leave out values for which `isZero` is true: by default those that equal
// `T{}`.
template <class T>
class ValueKind final : public ValueType
{
public:
    using Writer = Json (*)(const T& value, const JsonFormat& format);
    using Reader = T (*)(const Json& json);
    using ZeroTest = bool (*)(const T& value);

    constexpr ValueKind(
        Writer write, Reader read, ZeroTest isZero = [](const T& value) { return value == T{}; })
        : _write(write), _read(read), _isZero(isZero)
    {
    }

    Json Write(const void* value, const JsonFormat& format) const override { return _write(Get(value), format); }
    void Read(void* value, const Json& json) const override { *static_cast<T*>(value) = _read(json); }
    void Copy(void* to, const void* from) const override { *static_cast<T*>(to) = Get(from); }
    bool IsZero(const void* value) const override { return _isZero(Get(value)); }

private:
    static const T& Get(const void* value) { return *static_cast<const T*>(value); }

    Writer _write;
    Reader _read;
    ZeroTest _isZero;
};

// For types of which records leave no value out.
template <class T>
bool IsNeverZero(const T&)
{
    return false;
}

// For types with `std::string ToString() const` and `static std::optional<T> Parse(std::string_view)`.
template <class T>
Json WriteAsText(const T& value, const JsonFormat&)
{
    return value.ToString();
}

template <class T>
T ReadFromText(const Json& json)
{
    if (const auto value = T::Parse(json.AsText()))
    {
        return *value;
    }
    throw JsonError{"'" + json.AsText() + "' has not the form of such a value"};
}

// Gives one field a form of its own: `FIELDS(Pass, As<FlagsAsText>(Claimed))`. The converter has
// `static Json Write(const T&)`, where null leaves the field out by default, and `static T Read(const Json&)`.
template <class Converter, class T>
Field As(T& member)
{
    static constinit const ValueKind<T> type{[](const T& value, const JsonFormat&) -> Json
                                             { return Converter::Write(value); }, [](const Json& json) -> T
                                             { return Converter::Read(json); }, &IsNeverZero<T>};
    return {&member, type};
}
}
