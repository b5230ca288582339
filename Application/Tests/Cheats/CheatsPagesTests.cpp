#include "Engine/Testing/GameTest.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
TEST(CheatsPages, OpenInTheRunningApplication)
{
    GameTest game{{}, {.HasDeveloperTools = true}};
    game.AwaitShown("UserConsentAcceptTermsUI/_acceptAllButton", 20);
    game.PressKey(Key::Q);
    game.AwaitShown("Cheats/_cheatPagesDropdown");
    auto& pages = *UISystem::Find("Cheats/_cheatPagesDropdown")->Get<Dropdown>();
    game.Await([&] { return !pages.Options().empty(); }, "there are pages");
    EXPECT_GE(pages.Options().size(), 6u);
    for (int i = 0; i < static_cast<int>(pages.Options().size()); ++i)
    {
        pages.Set(i);
        game.Advance(0.3);
    }
}
}
