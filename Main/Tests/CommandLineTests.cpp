/*
 * Checks that ParseCommandLine fills its fields whatever the order of the arguments, and that each
 * bad argument is refused with a message that quotes or names it.
 */
#include "Main/CommandLine.h"

#include <gtest/gtest.h>

namespace Corvalenta::Main
{
namespace
{
TEST(CommandLine, TakesANameAndOptionsInAnyOrder)
{
    // The seed is the largest 64-bit number, which a detour through a signed or floating type
    // would damage. 2.5 is exact in binary, so it can be compared with ==.
    const char* arguments[] = {"--seed",   "18446744073709551615", "Town", "--offscreen", "--seconds", "2.5", "--size",
                               "1080x2400"};

    const CommandLine line = ParseCommandLine(arguments);

    EXPECT_EQ(line.Name, "Town");
    EXPECT_EQ(line.Seed, 18446744073709551615u);
    EXPECT_EQ(line.Seconds, 2.5);
    EXPECT_EQ(line.ScreenSize, Vector2Int(1080, 2400));
    EXPECT_TRUE(line.IsOffscreen);
    EXPECT_FALSE(line.DataFolder);
}

TEST(CommandLine, ADamagedArgumentIsNamed)
{
    // -1 must not wrap around to a huge seed, and nan, which many parsers take for a number, is
    // not above 0.
    const struct
    {
        std::vector<const char*> Arguments;
        const char* Message;
    } cases[] = {
        {{"--offscren"}, "There is no option --offscren; --help lists them."},
        {{"--seed"}, "--seed needs a value: --seed N."},
        {{"--seed", "-1"}, "--seed needs a whole number from 0 on, not \"-1\"."},
        {{"--seconds", "5s"}, "--seconds needs a number above 0, not \"5s\"."},
        {{"--seconds", "nan"}, "--seconds needs a number above 0, not \"nan\"."},
        {{"--size", "1080x"}, "--size needs a width and a height such as 1080x2400, not \"1080x\"."},
        {{"--data", "/dev/null"}, "--data needs a folder, not \"/dev/null\"."},
        {{"Town", "Home"}, "Only one name can be started, not \"Home\" too."},
    };

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Message);
        try
        {
            ParseCommandLine(c.Arguments);
            // Reached only if the parser did not throw.
            ADD_FAILURE() << "was taken";
        }
        catch (const CommandLineError& error)
        {
            EXPECT_STREQ(error.what(), c.Message);
        }
    }
}
}
}
