/*
 * Checks the game's content by way of text reports: an empty string means that nothing is wrong,
 * so a failing test prints the faults themselves. The last test writes a broken asset file to a
 * temporary folder and expects the checker to name both of its faults.
 */
#include "Engine/Content/Assets.h"
#include "Engine/Engine.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvalenta::RozIderuvu
{
TEST(RozIderuvuAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(RozIderuvuAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(RozIderuvuAssets, LevelsThatWouldRunOutAreRefused)
{
    const TemporaryFolder folder;
    std::ofstream{folder.Path() / "Broken.json"} << R"([
        { "key": "Short", "template": { "base": "RozIderuvu/Level",
          "RozIderuvuLevel": { "levelStructure": ["Easy", "Hard"], "hardPieces": [] } } },
        { "key": "Finite", "scene": [ { "RozIderuvuEngine": { "startingLevels": ["RozIderuvu/Levels/First"],
          "cameraRig": null, "playerTemplate": null, "starTemplate": null, "starsTweenedIconsSource": null } } ] } ])";
    Engine engine;
    engine.Get<Assets>().AddFolder({folder.Path(), {"Broken", "Games/RozIderuvu", "Engine"}});
    const std::string faults = engine.Get<Assets>().Check("Broken");
    // Entries count from zero: "Easy" is entry 0, and "Hard" is entry 1, for which hardPieces
    // offers nothing.
    EXPECT_THAT(faults, testing::HasSubstr("there is no piece for entry 1"));
    EXPECT_THAT(faults, testing::HasSubstr("there is no looping level"));
}
}
