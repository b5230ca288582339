#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Corvalenta
{
// Thrown for a text that is no JSON, and for JSON that does not fit what is read from it. `Json::Parse`,
// `FromJson` and the loading of assets add the file and the place, as far as they know them.
class JsonError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// A value of a JSON document. An object keeps the order of its members and a number its digits, so that what is
// only read and written back stays as it was.
class Json
{
public:
    struct Member;
    using List = std::vector<Json>;
    using Object = std::vector<Member>;

    Json();
    Json(std::nullptr_t);
    Json(bool value);
    Json(std::string value);
    Json(std::string_view value);
    Json(const char* value);
    Json(List value);
    Json(Object value);
    template <std::integral N>
    Json(N value) : Json(std::is_signed_v<N> ? OfInteger(value) : OfUnsigned(value))
    {
    }
    // Numbers get the fewest digits that give the same value again.
    Json(float value);
    Json(double value);

    // Bytes that are no UTF-8 are replaced. `file` stands in front of the error's message.
    static Json Parse(std::string_view text, std::string_view file = {});
    // Compact UTF-8.
    std::string ToText() const;

    bool IsNull() const { return Holds<std::monostate>(); }
    bool IsText() const { return Holds<std::string>(); }
    bool IsNumber() const { return Holds<Digits>(); }
    bool IsList() const { return Holds<List>(); }
    bool IsObject() const { return Holds<Object>(); }

    // The functions `As...` throw `JsonError` if the value is of another kind. Those for numbers also throw if the
    // number does not fit.
    bool AsFlag() const;
    const std::string& AsText() const;
    const List& AsList() const;
    List& AsList();
    const Object& AsObject() const;
    Object& AsObject();
    int AsInt() const;
    int64_t AsInteger() const;
    uint64_t AsUnsigned() const;
    float AsFloat() const;
    double AsDouble() const;

    // A member of an object, or null if there is none. If several have the same key, the last one counts.
    const Json* Find(std::string_view key) const;
    Json* Find(std::string_view key);
    // The member with that key, which is added if there is none. A null value becomes an object.
    Json& operator[](std::string_view key);
    bool Remove(std::string_view key);

    // "a number", "an object", ... for messages.
    const char* KindName() const;

    bool operator==(const Json& other) const;

private:
    struct Digits
    {
        std::string Text;
        bool operator==(const Digits&) const = default;
    };

    friend class JsonBuilder;

    static Json OfInteger(int64_t value);
    static Json OfUnsigned(uint64_t value);

    template <class T>
    bool Holds() const
    {
        return std::holds_alternative<T>(_value);
    }
    template <class T>
    const T& Get(const char* wanted) const;
    template <class N>
    N Number() const;
    void AppendTo(std::string& out) const;

    std::variant<std::monostate, bool, Digits, std::string, List, Object> _value;
};

struct Json::Member
{
    std::string Key;
    Json Value;

    bool operator==(const Member&) const = default;
};

// Each byte that belongs to no character becomes U+FFFD.
std::string ToValidUtf8(std::string_view text);
}
