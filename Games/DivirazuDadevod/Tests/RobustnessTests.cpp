#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

namespace Corvalenta::DivirazuDadevod
{
// There is no record that could be damaged.
TEST(DivirazuDadevodFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("DivirazuDadevod", 120), "");
}
}
