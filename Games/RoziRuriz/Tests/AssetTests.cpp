/*
 * Checks the game's data without playing a match: the assets and pictures as a whole, then the
 * choice of rivals and the validation of levels on small hand-made `RoziRurizLevels`.
 */
#include "Engine/Json/Json.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Games/RoziRuriz/Scripts/Level/RoziRurizLevels.h"

#include <gtest/gtest.h>
#include <utility>

namespace Corvalenta::RoziRuriz
{
TEST(RoziRurizAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(RoziRurizAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(RoziRurizAssets, RivalsAreAStepStrongerInEachRoundUntilThereAreNoStrongerOnes)
{
    RoziRurizLevels levels;
    levels.Rivals.resize(3);
    for (const auto& [round, rival] : {std::pair(1, 1u), std::pair(2, 2u), std::pair(9, 2u)})
    {
        // Addresses are compared, because the three default rivals could not be told apart by
        // value. Round 9 stays at index 2, the last.
        EXPECT_EQ(&levels.RivalIn({.Strength = 1}, round), &levels.Rivals[rival]) << "in round " << round;
    }
}

TEST(RoziRurizAssets, LevelsThatCannotBePlayedAreRefused)
{
    RoziRurizLevels levels;
    levels.OpponentNames = {"Pip"};
    levels.Rivals.resize(1);
    EXPECT_THROW(levels.Check(), JsonError) << "there is no level";

    const std::pair<const char*, const char*> faults[] = {
        {"Oos", "no rival"}, {"ros", "all floes sink"}, {"Orr", "more rivals than names"}};
    for (const auto& [row, fault] : faults)
    {
        levels.Levels = {{.Name = "Faulty", .Rows = {row}}};
        EXPECT_THROW(levels.Check(), JsonError) << fault;
    }

    // This row has a floe that stays and one rival for the one name, so it avoids all the faults
    // above.
    levels.Levels = {{.Name = "Sound", .Rows = {"Ors"}}};
    EXPECT_NO_THROW(levels.Check());
}
}
