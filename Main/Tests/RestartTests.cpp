#include "Engine/Testing/Player.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/MetaPlay.h"

#include <gtest/gtest.h>

namespace Corvalenta::Main
{
namespace
{
TEST(ShellRestarts, PayEachStepOfTheStarPassOnce)
{
    EXPECT_EQ(Shared::CheckRestarts({.Game = "ZazerOrivuv",
                                     .Steps = {"MissionRoadSaveState", "CompletedStepsCount"},
                                     .File = "save_state.json",
                                     .AfterRound = Shared::ClaimStarPassRewards}),
              "");
}
}
}
