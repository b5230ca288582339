/*
 * Derives an id's comparable form once, at construction, and tells the field system how to turn
 * ids into JSON text and back.
 */
#include "Application/Scripts/GameInitialization/GameId.h"

#include "Engine/Fields/ValueKind.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// The functions of the C library may depend on the player's locale, and these must not.
constexpr bool IsUpper(char c)
{
    return c >= 'A' && c <= 'Z';
}
constexpr bool IsLetterOrDigit(char c)
{
    return IsUpper(c) || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9');
}
}

// `_value` is declared before `_text`, so it already holds the moved text when `_text` is derived
// from it. In the other order an empty optional would be read.
GameId::GameId(std::string value) : _value(std::move(value)), _text(ToUnifiedString(*_value))
{
    // Runs in place on the filtered text: "Example Game" has become "ExampleGame" by now, and ends
    // as "examplegame".
    std::ranges::transform(_text, _text.begin(),
                           [](char c) { return IsUpper(c) ? static_cast<char>(c - 'A' + 'a') : c; });
}

std::string GameId::ToUnifiedString(std::string_view text)
{
    std::string unified;
    std::ranges::copy_if(text, std::back_inserter(unified), IsLetterOrDigit);
    return unified;
}

const FieldType& FieldTypeOf(const GameId*)
{
    static constexpr ValueKind<GameId> type{
        [](const GameId& id, const JsonFormat&) -> Json { return id.Value().value_or(std::string{}); },
        [](const Json& json) { return GameId{json.AsText()}; }, [](const GameId& id) { return !id.Value(); }};
    return type;
}
}
