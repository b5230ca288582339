/*
 * Checks moments and durations, both counted in ticks of 100 ns, through their texts, the change
 * between local time and UTC, and their arithmetic. Parse gives nothing for a text in any of the
 * refused forms, while sums beyond the range stop at its ends instead of overflowing. The round
 * trips compare whole texts, so ToString must write exactly what Parse has read.
 */
#include "Engine/Time/DateTime.h"

#include <cmath>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
TEST(DateTime, TextComesBackAsTheSameMomentAndKind)
{
    const struct
    {
        const char* Text;
        DateTimeKind Kind;
        int64_t Ticks; // of 100 ns since the first moment, by the clock that the text quotes
    } cases[] = {
        {"0001-01-01T00:00:00", DateTimeKind::Unspecified, 0},
        {"1970-01-01T00:00:00Z", DateTimeKind::Utc, 621'355'968'000'000'000},
        {"2024-02-29T23:59:59.25+05:30", DateTimeKind::Local, 638'448'479'992'500'000},
        {"2024-02-29T12:00:00.0000001-03:00", DateTimeKind::Local, 638'448'048'000'000'001},
        {"9999-12-31T23:59:59.9999999Z", DateTimeKind::Utc, DateTime::MaxValue.Ticks()},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Text);
        const auto parsed = DateTime::Parse(c.Text);
        // Ends the test on failure, since the lines below read the parsed value.
        ASSERT_TRUE(parsed);
        EXPECT_EQ(parsed->Kind(), c.Kind);
        EXPECT_EQ(parsed->Ticks(), c.Ticks);
        EXPECT_EQ(parsed->ToString(), c.Text);
    }
}

TEST(DateTime, TextThatIsNoMomentIsRefused)
{
    // Some of the rules: 2023 has no 29 February, years begin at 1, leading zeros and seconds are
    // required, a point needs digits after it, and nothing may follow the zone.
    for (const char* text :
         {"", "now", "2023-02-29", "0000-01-01", "2024-13-01", "2024-1-01", "2024-01-01T24:00:00Z", "2024-01-01T10:00",
          "2024-01-01T10:00:00.Z", "2024-01-01T10:00:00Zz", "2024-01-01T10:00:00+2", "2024-01-01T10:00:00+02:00Z"})
    {
        EXPECT_FALSE(DateTime::Parse(text)) << text;
    }
}

TEST(DateTime, LocalAndUtcNameTheSameMoment)
{
    const DateTime utc(2024, 12, 31, 23, 30, 5);
    const DateTime local = utc.ToLocal(TimeSpan::FromHours(2));

    EXPECT_EQ(local.ToString(), "2025-01-01T01:30:05+02:00");
    // Date keeps the offset of two hours, so the local midnight is 22:00 UTC on the day before.
    EXPECT_EQ(local.Date().ToUtc().ToString(), "2024-12-31T22:00:00Z");
    EXPECT_EQ(local.WeekDay(), DayOfWeek::Wednesday);
    EXPECT_EQ(local.ToUtc(), utc);
    // Counted from the moment, 23:30 UTC, and not from the local 01:30, which would give 20.
    EXPECT_EQ(local.ToLocal(TimeSpan::FromHours(-5)).Hour(), 18);
}

TEST(DateTime, SumsStayBetweenTheFirstAndTheLastMoment)
{
    const DateTime now(2024, 5, 6, 7, 8, 9);

    EXPECT_EQ((now + TimeSpan::FromDays(300)).ToString(), "2025-03-02T07:08:09Z");
    EXPECT_EQ(now - TimeSpan::MaxValue, DateTime::MinValue);
    EXPECT_EQ(now + TimeSpan::MaxValue, DateTime::MaxValue);
    // Nothing comes before the first moment, so the shift by three hours back stops there.
    EXPECT_EQ(DateTime{}.ToLocal(TimeSpan::FromHours(-3)), DateTime{});
    EXPECT_GT(now - DateTime{}, TimeSpan::FromDays(365 * 2000));
}

TEST(TimeSpan, TextComesBackAsTheSameDuration)
{
    // A fraction is left out when it is zero and otherwise has seven digits. The last two rows are
    // the ends of the range; the lowest one has no positive counterpart in 64 bits, so it cannot
    // be handled by negating it.
    const struct
    {
        const char* Text;
        int64_t Ticks;
    } cases[] = {
        {"00:00:00", 0},
        {"01:02:03.5000000", 37'235'000'000},
        {"-00:00:00.0000001", -1},
        {"12.00:00:01", 12 * TimeSpan::TicksPerDay + TimeSpan::TicksPerSecond},
        {"-10675199.02:48:05.4775808", INT64_MIN},
        {"10675199.02:48:05.4775807", INT64_MAX},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Text);
        EXPECT_EQ(TimeSpan::FromTicks(c.Ticks).ToString(), c.Text);
        EXPECT_EQ(TimeSpan::Parse(c.Text), TimeSpan::FromTicks(c.Ticks));
    }
    // 10675199.02:48:05.4775808 is one tick more than INT64_MAX and is valid only with a minus.
    for (const char* text : {"", "5", "1:02:03", "24:00:00", "00:60:00", "1.2", ".00:00:00", "10675200.00:00:00",
                             "10675199.02:48:05.4775808", "--00:00:01", "00:00:01 "})
    {
        EXPECT_FALSE(TimeSpan::Parse(text)) << text;
    }
}

TEST(TimeSpan, ArithmeticSaturates)
{
    const TimeSpan day = TimeSpan::FromDays(1);

    EXPECT_EQ(TimeSpan::MaxValue + day, TimeSpan::MaxValue);
    EXPECT_EQ(TimeSpan::MinValue - day, TimeSpan::MinValue);
    // The exact result would be one tick above the largest value.
    EXPECT_EQ(-TimeSpan::MinValue, TimeSpan::MaxValue);
    // Far beyond 64 bits, where converting a double to an integer is undefined, so the range has
    // to be tested first. The same holds for the NaN below, which gives 0.
    EXPECT_EQ(TimeSpan::FromDays(1e300), TimeSpan::MaxValue);
    EXPECT_EQ(day * -1e30, TimeSpan::MinValue);
    EXPECT_EQ(TimeSpan::FromSeconds(std::nan("")), TimeSpan{});
    EXPECT_EQ(day / 4, TimeSpan::FromHours(6));
    EXPECT_DOUBLE_EQ(TimeSpan::FromHours(6) / day, 0.25);
}
}
}
