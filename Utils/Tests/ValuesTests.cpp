/*
 * Checks small value types and their texts: permilles, Base64, short ids and breadcrumbs. Most
 * tests compare complete texts, since these must stay the same for readers and for stored data.
 * Input that cannot be read must yield an empty or invalid value rather than an exception.
 */
#include "Utils/Values/Base64.h"
#include "Utils/Values/BreadCrumb.h"
#include "Utils/Values/Permille.h"
#include "Utils/Values/ShortGuid.h"

#include <climits>
#include <gtest/gtest.h>

namespace Corvalenta::Utils
{
namespace
{
TEST(Permille, ReadsAsPercentage)
{
    // Digits are cut towards zero, so 999 does not yet read as 100% and -1234 becomes -123%.
    const struct
    {
        int Permilles;
        const char* Full;
        const char* WithDecimal;
    } cases[] = {
        {0, "0%", "0.0%"},        {5, "0%", "0.5%"},           {999, "99%", "99.9%"},
        {1000, "100%", "100.0%"}, {-1234, "-123%", "-123.4%"},
    };
    for (const auto& c : cases)
    {
        EXPECT_EQ(Permille(c.Permilles).AsFullPercentageString(), c.Full);
        EXPECT_EQ(Permille(c.Permilles).AsPercentageString(), c.WithDecimal);
    }
}

TEST(Permille, CountsThousandths)
{
    EXPECT_LT(Permille(999), Permille::Whole);
    // The sum passes through 1050, so values above the whole must not be capped on the way.
    EXPECT_EQ(Permille(700) + 350 - Permille(50), Permille::Whole);
    // A sum that does not fit stays at the largest int.
    EXPECT_EQ(Permille(INT_MAX) + 1, Permille(INT_MAX));
    // 250.9 thousandths are cut, not rounded to 251.
    EXPECT_EQ(Permille::FromFraction(0.2509f), Permille(250));
    EXPECT_EQ(Permille(1234).AsFloat(), 1.234f);
}

TEST(Base64, ReadsWhatItWrote)
{
    const std::uint8_t bytes[] = {0x00, 0xFB, 0xFF, 0x80, 0x01};
    const char* const texts[] = {"", "AA==", "APs=", "APv/", "APv/gA==", "APv/gAE="};
    // Lengths from 0 to 5 leave every remainder of a division by 3, and thus need no, one or two
    // padding signs.
    for (std::size_t count = 0; count <= std::size(bytes); ++count)
    {
        const std::vector<std::uint8_t> content(bytes, bytes + count);
        EXPECT_EQ(ToBase64(content), texts[count]);
        EXPECT_EQ(FromBase64(texts[count]), content);
    }
    // Wrong lengths, misplaced or excess padding, digits of the URL alphabet, white space, and
    // bytes above 127, which are negative where `char` is signed.
    for (const char* broken : {"A", "AAA", "A===", "=AAA", "AA=A", "AA-_", "AA A", "AAAA\n", "\xFF\xFF\xFF\xFF"})
    {
        EXPECT_EQ(FromBase64(broken), std::nullopt) << broken;
    }
}

TEST(ShortGuid, IsFoundAgainByItsText)
{
    const ShortGuid id = ShortGuid::New();
    const ShortGuid other = ShortGuid::New();

    // 16 bytes take (16 + 2) / 3 * 4 = 24 characters, padding included.
    EXPECT_EQ(id.ToString().size(), 24u);
    EXPECT_TRUE(ShortGuid::FromShortGuidString(id.ToString()).Equals(id));
    EXPECT_NE(id, other);
    // The version of a random id is the first digit of the third group, which files hold little-endian.
    EXPECT_EQ(id.ToGuid()->at(7) >> 4, 4);
}

TEST(ShortGuid, OfAnotherTextIsInvalidAndNamesNothing)
{
    // 20 digits hold 120 bits, which are 15 bytes. Both texts are valid Base64, so only their
    // length can rule them out.
    constexpr const char* fifteenBytes = "AAAAAAAAAAAAAAAAAAAA";
    constexpr const char* seventeenBytes = "AAAAAAAAAAAAAAAAAAAAAAA=";
    for (const char* text : {"", "no id", fifteenBytes, seventeenBytes})
    {
        const ShortGuid id = ShortGuid::FromShortGuidString(text);
        EXPECT_FALSE(id.IsValid()) << text;
        EXPECT_EQ(id, ShortGuid{});
        // `==` treats two invalid ids as the same, but `Equals` does not, so one damaged id is not
        // taken for another.
        EXPECT_FALSE(id.Equals(ShortGuid{}));
        EXPECT_EQ(id.ToString(), "");
    }
}

TEST(BreadCrumb, JoinsItsElementsWithDots)
{
    const std::string shop = "shop";

    EXPECT_EQ(BreadCrumb("a", "b", shop).ToString(), "a.b.shop");
    EXPECT_EQ(BreadCrumb(shop).Append("offer").ToString(), "shop.offer");
    // The empty breadcrumb still counts as an element, hence the leading dot.
    EXPECT_EQ(BreadCrumb{}.Append("x").ToString(), ".x");
}

TEST(BreadCrumb, KeepsItsEndWhenCut)
{
    EXPECT_EQ(BreadCrumb("a.b.c.d").ToTruncatedString(3), "c.d");
    EXPECT_EQ(BreadCrumb("a").ToTruncatedString(100), "a");
    // A character outside the basic plane counts as two and is never halved.
    EXPECT_EQ(BreadCrumb("\u00E9\U0001F600x").ToTruncatedString(2), "x");
    // The lengths are 1 + 2 + 1 = 4. A limit of 2 above would split the middle character, so it is
    // dropped and only `x` remains.
    EXPECT_EQ(BreadCrumb("\u00E9\U0001F600x").ToTruncatedString(4), "\u00E9\U0001F600x");
}
}
}
