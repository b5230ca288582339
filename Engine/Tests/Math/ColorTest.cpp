/*
 * Checks how colors are read from and written as hexadecimal text, and how hues turn into red,
 * green and blue and back.
 */
#include "Engine/Math/Color.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
TEST(Color, ReadsAndWritesHexadecimalText)
{
    EXPECT_EQ(Color::Parse("#20304080")->ToString(), "#20304080");
    EXPECT_EQ(Color::Parse("#ff00AA")->ToString(), "#FF00AA");
    EXPECT_EQ(Color::Parse("#ff0000"), (Color{1, 0, 0, 1}));
    // Wrong are a missing #, any number of digits but six or eight, and characters that are no
    // digits, a sign among them.
    for (const char* wrong : {"", "#", "ff0000", "#ff00", "#ff00zz", "#-ff000", "#ff00001", "#ff0000112"})
    {
        EXPECT_EQ(Color::Parse(wrong), std::nullopt) << wrong;
    }
    // Channels are clamped to 0 to 1 before they are written, and a full alpha is left out.
    EXPECT_EQ((Color{2, -1, 0.5f, 1}).ToString(), "#FF0080");
}

TEST(Color, HuesGoRoundTheCircleAndThenTurnBlack)
{
    const struct
    {
        float Hue;
        const char* Color;
    } cases[] = {
        {0, "#FF0000"},        {1.0f / 6, "#FFFF00"}, {0.25f, "#80FF00"}, {0.5f, "#00FFFF"},
        {5.0f / 6, "#FF00FF"}, {1, "#FF0000"},        {1.1f, "#FF9900"},  {1.2f, "#000000"},
    };
    // Hue 1.1 counts as 0.1, with a green of 0.6 * 255 = 153, or 99 in hexadecimal; 1.2 is already
    // black.
    for (const auto& c : cases)
    {
        EXPECT_EQ(Color::FromHsv({c.Hue, 1, 1}).ToString(), c.Color) << c.Hue;
    }
    const Hsv hsv = Color::FromHsv({0.9f, 0.5f, 0.6f}).ToHsv();
    EXPECT_NEAR(hsv.Hue, 0.9, 1e-5);
    EXPECT_NEAR(hsv.Saturation, 0.5, 1e-5);
    EXPECT_NEAR(hsv.Value, 0.6, 1e-5);
}
}
