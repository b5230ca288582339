#include "Engine/Time/Clock.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
TEST(Clock, FollowsAChangeOfTheTimeZone)
{
    const Clock clock;
    setenv("TZ", "EAST-2", 1); // in this notation, clocks that are ahead of UTC have a minus
    EXPECT_EQ(clock.UtcOffset(), TimeSpan::FromHours(2));
    setenv("TZ", "WEST5", 1);
    EXPECT_EQ(clock.UtcOffset(), TimeSpan::FromHours(-5));
    unsetenv("TZ");
}
}
}
