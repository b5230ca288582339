#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Corvalenta
{
class FieldType;
}

namespace Corvalenta::Application
{
// Names a mini-game. Letter case and everything but ASCII letters and digits are no part of the name, so "Example Game"
// is "examplegame". An id without text equals no id, itself included.
class GameId
{
public:
    GameId() = default;
    explicit GameId(std::string value);

    // As it was written.
    const std::optional<std::string>& Value() const { return _value; }
    // Lower case and reduced to ASCII letters and digits: the form in files. Empty for an id without text.
    const std::string& ToString() const { return _text; }

    static std::string ToUnifiedString(std::string_view text);

    friend bool operator==(const GameId& a, const GameId& b) { return a._value && b._value && a._text == b._text; }

private:
    std::optional<std::string> _value;
    std::string _text;
};

// Written as its text in assets.
const FieldType& FieldTypeOf(const GameId*);
}

template <>
struct std::hash<Corvalenta::Application::GameId>
{
    std::size_t operator()(const Corvalenta::Application::GameId& id) const
    {
        return id.Value() ? std::hash<std::string>{}(id.ToString()) : 0;
    }
};
