#pragma once

#include "Engine/Drawing/TextLayout.h"
#include "Engine/UI/Alignment.h"
#include "Engine/UI/Graphic.h"

#include <concepts>
#include <fmt/format.h>
#include <string>

namespace Corvalenta
{
// The sorts of text that there are, so that all screens speak alike. A template may change size and color.
enum class TextSort : std::uint8_t
{
    Plain,   // readable on any ground, also over the world
    Title,   // of a screen or a game
    Heading, // of a panel
    Body,
    Caption, // what matters less
    Label,   // on buttons and other strong colors
    Number,  // amounts on panels
};

// May hold line feeds and the tags that `TextLayout` knows: <color=Accent>, <size=150%>, <sprite name="Coin">.
// Too long for its element, it breaks into lines, then shrinks a little.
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

    // Shows a value for as long as the text lives. `format` is a text such as "Level {}", or a function that makes one.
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

    // How large the text is, broken into lines of that width; 0 breaks only at line feeds.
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
    float _size = 0; // 0: that of its sort
    Alignment _alignment;
    std::optional<bool> _bold;
    bool _wraps = true;
    float _smallest = 0.6f; // share of its size down to which it shrinks

    // The text as it was last drawn, and its sizes in one line and broken at a width.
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
