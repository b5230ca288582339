/*
 * Puts four scenes under random touches, and the home scene also under damage to two of its saved
 * records. The checkers return a text, and a test passes only if it is empty; for `GameData.json`,
 * errors about absent assets are tolerated.
 */
#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

namespace Corvalenta::Legacy
{
TEST(SandBoxRobustness, RandomFingersDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("SandBox"), "");
}

TEST(HexaRobustness, RandomFingersDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("Hexa"), "");
}

TEST(SlideRobustness, RandomFingersDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("Slide"), "");
}

TEST(HomeRobustness, RandomFingersDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("Scenes/Home Legacy"), "");
}

TEST(HomeRecords, DamageToThePlotDoesNoHarm)
{
    EXPECT_EQ(CheckDamagedRecord("Scenes/Home Legacy", "HomeState.json"), "");
}

TEST(HomeRecords, DamageToGemsAndCompanionsDoesNoHarm)
{
    const std::vector<std::string> toleratedErrors{"There is no asset"};
    EXPECT_EQ(CheckDamagedRecord("Scenes/Home Legacy", "GameData.json", toleratedErrors), "");
}
}
