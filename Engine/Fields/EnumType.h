#pragma once

#include "Engine/Fields/FieldType.h"

#include <string_view>
#include <type_traits>
#include <utility>

namespace Corvalenta
{
// The field type of every enum. Values are read by name or number, and written as numbers unless
// `JsonFormat::AreEnumsNamed` is set.
class EnumType final : public ValueType
{
public:
    // Gives the compiler's text for a template that has the enum's values -1 to 62 as arguments, in that order. Names
    // are taken from that text, so that nobody has to list them a second time. Enumerators outside of this range have
    // no name, and JSON gives them by number.
    using Enumerators = const char* (*)();

    constexpr EnumType(size_t size, bool isSigned, Enumerators enumerators)
        : _size(size), _isSigned(isSigned), _enumerators(enumerators)
    {
    }

    Json Write(const void* value, const JsonFormat& format) const override;
    void Read(void* value, const Json& json) const override;
    void Copy(void* to, const void* from) const override;
    bool IsZero(const void* value) const override;

private:
    int64_t Get(const void* value) const;
    void Set(void* value, int64_t number) const;

    size_t _size;
    bool _isSigned;
    Enumerators _enumerators;
};

template <auto... Values>
const char* ValuesAsText()
{
    return __PRETTY_FUNCTION__;
}

template <class E>
const char* EnumeratorsOf()
{
    // For an old-style enum, whose range ends with its last enumerator, the cast of a greater number is no constant
    // expression.
    if constexpr (requires { E{0}; })
    {
        return []<int... I>(std::integer_sequence<int, I...>)
        { return ValuesAsText<static_cast<E>(I - 1)...>(); }(std::make_integer_sequence<int, 64>{});
    }
    else
    {
        return "";
    }
}

namespace Detail
{
std::string_view EnumName(int64_t number, std::string_view enumerators);
}

// "Store" for `Tab::Store`; empty for a value without a name.
template <class E>
    requires std::is_enum_v<E>
std::string_view EnumName(E value)
{
    return Detail::EnumName(static_cast<int64_t>(value), EnumeratorsOf<E>());
}
}
