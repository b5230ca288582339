#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/UI/Dropdown.h"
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
        Await([] { return !Pages().Options().empty(); }, "there are pages");
    }

    static Dropdown& Pages() { return *UISystem::Find("Cheats/_cheatPagesDropdown")->Get<Dropdown>(); }

    void Choose(const std::string& page)
    {
        Tap(Pages().GetNode());
        ScrollView& lines = *Pages().GetNode().GetBelow<ScrollView>(Search::Active);
        const auto index = std::ranges::find(Pages().Options(), page) - Pages().Options().begin();
        // The first child is the lines' template.
        const Node& line = lines.Content().GetNode().Child(static_cast<int>(index) + 1);
        lines.SetPositionTo(*line.Get<UIElement>());
        Tap(line);
    }
};

TEST(CheatsPages, AreChosenFromTheListByTouch)
{
    Developer developer;
    EXPECT_GE(Developer::Pages().Options().size(), 6u);
    for (const std::string& page : Developer::Pages().Options())
    {
        developer.Choose(page);
        EXPECT_EQ(Developer::Pages().ChosenOption(), page);
    }
}

TEST(CheatsPages, WhatIsTypedIntoAFieldIsNoCommand)
{
    Developer developer;
    developer.Choose("Pets");
    developer.Tap("Pets/_petIdInput");
    developer.PressKey(Key::Digit1);
    developer.PressKey(Key::Q);
    developer.Advance(1);
    EXPECT_TRUE(developer.IsShown("Pets/_petIdInput"));
    EXPECT_EQ(developer.State().SoftCurrency, 0);

    developer.PressKey(Key::Enter);
    developer.PressKey(Key::Digit1);
    EXPECT_EQ(developer.State().SoftCurrency, 1000);
}

TEST(CheatsPages, TheQuestionForARatingWaitsBelowTheMenu)
{
    Developer developer;
    developer.Choose("Rating");
    developer.Tap("Rating/_refreshButton");
    developer.PressKey(Key::Q);
    developer.Tap("AppRatingFlow/_yesButton");
    developer.AwaitShown("AppRatingFlow/_star1");
}
}
}
