/*
 * Works the developer's cheat menu as a user would and checks the choice of pages, typing into
 * fields, playing sounds, noting remote values and asking for a rating. Developer starts the shell
 * with developer tools and opens the menu in its constructor, so a test can begin with Choose. A
 * page has to be chosen before its controls are used.
 */
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Audio/AudioSourceSwitch.h"
#include "Engine/Files/Preferences.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
class Developer : public ShellTest
{
public:
    Developer() : ShellTest({.Engine = {.HasDeveloperTools = true}})
    {
        PressKey(Key::Q);
        AwaitShown("Cheats/_cheatPagesDropdown");
        // Choose looks for its page among the options, so they must be there before a test goes
        // on.
        Await([] { return !Pages().Options().empty(); }, "there are pages");
    }

    // Looked up anew at each call, and only valid while the menu exists.
    static Dropdown& Pages() { return *UISystem::Find("Cheats/_cheatPagesDropdown")->Get<Dropdown>(); }

    // Opens the list, scrolls to the page's line and taps it. The page must be one of the options,
    // because its index there picks the line: the option at index 2 is child 3.
    void Choose(const std::string& page)
    {
        Tap(Pages().GetNode());
        ScrollView& lines = *Pages().GetNode().GetBelow<ScrollView>(Search::Active);
        const auto index = std::ranges::find(Pages().Options(), page) - Pages().Options().begin();
        // The first child is the lines' template.
        const Node& line = lines.Content().GetNode().Child(static_cast<int>(index) + 1);
        // A line further down has to be scrolled into view before it can be tapped.
        lines.SetPositionTo(*line.Get<UIElement>());
        Tap(line);
    }
};

TEST(CheatsPages, AreChosenFromTheListByTouch)
{
    Developer developer;
    EXPECT_GE(Developer::Pages().Options().size(), 6u) << "with few pages, this test would check little";
    for (const std::string& page : Developer::Pages().Options())
    {
        developer.Choose(page);
        EXPECT_EQ(Developer::Pages().ChosenOption(), page);
    }
}

TEST(CheatsPages, WhatIsTypedIntoAFieldIsNoCommand)
{
    constexpr Key coinsKey = Key::Digit1, menuKey = Key::Q;
    Developer developer;
    developer.Choose("Pets");
    developer.Tap("Pets/_petIdInput");
    // While the field has the focus, neither key may act: no coins are added, and Q does not close
    // the menu.
    developer.PressKey(coinsKey);
    developer.PressKey(menuKey);
    developer.Advance(1);
    EXPECT_TRUE(developer.IsShown("Pets/_petIdInput"));
    EXPECT_EQ(developer.State().SoftCurrency, 0);

    // Enter ends the typing, after which the same key is a command again.
    developer.PressKey(Key::Enter);
    developer.PressKey(coinsKey);
    EXPECT_EQ(developer.State().SoftCurrency, 1000) << "what one press gives";
}

TEST(CheatsPages, SoundsAreTriedOutAlsoWhileThePlayerHasSwitchedThemOff)
{
    Developer developer;
    // Sounds are turned off in both places, the player's setting and the engine's switch, and the
    // page must still play at full volume.
    developer.Get<ISoundsController>().SetSoundsEnabled(false);
    developer.GetEngine().Get<AudioSourceSwitch>().IsOn = false;
    developer.Choose("Sounds");
    developer.Tap("Sounds/_playButton");
    const AudioPlay& sound = developer.GetEngine().Get<Audio>().Plays().back();
    // Makes sure that the last sound played is one from the page.
    EXPECT_TRUE(sound.Source.contains("Sounds")) << sound.Source;
    EXPECT_EQ(sound.Volume, 1);
}

TEST(CheatsPages, RemoteValuesKeepWhatTheDeveloperNotesForEachKey)
{
    Developer developer;
    developer.Choose("Remote values");
    const auto find = [](const std::string& path) { return UISystem::Find("Remote values/" + path); };
    const auto press = [&](const std::string& button) { find(button)->Get<Button>()->Click(); };
    constexpr int text = 0, number = 1; // in the dropdown
    // Uses the same key each time, so a text and a number stand side by side under "speed".
    const auto create = [&](int type, const char* input, const std::string& value)
    {
        find("_typeDropdown")->Get<Dropdown>()->Set(type);
        find("_keyInput")->Get<InputField>()->Set("speed");
        find(input)->Get<InputField>()->Set(value);
        press("_createButton");
    };
    create(text, "_createdInputs/_textInput", "fast");
    create(number, "_createdInputs/_numberInput", "2.5");
    create(number, "_createdInputs/_numberInput", "-"); // not a number, so it changes nothing
    EXPECT_EQ(developer.TextOf("speed/_valueLabel"), "Text: fast\nNumber: 2.50");

    press("speed/_editButton");
    find("speed/_numberInput")->Get<InputField>()->Set("."); // not a number, so it changes nothing
    find("speed/_textInput")->Get<InputField>()->Set("slow");
    press("speed/_saveButton");
    // The text is saved although the number beside it was invalid; that one keeps its old value.
    EXPECT_EQ(developer.TextOf("speed/_valueLabel"), "Text: slow\nNumber: 2.50");

    // Removes the key with both its values, so the stored groups are empty again.
    press("speed/_deleteButton");
    EXPECT_EQ(developer.GetEngine().GetPreferences().GetText("Corvalenta.Application.FirebaseSDK.Cheats.Overrides"),
              R"({"StringEntries":{},"DoubleEntries":{},"BoolEntries":{}})");
}

TEST(CheatsPages, TheQuestionForARatingWaitsBelowTheMenu)
{
    Developer developer;
    developer.Choose("Rating");
    developer.Tap("Rating/_refreshButton");
    // Closes the menu, which has covered the question until now, so that its button can be tapped.
    developer.PressKey(Key::Q);
    developer.Tap("AppRatingFlow/_yesButton");
    developer.AwaitShown("AppRatingFlow/_star1");
}
}
}
