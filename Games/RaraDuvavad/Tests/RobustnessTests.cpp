#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

namespace Corvalenta::RaraDuvavad
{
TEST(RaraDuvavadFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RaraDuvavad"), "");
}

TEST(RaraDuvavadDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RaraDuvavad", "raraduvavad.json"), "");
}
}
