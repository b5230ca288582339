#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

namespace Corvalenta::GameHub
{
namespace
{
TEST(GameHubAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(GameHubPictures, EveryScreenAndSceneCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(GameHubFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("GameHub", 100), "");
}

TEST(GameHubStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("GameHub"), "");
}

TEST(GameHubDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("GameHub", "gamehub.json"), "");
}
}
}
