/*
 * Tests how the program starts and when it refuses to. Most cases run the whole program offscreen
 * for a moment on a temporary folder, then check its return value or the `StartError` it throws.
 * The others ask `LastingDataFolder` alone where progress would be kept, given the command line,
 * the environment and whether there is a window. Those that change the environment change it for
 * the whole process.
 */
#include "Engine/Files/FolderLock.h"
#include "Engine/Session.h"
#include "Engine/Testing/TemporaryFolder.h"
#include "Main/CommandLine.h"
#include "Main/Program.h"

#include <fmt/format.h>
#include <fstream>
#include <gtest/gtest.h>

namespace Corvalenta::Main
{
namespace
{
constexpr bool InWindow = true;

TEST(Program, PlaysOffscreenForTheGivenTimeAndLeavesPictures)
{
    const TemporaryFolder folder;
    EXPECT_EQ(RunProgram({.Name = "Gallery",
                          .DataFolder = folder.Path() / "data",
                          .PicturesFolder = folder.Path() / "pictures",
                          .Seconds = 0.3,
                          .IsOffscreen = true}),
              0);
    EXPECT_TRUE(std::filesystem::exists(folder.Path() / "pictures/001.png"));
}

TEST(Program, RefusesADataFolderForAsLongAsAnotherRunsOnIt)
{
    const TemporaryFolder folder;
    const CommandLine line{.Name = "Empty",
                           .DataFolder = folder.Path() / "data",
                           .PicturesFolder = folder.Path() / "pictures",
                           .Seconds = 0.1,
                           .IsOffscreen = true};
    {
        // The lock lives until the end of this block. The same command line then starts, which
        // shows that nothing but the lock stood in the way.
        const FolderLock other(*line.DataFolder);
        EXPECT_THROW(RunProgram(line), StartError);
    }
    EXPECT_EQ(RunProgram(line), 0);
}

TEST(Program, SaysWhereNothingCanBeSavedInsteadOfStarting)
{
    const TemporaryFolder folder;
    const auto file = folder.Path() / "data";
    // The unnamed stream closes at the end of this statement, so the file is complete before the
    // program meets it.
    std::ofstream(file) << "in the folder's place";
    try
    {
        RunProgram({.Name = "Empty", .DataFolder = file, .Seconds = 0.1, .IsOffscreen = true});
        // Reached only if nothing was thrown; without it, a program that starts would pass the
        // test.
        ADD_FAILURE() << "was started";
    }
    catch (const StartError& error)
    {
        EXPECT_EQ(error.what(), fmt::format("Nothing can be saved in {}: Not a directory", file.string()));
    }
}

TEST(Program, ProgressLiesInTheUsersHomeWhateverFolderHeStandsIn)
{
    // Copied at once, because the calls of `setenv` below may overwrite what `getenv` points to.
    const std::string home = std::getenv("HOME");
    // Sets or removes both variables in each call, so that no case depends on the one before it. A
    // null pointer removes the variable.
    const auto folderWith = [](const char* data, const char* userHome)
    {
        data ? setenv("XDG_DATA_HOME", data, 1) : unsetenv("XDG_DATA_HOME");
        userHome ? setenv("HOME", userHome, 1) : unsetenv("HOME");
        return LastingDataFolder({}, InWindow).value();
    };
    constexpr const char* unset = nullptr;
    EXPECT_EQ(folderWith("/data", "/home/ann"), "/data/jollivast");
    // A relative XDG path does not count, so the folder under the home is taken.
    EXPECT_EQ(folderWith("data", "/home/ann"), "/home/ann/.local/share/jollivast");
    // A relative home is treated like none at all.
    EXPECT_EQ(folderWith(unset, "ann"), folderWith(unset, unset));
    EXPECT_TRUE(folderWith("", unset).is_absolute());
    // Later tests in this process need the real home again.
    setenv("HOME", home.c_str(), 1);
}

TEST(Program, TheScriptedPlayerLeavesAPersonsFilesAlone)
{
    EXPECT_TRUE(LastingDataFolder({}, InWindow));
    EXPECT_FALSE(LastingDataFolder({.IsWatched = true}, InWindow));
    EXPECT_FALSE(LastingDataFolder({}, !InWindow));
    // A folder named on the command line is taken even when the scripted player is at work.
    EXPECT_EQ(LastingDataFolder({.DataFolder = "/given", .IsWatched = true}, InWindow), "/given");
}

TEST(Program, TheScriptedPlayerSaysWhyHeCannotGoOnFromSavedProgress)
{
    const TemporaryFolder folder;
    // Even an empty JSON object counts as saved progress: with it "Gallery" refuses to start,
    // while "Empty" runs on the same folder.
    std::ofstream(folder.Path() / "save_state.json") << "{}";
    const auto play = [&](const char* name)
    { return RunProgram({.Name = name, .DataFolder = folder.Path(), .Seconds = 0.1, .IsOffscreen = true}); };
    EXPECT_THROW(play("Gallery"), StartError);
    EXPECT_EQ(play("Empty"), 0) << "nobody plays there";
}

TEST(Program, AnUnknownNameIsRefusedWithThoseThatAreKnown)
{
    try
    {
        RunProgram({.Name = "Galery", .IsOffscreen = true});
        ADD_FAILURE() << "was started";
    }
    catch (const StartError& error)
    {
        const std::string message = error.what();
        // Position 0 means that the message begins with these words; the known names follow them.
        EXPECT_EQ(message.find("There is no scene or game \"Galery\". There are: "), 0) << message;
        EXPECT_NE(message.find("Gallery"), message.npos) << message;
    }
}
}
}
