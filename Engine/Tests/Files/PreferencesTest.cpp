/*
 * Checks when preferences reach the disk and what a later reader finds there. Each test works in
 * its own temporary folder and lets one object write and a second one, made over the same folder,
 * read, so nothing can be passed on in memory alone.
 */
#include "Engine/Files/Preferences.h"
#include "Engine/Engine.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class PreferencesTest : public testing::Test
{
protected:
    TemporaryFolder _folder;
    // Must stay after _folder: members are initialized in order, and this one takes the folder's
    // path.
    Files _files{_folder.Path()};
};

TEST_F(PreferencesTest, OutliveTheProgramOnceTheyAreSaved)
{
    Preferences preferences(_files);
    preferences.SetInt("consent", 0);
    preferences.SetText("page", "\"Ads\"\xff"); // the last byte is not valid UTF-8, and is replaced
    EXPECT_FALSE(_files.Exists("preferences.json"));
    EXPECT_TRUE(preferences.Save());
    // Set after the save, so the file must still hold 0.
    preferences.SetInt("consent", 1);

    const Preferences next(_files);
    EXPECT_EQ(next.GetInt("consent", -1), 0);
    EXPECT_EQ(next.GetText("consent"), "0");
    EXPECT_EQ(next.GetText("page"), "\"Ads\"\uFFFD");
    EXPECT_EQ(next.GetInt("page", 7), 7);
    EXPECT_EQ(next.GetInt("missing", -1), -1);
}

TEST_F(PreferencesTest, AreSavedWhenTheEngineEnds)
{
    const EngineOptions options{.DataFolder = _folder.Path()};
    // The engine is a temporary that ends with this statement, which is what saves; the next line
    // starts another.
    Engine(options).GetPreferences().SetInt("consent", 3);
    EXPECT_EQ(Engine(options).GetPreferences().GetInt("consent"), 3);
}

TEST_F(PreferencesTest, DamagedFileIsKeptAndBegunAnew)
{
    _files.Write("preferences.json", "{\"consent\": 1");

    Preferences preferences(_files);
    preferences.SetInt("consent", 2);
    preferences.Save();

    EXPECT_EQ(_files.Read("preferences.json.bad"), "{\"consent\": 1");
    EXPECT_EQ(Preferences(_files).GetInt("consent"), 2);
}
}
}
