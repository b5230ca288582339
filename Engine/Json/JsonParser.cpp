/*
 * Turns text into a Json tree by receiving the events of the nlohmann SAX parser. The text is
 * first made valid UTF-8, then values are placed one by one into the innermost open list or
 * object, which a stack of pointers tracks. Errors leave as `JsonError` with the line, and
 * `Json::Parse` puts the file name in front. The UTF-8 check at the end also serves the writing of
 * Json.
 */
#include "Engine/Json/Json.h"

#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace Corvalenta
{
// Receives what the library's parser finds. Neither that parser nor this class recurses, but everybody who walks the
// value later does, so the depth is limited here.
class JsonBuilder
{
public:
    using Source = nlohmann::json;

    explicit JsonBuilder(std::string_view text) : _text(text) {}

    Json Take() { return std::move(_root); }

    bool null() { return Add(Json{}); }
    bool boolean(bool value) { return Add(value); }
    bool number_integer(Source::number_integer_t value) { return Add(value); }
    bool number_unsigned(Source::number_unsigned_t value) { return Add(value); }
    // Keeps the digits as written instead of the parsed double, so 1.50 is still 1.50 when written
    // back.
    bool number_float(Source::number_float_t, const std::string& digits)
    {
        Json number;
        number._value = Json::Digits{digits};
        return Add(std::move(number));
    }
    bool string(std::string& value) { return Add(std::move(value)); }
    bool binary(Source::binary_t&) { return false; }

    bool start_object(size_t) { return Open(Json::Object{}); }
    bool key(std::string& key)
    {
        // The member starts with a null value, which `Place` replaces when the value arrives.
        // Duplicate keys are kept as separate members.
        _open.back()->AsObject().emplace_back(std::move(key));
        return true;
    }
    bool end_object() { return Close(); }
    bool start_array(size_t) { return Open(Json::List{}); }
    bool end_array() { return Close(); }

    bool parse_error(size_t position, const std::string&, const Source::exception& error)
    {
        const std::string_view read = _text.substr(0, position);
        const std::string_view reason = error.what();
        // The library's message starts with its own error code and position. What follows the
        // first ": " is the reason itself.
        const size_t detail = reason.find(": ");
        throw JsonError{fmt::format("line {}: {}", std::ranges::count(read, '\n') + 1,
                                    reason.substr(detail == reason.npos ? 0 : detail + 2))};
    }

private:
    static constexpr size_t DeepestNesting = 200;

    // Stores a value as the root, as a new list element or as the value of the latest key, and
    // returns where it now lies, so that `Open` can point to it.
    Json& Place(Json&& value)
    {
        if (_open.empty())
        {
            return _root = std::move(value);
        }
        if (_open.back()->IsList())
        {
            return _open.back()->AsList().emplace_back(std::move(value));
        }
        return _open.back()->AsObject().back().Value = std::move(value);
    }

    bool Add(Json value)
    {
        Place(std::move(value));
        return true;
    }

    bool Open(Json value)
    {
        // 200 levels may be open at once; opening one more throws.
        if (_open.size() == DeepestNesting)
        {
            throw JsonError{fmt::format("nested deeper than {} levels", DeepestNesting)};
        }
        // The pointer stays valid: nothing is added beside an open value before it is closed.
        _open.push_back(&Place(std::move(value)));
        return true;
    }

    bool Close()
    {
        _open.pop_back();
        return true;
    }

    // A view, so the text must outlive the builder.
    std::string_view _text;
    Json _root;
    // Points into `_root`, from the outermost open value to the innermost. It is empty before the
    // root is placed and after it is closed.
    std::vector<Json*> _open;
};

Json Json::Parse(std::string_view text, std::string_view file)
{
    const std::string valid = ToValidUtf8(text);
    JsonBuilder builder{valid};
    try
    {
        // The result can be ignored, since `parse_error` throws instead of returning false.
        nlohmann::json::sax_parse(valid, &builder);
        return builder.Take();
    }
    catch (const JsonError& error)
    {
        throw JsonError{file.empty() ? error.what() : fmt::format("{}: {}", file, error.what())};
    }
}

namespace
{
// The length of the character that `text` begins with, 0 if it begins with none.
size_t CharacterLength(std::string_view text)
{
    // Past the end this gives 0, which never counts as a continuation byte, so a character cut off
    // by the end of the text is rejected.
    const auto byte = [&](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0; };
    const auto goesOn = [&](size_t i) { return (byte(i) & 0xC0) == 0x80; };
    const int first = byte(0);
    const int second = byte(1);
    if (first < 0x80)
    {
        return 1;
    }
    // 0xC0 and 0xC1 could only begin longer forms of characters below 0x80.
    if (first >= 0xC2 && first < 0xE0 && goesOn(1))
    {
        return 2;
    }
    // Longer forms than needed, halves of surrogate pairs and numbers above 0x10FFFF are no characters.
    if ((first & 0xF0) == 0xE0 && goesOn(1) && goesOn(2) && (first != 0xE0 || second >= 0xA0) &&
        (first != 0xED || second < 0xA0))
    {
        return 3;
    }
    if (first >= 0xF0 && first < 0xF5 && goesOn(1) && goesOn(2) && goesOn(3) && (first != 0xF0 || second >= 0x90) &&
        (first != 0xF4 || second < 0x90))
    {
        return 4;
    }
    return 0;
}
}

std::string ToValidUtf8(std::string_view text)
{
    std::string valid;
    valid.reserve(text.size());
    while (!text.empty())
    {
        const size_t length = CharacterLength(text);
        valid += length == 0 ? std::string_view{"\uFFFD"} : text.substr(0, length);
        // An invalid byte is skipped alone, so that the loop advances and a valid character right
        // after it survives. E2 82 followed by "A" gives two replacements and then the "A".
        text.remove_prefix(std::max<size_t>(length, 1));
    }
    return valid;
}
}
