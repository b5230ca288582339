#pragma once

#include "Engine/Drawing/TextLayout.h"
#include "Engine/UI/Alignment.h"
#include "Engine/UI/Graphic.h"

#include <concepts>
#include <fmt/format.h>
#include <string>

namespace Corvalenta
{
// The kinds of text in the game, which give all screens the same look. A template may still change size and color.
enum class TextSort : std::uint8_t
{
    Plain,   // readable on any background, also over the world
    Title,   // of a screen or a game
    Heading, // of a panel
    Body,
    Caption, // for less important text
    Label,   // on buttons and other strong colors
    Number,  // amounts on panels
};

// Shows a text, which may contain line feeds and the tags that `TextLayout` lists: <color=Accent>, <size=150%>, <sprite
// name="Coin">. A text that is too long for its element is broken into lines, and then made smaller, down to
// `_smallest`.
class Text final : public Graphic
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::string& Value() const { return _text; }
    void Set(std::string text);
    void Set(const char* text) { Set(std::string(text)); }
    template <class Number>
        requires std::is_arithmetic_v<Number>
    void Set(Number number)
    {
        Set(fmt::format("{}", number));
    }

    // Shows a value and all its changes for as long as this component exists. `format` is a text such as "Level {}", or
    // a function that makes the text from the value.
    template <class T>
    void Follow(const Stream<T>& value, std::string format = "{}")
    {
        value.Subscribe(this, [this, format = std::move(format)](const T& now)
                        { Set(fmt::format(fmt::runtime(format), now)); });
    }
    template <class T, std::invocable<const T&> Format>
    void Follow(const Stream<T>& value, Format format)
    {
        value.Subscribe(this,
                        [this, format = std::move(format)](const T& now) mutable { Set(std::invoke(format, now)); });
    }

    float FontSize() const;

    // The size of the text if its lines are broken at `maxWidth`; 0 breaks only at line feeds.
    Vector2 ContentSize(float maxWidth) const override;
    void Paint(Painter& painter, const Rect& area) const override;
    bool CatchesTouches() const override { return false; }

protected:
    Color DefaultColor() const override;

private:
    TextStyle Style() const;
    Vector2 SizeWithin(float maxWidth) const;
    void Changed();

    std::string _text;
    TextSort _sort = TextSort::Plain;
    float _size = 0; // 0 for the size of `_sort`
    Alignment _alignment;
    std::optional<bool> _bold;
    bool _wraps = true;
    float _smallest = 0.6f; // how small the text may become to fit, as a fraction of its size

    // Saves measuring in every frame: the layout that was drawn last, the size of the text in one line, and its size
    // when broken at one width.
    struct Cache
    {
        Vector2 DrawnRoom{-1};
        TextLayout Drawn;
        std::optional<Vector2> Size;
        float BrokenAt = -1;
        Vector2 BrokenSize{0};
    };
    mutable Cache _cache;
};
}
