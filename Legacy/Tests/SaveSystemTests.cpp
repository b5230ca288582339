/*
 * Checks what becomes of saved data when files are missing, unreadable or set aside, and when a
 * developer restarts the game. Each test builds a GameTest on the "Empty" scene. Raw files are
 * planted through the engine's Files, and outcomes are read back through SaveSystem or by file
 * name from SavedFiles.
 */
#include "Engine/Files/Files.h"
#include "Engine/Input/Input.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/GameTest.h"
#include "Legacy/Scripts/Manager/GameData.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"
#include "Legacy/Scripts/Scenes/ChangeScene.h"

namespace Corvalenta::Legacy
{
namespace
{
TEST(SaveSystem, ADefaultNeverReplacesWhatCouldNotBeRead)
{
    GameTest game{"Empty"};
    EXPECT_EQ(SaveSystem::Load("Purse", GameData{.gems = 5}).gems, 5);
    // This call has no default to fall back on, so the 5 shows that the load above also stored its
    // default.
    EXPECT_EQ(SaveSystem::Load<GameData>("Purse").gems, 5);

    game.GetEngine().GetFiles().Write("Purse.json", "{\"gems\": \"many\"}");
    game.ExpectError("Purse.json is kept as");
    EXPECT_EQ(SaveSystem::Load("Purse", GameData{.gems = 7}).gems, 7);
    EXPECT_EQ(game.SavedFiles().at("Purse.json.bad"), "{\"gems\": \"many\"}");
    EXPECT_EQ(SaveSystem::Load<GameData>("Purse").gems, 7);
}

TEST(SaveSystem, LoadsWhatAFolderHolds)
{
    GameTest game{"Empty"};
    EXPECT_THROW(SaveSystem::LoadAll<GameData>("Purses"), FileError);
    EXPECT_THROW(SaveSystem::Load<GameData>("Purses/a"), FileError);
    SaveSystem::Save("Purses/b", GameData{.gems = 2});
    SaveSystem::Save("Purses/a", GameData{.gems = 1});
    // Its name ends in .bad rather than .json, so LoadAll has to pass over it and return two
    // purses.
    game.GetEngine().GetFiles().Write("Purses/a.json.bad", "?");
    const auto purses = SaveSystem::LoadAll<GameData>("Purses");
    ASSERT_EQ(purses.size(), 2u);
    // Purse b was saved first, so finding the 1 of purse a here shows that the order of saving
    // does not decide.
    EXPECT_EQ(purses[0].gems, 1);
}

TEST(ChangeScene, DevelopersAloneBeginAnewAndLoseNothing)
{
    for (const bool isDeveloper : {false, true})
    {
        SCOPED_TRACE(isDeveloper);
        GameTest game{"Empty", {.HasDeveloperTools = isDeveloper}};
        Node::Create("Keys").Add<ChangeScene>();
        SaveSystem::Save("GameData", GameData{.gems = 3});
        game.GetEngine().GetFiles().Write("home.json", "{}"); // belongs to one of the shell's games
        game.GetEngine().Get<Input>().Post(KeyChange{Key::Shift, true});
        game.PressKey(Key::R);
        game.Advance(0.1);
        EXPECT_EQ(SaveSystem::Exists("GameData"), !isDeveloper);
        EXPECT_EQ(game.SavedFiles().contains("GameData.json.bad"), isDeveloper);
        EXPECT_TRUE(game.SavedFiles().contains("home.json"));
        // The test added this component by hand, so it is gone once the scene has been loaded
        // afresh.
        const bool hasRestarted = FindInScenes<ChangeScene>(Search::All) == nullptr;
        EXPECT_EQ(hasRestarted, isDeveloper);
    }
}
}
}
