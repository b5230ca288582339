/*
 * Taps through the debug menu as a developer would and checks the effects on gems, units and
 * scenes. `PrototypeTest` starts a scene with the menu, while a plain `GameTest` of the same scene
 * must not show it.
 */
#include "Engine/Input/Input.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/UI/InputField.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Units/NPC.h"
#include "Legacy/Tests/PrototypeTest.h"

#include <gtest/gtest.h>

namespace Corvalenta::Legacy
{
TEST(DebugMenu, IsInEveryPrototypeForDevelopersOnly)
{
    constexpr const char* toggle = "DebugMenu/_toggleButton";
    for (const char* scene : {"Hexa", "SandBox", "Slide", "Scenes/Home Legacy"})
    {
        SCOPED_TRACE(scene);
        PrototypeTest game{scene};
        // Counted from the amount at the start, so the check does not depend on what a prototype
        // begins with.
        const int gems = PrototypeTest::Gems();
        game.Tap(toggle);
        game.Tap("DebugMenu/_gemsButton");
        EXPECT_EQ(PrototypeTest::Gems(), gems + 100) << "what the button gives";
        game.Tap("DebugMenu/_nextCharacterButton");
        game.Tap("DebugMenu/_nextPropButton");
        const std::size_t units = FindAllInScenes<NPC>(Search::Active).size();
        game.Tap("DebugMenu/_petButton");
        game.Advance(2);
        EXPECT_EQ(FindAllInScenes<NPC>(Search::Active).size(), units + (PlayerController::Instance() ? 1 : 0))
            << "a companion comes only where there is a `PlayerController`";

        // A new scene has a `DebugMenu` of its own, so a search by name would prove nothing. This
        // reference becomes false once the old node is destroyed.
        const Ref<Node> before = FindNode("DebugMenu");
        ASSERT_TRUE(before);
        game.Tap("DebugMenu/_resetSceneButton");
        game.Advance(1);
        EXPECT_FALSE(before) << "The scene did not begin anew.";

        // Shift is posted as pressed and not released, so it is still held when R comes.
        game.GetEngine().Get<Input>().Post(KeyChange{Key::Shift, true});
        game.PressKey(Key::R);
        game.Advance(1);
        EXPECT_EQ(PrototypeTest::Gems(), 0) << "The player did not begin anew.";
    }

    GameTest game{"Hexa"};
    game.Advance(0.5);
    EXPECT_FALSE(game.IsShown(toggle));
}

TEST(DebugMenu, LoadsTheSceneThatIsTyped)
{
    PrototypeTest game{"Hexa"};
    game.ExpectError("Slides");
    game.Tap("DebugMenu/_toggleButton");
    // No scene is called "Slides": the error announced above is reported and "Hexa" stays active.
    // The second name then loads, which shows that the menu still works after a failure.
    for (const auto& [typed, shown] : {std::pair{"Slides", "Hexa"}, {"Slide", "Slide"}})
    {
        game.Tap("DebugMenu/_sceneInput");
        FindNode("_sceneInput")->Get<InputField>()->Set(typed);
        game.Tap("DebugMenu/_loadSceneButton");
        game.Advance(1);
        EXPECT_EQ(Scene::Active().Name(), shown);
    }
}

TEST(DebugMenu, SaysWhatTheToolkitCannotDo)
{
    PrototypeTest game{"Hexa"};
    game.ExpectError("\"Delete saves\" is not supported");
    game.Tap("DebugMenu/_toggleButton");
    game.Tap("DebugMenu/_deleteSavesButton");
    EXPECT_EQ(game.TextOf("DebugMenu/_deleteSavesButton"), "Not supported");
}
}
