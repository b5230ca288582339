/*
 * Lays out texts and checks the symbols, sprites, line breaks and sizes that result. `LayOut` uses
 * the fixture's `Style`, which a test may change beforehand. Widths depend on the fonts of the
 * computer, so they are compared with those of another layout instead of fixed numbers.
 */
#include "Engine/Drawing/TextLayout.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class TextLayoutTest : public testing::Test
{
protected:
    // A zero in `bounds` sets no limit in that direction.
    TextLayout LayOut(std::string_view text, Vector2 bounds = Vector2(0)) const
    {
        return LayOutText(_fonts, text, Style, bounds);
    }

    TextStyle Style{.Size = 40};

private:
    Fonts _fonts;
};

TEST_F(TextLayoutTest, TagsAreNoText)
{
    const TextLayout plain = LayOut("Win 200");
    const TextLayout tagged = LayOut("Win <color=#FFBB00>200</color></color>");
    EXPECT_EQ(tagged.Size, plain.Size);
    // "Win 200" has seven characters but six symbols, because the space gives none. So index 2 is
    // the 'n' before the tag and index 3 the '2' within it. The surplus closing tag disappears as
    // well.
    ASSERT_EQ(tagged.Symbols.size(), 6u);
    EXPECT_EQ(tagged.Symbols[2].Tint, std::nullopt);
    EXPECT_EQ(tagged.Symbols[3].Tint, Color::Parse("#FFBB00"));
}

TEST_F(TextLayoutTest, WhatIsNoKnownTagStaysText)
{
    // None of these texts has a space, so each character must give one symbol. A tag taken for
    // real would give fewer.
    for (const char* text : {"a<b", "<3", "<color=#12>", "<size=-5>", "<size=x>", "<unknown>"})
    {
        EXPECT_EQ(LayOut(text).Symbols.size(), std::string_view(text).size()) << text;
    }
}

TEST_F(TextLayoutTest, SpritesStandInTheLine)
{
    const TextLayout layout = LayOut("5<sprite name=\"PC\">!");
    ASSERT_EQ(layout.Sprites.size(), 1u);
    ASSERT_EQ(layout.Symbols.size(), 2u);
    const TextLayout::Sprite& sprite = layout.Sprites.front();
    EXPECT_EQ(sprite.Name, "PC");
    EXPECT_GT(sprite.Min.x, layout.Symbols[0].Pen.x);
    EXPECT_LE(sprite.Min.x + sprite.Size, layout.Symbols[1].Pen.x);
}

TEST_F(TextLayoutTest, LinesBreakBetweenWords)
{
    const float width = LayOut("merge three").Size.x;
    // The extra 1 keeps rounding from breaking the first line too early, while "towers" still does
    // not fit. The wider line then determines the width.
    const TextLayout layout = LayOut("merge three towers", {width + 1, 0});
    EXPECT_FLOAT_EQ(layout.Size.x, width);
    EXPECT_FLOAT_EQ(layout.Size.y, 2 * Style.Size * Style.LineHeight);
    // The empty line between the two breaks counts with its full height.
    EXPECT_FLOAT_EQ(LayOut("merge\n\nthree").Size.y, 3 * Style.Size * Style.LineHeight);
}

TEST_F(TextLayoutTest, ACarriageReturnIsNothing)
{
    EXPECT_EQ(LayOut("long\r\nno").Size, LayOut("long\nno").Size);
    EXPECT_EQ(LayOut("long\r\nno").Symbols.size(), 6u);
}

TEST_F(TextLayoutTest, ATextTooLargeForItsRectangleShrinks)
{
    Style.Wraps = false;
    // Without wrapping, a smaller size is the one way to fit. The text may not shrink much further
    // than needed, hence the 90 percent. Where even `MinSize` is too large, as in a room of 1 by
    // 1, the text stays at 10 and overflows.
    Style.MinSize = 10;
    const Vector2 room = LayOut("A long name").Size * 0.5f;
    const TextLayout layout = LayOut("A long name", room);
    EXPECT_LE(layout.Size.x, room.x);
    EXPECT_GT(layout.Size.x, room.x * 0.9f);
    EXPECT_FLOAT_EQ(LayOut("A long name", {1, 1}).Symbols.front().Size, 10);
}

TEST_F(TextLayoutTest, DamagedTextIsShownAsUnknownSymbols)
{
    const TextLayout unknown = LayOut("\xEF\xBF\xBD"); // the mark for unknown symbols
    // Two of these bytes, FF and C0, never occur in UTF-8. The other texts are characters of two
    // and three bytes that lack their last one.
    for (const char* text : {"\xFF", "\xC3", "\xE2\x82", "\xC0"})
    {
        ASSERT_GE(LayOut(text).Symbols.size(), 1u);
        EXPECT_EQ(LayOut(text).Symbols.front().Shape, unknown.Symbols.front().Shape);
    }
    EXPECT_EQ(LayOut("\xC3\xA4").Symbols.size(), 1u) << "an undamaged ä";
}

TEST(Fonts, WithoutAnyFontTextStillHasASize)
{
    const Fonts none({"/nowhere"});
    EXPECT_EQ(none.Problems().size(), 4u) << "one for each `FontFace`";
    EXPECT_GT(LayOutText(none, "Play", {}).Size.x, 0);
    EXPECT_FALSE(none.Draw(none.Find('P', /*isBold=*/true)).Distances.empty());
}
}
}
