/*
 * Checks how amounts, percentages and spans of time are rounded and written. Where the decimal
 * sign matters, a test puts a comma locale in force for the rest of its scope. That locale is
 * global, so it must be taken back before the next test.
 */
#include "Utils/Values/CompactNumber.h"
#include "Utils/Values/Precision.h"
#include "Utils/Values/TimerText.h"

#include <climits>
#include <gtest/gtest.h>
#include <locale>

namespace Corvalenta::Utils
{
namespace
{
// While this object exists, numbers are written with a decimal comma.
class CommaLocale
{
public:
    // The locale owns the facet and deletes it, so the `new` needs no counterpart.
    CommaLocale() { std::locale::global(std::locale(std::locale::classic(), new Comma)); }
    ~CommaLocale() { std::locale::global(std::locale::classic()); }

private:
    struct Comma : std::numpunct<char>
    {
        char do_decimal_point() const override { return ','; }
    };
};

TEST(CompactNumber, CutsWholeAmountsToOneDecimal)
{
    // Decimals are cut, and a decimal of 0 is left out: 1050 gives 1K. 999999999 keeps the unit M,
    // although its nearest float is already 1000000000. Negative amounts are not shortened.
    const struct
    {
        int Number;
        const char* Text;
    } cases[] = {
        {-5000, "-5000"},      {999, "999"},         {1000, "1K"},       {1050, "1K"},
        {1299, "1.2K"},        {10000, "10K"},       {999999, "999.9K"}, {2500000, "2.5M"},
        {123456789, "123.4M"}, {999999999, "1000M"}, {1000000000, "1B"}, {INT_MAX, "2.1B"},
    };
    for (const auto& c : cases)
    {
        EXPECT_EQ(ToCompactNumber(c.Number), c.Text);
    }
}

TEST(CompactNumber, OnlySmallFractionsFollowTheLocale)
{
    EXPECT_EQ(ToCompactNumber(999.5f), "999.50");
    EXPECT_EQ(ToCompactNumber(1000.0f), "1K");

    // From 1000 on the decimal sign stays a dot, even in this locale.
    const CommaLocale comma;
    EXPECT_EQ(ToCompactNumber(12.5), "12,50");
    EXPECT_EQ(ToCompactNumber(1250.0), "1.2K");
}

TEST(CompactNumber, StaysReadableForHugeAmounts)
{
    // B is the largest unit, so the number before it keeps growing, here beyond the range of an
    // int.
    EXPECT_EQ(ToCompactNumber(4.2e18), "4200000000B");
    EXPECT_EQ(ToCompactNumber(1e18f), "1000000000B");
}

TEST(Precision, RoundsInSinglePrecision)
{
    // 0.0005f is slightly more than 0.0005. Only in single precision is its product with 1000
    // exactly 0.5, which goes to the even 0; in double precision the result would be 1.
    EXPECT_EQ(SecondsToMilliseconds(0.0005f), 0);
    EXPECT_EQ(SecondsToMilliseconds(0.0015f), 2);
    EXPECT_EQ(SecondsToMilliseconds(1e9f), INT_MAX);
    // Further digits are dropped towards zero; rounding down or to the nearest would give -1.3.
    EXPECT_EQ(RoundToPrecision(-1.29f, 1), -1.2f);
    EXPECT_EQ(FloorToPrecision(2.99f, 1), 2.9f);
    EXPECT_EQ(CeilToPrecision(2.91f, 1), 3.0f);
}

TEST(Precision, CutsPercentages)
{
    EXPECT_EQ(AsPercentageString(0.256f), "25%");
    EXPECT_EQ(AsPercentageString(0.12345f, 1), "12.3%");
    EXPECT_EQ(AsPercentageString(0.5f, 2), "50%");

    const CommaLocale comma;
    EXPECT_EQ(AsPercentageString(0.12345f, 1), "12,3%");
}

TEST(TimerText, ShortensByTheLargestUnit)
{
    // The smaller unit is cut, so 7199.9 seconds do not become 2h. Hours do not turn into days:
    // 90180 = 25 * 3600 + 180.
    const struct
    {
        double Seconds;
        const char* Text;
    } cases[] = {
        {0.9, "0s"}, {59, "59s"}, {61, "1m 01s"}, {3600, "1h 00m"}, {7199.9, "1h 59m"}, {90180, "25h 03m"},
    };
    for (const auto& c : cases)
    {
        EXPECT_EQ(ToShortenedTimerString(Seconds(c.Seconds)), c.Text);
    }
}

TEST(TimerText, NamesOneUnitOnly)
{
    // 1.5 minutes are fewer than 2 and are thus given in seconds, and 36 hours and a minute are
    // not yet 2 days. 50 hours are 2.08 days and become 3d even with `Floor`.
    constexpr int threshold = 2; // how many of a unit there must be before it is used
    const struct
    {
        double Minutes;
        RoundingMode Mode;
        const char* Text;
    } cases[] = {
        {1.5, RoundingMode::Ceiling, "90s"},         {2.5, RoundingMode::Ceiling, "3m"},
        {100, RoundingMode::Floor, "100m"},          {30.5 * 60, RoundingMode::Floor, "30h"},
        {36 * 60 + 1, RoundingMode::Ceiling, "37h"}, {48 * 60, RoundingMode::Ceiling, "2d"},
        {50 * 60, RoundingMode::Floor, "3d"},
    };
    for (const auto& c : cases)
    {
        EXPECT_EQ(ToShortestImpreciseTimerString(Minutes(c.Minutes), threshold, c.Mode), c.Text);
    }
}

TEST(TimerText, SpansOfFractionsAreWholeMilliseconds)
{
    EXPECT_EQ(Seconds(0.0004), TimeSpan{});
    // 4.35f is about 4.3499999, which whole milliseconds bring back to 4350.
    EXPECT_EQ(Seconds(4.35f), TimeSpan::FromTicks(43'500'000));
}
}
}
