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
// Names a mini-game. Only ASCII letters and digits count, and upper and lower case are the same: "Example Game" equals
// "examplegame". A default-constructed id has no text, and equals no id, not even itself.
class GameId
{
public:
    GameId() = default;
    explicit GameId(std::string value);

    // The id's text as it was written.
    const std::optional<std::string>& Value() const { return _value; }
    // The id's ASCII letters and digits in lower case, by which ids are compared. Empty for an id without text.
    const std::string& ToString() const { return _text; }

    // Leaves out everything but ASCII letters and digits.
    static std::string ToUnifiedString(std::string_view text);

    friend bool operator==(const GameId& a, const GameId& b) { return a._value && b._value && a._text == b._text; }

private:
    std::optional<std::string> _value;
    std::string _text;
};

// Assets contain an id as a plain text.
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
