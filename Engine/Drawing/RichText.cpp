/*
 * Turns marked-up UTF-8 text into a flat list of symbols, each carrying its final tint, size and
 * weight, so that later steps need not know about tags. A reader eats the text from the front: a
 * tag that it understands changes the current look or adds a sprite, and anything else becomes a
 * character. The looks lie on one stack per property, whose tops are copied into every symbol
 * added. A reader serves for one pass, as its result is moved out at the end.
 */
#include "Engine/Drawing/RichText.h"

#include "Engine/Math/Palette.h"

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <utility>

namespace Corvalenta
{
namespace
{
constexpr char32_t UnknownCharacter = 0xFFFD;

// Takes the first character off a text in UTF-8. The highest bits of its first byte tell how many bytes follow.
char32_t TakeCharacter(std::string_view& text)
{
    // The text must not be empty here.
    const auto lead = static_cast<std::uint8_t>(text.front());
    text.remove_prefix(1);
    if (lead < 0x80)
    {
        return lead;
    }
    const int followers = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
    // Bytes from 0x80 to 0xC1 and above 0xF4 cannot start a character. Only this one byte is
    // consumed then, so reading goes on with the next one.
    const bool canBegin = lead >= 0xC2 && lead <= 0xF4;
    if (!canBegin || static_cast<int>(text.size()) < followers)
    {
        return UnknownCharacter;
    }
    // Keeps the payload bits of the first byte: 5, 4 or 3 of them for 1, 2 or 3 followers. E2 82
    // AC gives 2, then 0x82, then 0x20AC.
    char32_t character = lead & (0x3F >> followers);
    for (int i = 0; i < followers; ++i)
    {
        const auto next = static_cast<std::uint8_t>(text[i]);
        if ((next & 0xC0) != 0x80)
        {
            // The followers are still in the text, so a valid character right after a broken one
            // is not lost.
            return UnknownCharacter;
        }
        character = character << 6 | (next & 0x3F);
    }
    text.remove_prefix(followers);
    return character;
}

// The names in this table win over those that `FindColor` knows, and `Color::Parse` comes last.
std::optional<Color> ParseTint(std::string_view text)
{
    static constexpr std::pair<std::string_view, Color> named[] = {
        {"black", {0, 0, 0}},          {"blue", {0.2f, 0.45f, 1}},  {"green", {0.25f, 0.75f, 0.3f}},
        {"grey", {0.5f, 0.5f, 0.5f}},  {"orange", {1, 0.6f, 0.1f}}, {"purple", {0.6f, 0.3f, 0.85f}},
        {"red", {0.92f, 0.25f, 0.2f}}, {"white", {1, 1, 1}},        {"yellow", {1, 0.85f, 0.15f}},
    };
    for (const auto& [name, color] : named)
    {
        if (name == text)
        {
            return color;
        }
    }
    const auto color = FindColor(text);
    return color ? color : Color::Parse(text);
}

// With a base size of 32, "150%" gives 48 and "20" gives 20. The limit of 1000 applies to the
// number as written, before the share is worked out.
std::optional<float> ParseSize(std::string_view text, float baseSize)
{
    const bool isShare = text.ends_with('%');
    text.remove_suffix(isShare ? 1 : 0);
    float number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must use up the whole text, so "20px" is refused. The negated comparison also
    // refuses NaN.
    if (error != std::errc{} || end != text.data() + text.size() || !(number > 0) || number > 1000)
    {
        return std::nullopt;
    }
    return isShare ? baseSize * number / 100 : number;
}

// The bottom entry of each stack is the look outside all tags. It is never popped, so `back()`
// always has something to return.
class Reader
{
public:
    Reader(std::string_view text, float size, bool isBold)
        : _text(text), _baseSize(size), _tints{std::nullopt}, _sizes{size}, _bolds{isBold}
    {
    }

    std::vector<RichSymbol> Read()
    {
        while (!_text.empty())
        {
            if (_text.front() == '\r') // the line feed after it ends the line
            {
                _text.remove_prefix(1);
            }
            else if (_text.front() != '<' || !TakeTag())
            {
                // A '<' that begins no valid tag is taken as a plain character, and the text
                // behind it is read as usual.
                Add({.Character = TakeCharacter(_text)});
            }
        }
        return std::move(_symbols);
    }

private:
    void Add(RichSymbol symbol)
    {
        symbol.Tint = _tints.back();
        symbol.Size = _sizes.back();
        symbol.IsBold = _bolds.back();
        _symbols.push_back(std::move(symbol));
    }

    // Removes the tag from the text only if it was applied. In "a < b <b>", the first '<' finds
    // the tag " b <b", which fails and stays text; the later "<b>" still works.
    bool TakeTag()
    {
        const std::size_t end = _text.find('>');
        if (end == std::string_view::npos || !ApplyTag(_text.substr(1, end - 1)))
        {
            return false;
        }
        _text.remove_prefix(end + 1);
        return true;
    }

    bool ApplyTag(std::string_view tag)
    {
        const auto value = [&tag](std::string_view start) -> std::optional<std::string_view>
        { return tag.starts_with(start) ? std::optional(tag.substr(start.size())) : std::nullopt; };

        if (const auto name = value("sprite name="))
        {
            // Skips quotes before the name; the next line removes the others. The minimum covers a
            // name without any other character, for which the search returns `npos`.
            Add({.Sprite = std::string(name->substr(std::min(name->find_first_not_of('"'), name->size())))});
            std::erase(_symbols.back().Sprite, '"');
            return true;
        }
        if (const auto text = value("color="))
        {
            return Push(_tints, ParseTint(*text));
        }
        if (const auto text = value("size="))
        {
            return Push(_sizes, ParseSize(*text, _baseSize));
        }
        if (tag == "b")
        {
            return Push(_bolds, std::optional(true));
        }
        // Each closing tag touches its own stack alone, so tags may overlap: after
        // "<b><size=20></b>" the size still holds.
        return (tag == "/color" && Pop(_tints)) || (tag == "/size" && Pop(_sizes)) || (tag == "/b" && Pop(_bolds));
    }

    // A value that could not be parsed leaves the stack as it is and returns false, which makes
    // the whole tag show up as text.
    template <class T, class Value>
    static bool Push(std::vector<T>& stack, const std::optional<Value>& value)
    {
        if (value)
        {
            stack.push_back(*value);
        }
        return value.has_value();
    }

    // One closing tag too many is swallowed: players should not read it.
    template <class T>
    static bool Pop(std::vector<T>& stack)
    {
        if (stack.size() > 1)
        {
            stack.pop_back();
        }
        return true;
    }

    std::string_view _text;
    float _baseSize;
    std::vector<std::optional<Color>> _tints;
    std::vector<float> _sizes;
    std::vector<bool> _bolds;
    std::vector<RichSymbol> _symbols;
};
}

std::vector<RichSymbol> ReadRichText(std::string_view text, float size, bool isBold)
{
    return Reader(text, size, isBold).Read();
}
}
