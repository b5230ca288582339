/*
 * Drives the cheat menu through posted key and finger events and reads back which page its
 * dropdown shows. The fixture owns the recording platform, the engine with developer tools and the
 * container. The test fills and builds the container before it runs the first frames, and from
 * then on each press or tap is followed by frames in which it can take effect. A second test uses
 * an engine with default options and expects the container to refuse the controller.
 */
#include "Application/Scripts/Cheats/CheatsInstaller.h"
#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Application/Scripts/Sounds/SoundsInstaller.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Input/Input.h"
#include "Engine/Platform/RecordingPlatform.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/UISystem.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
namespace
{
class Cheats : public testing::Test
{
protected:
    void Run(int frames = 30)
    {
        for (int i = 0; i < frames; ++i)
        {
            Game.RunFrame();
        }
    }
    void PressQ()
    {
        // Down and up are posted in separate runs of frames, so each call is one full press and
        // leaves the key released for the next call.
        Game.Get<Input>().Post(KeyChange{Key::Q, true});
        Run();
        Game.Get<Input>().Post(KeyChange{Key::Q, false});
        Run();
    }
    void Tap(const char* path)
    {
        const UIElement* const element = UISystem::Find(path);
        // A failed assertion leaves only this helper; the test that called it runs on.
        ASSERT_TRUE(element) << path;
        Game.Get<Input>().Post(FingerDown{0, element->ScreenCenter()});
        Game.Get<Input>().Post(FingerUp{0, element->ScreenCenter()});
        Run();
    }
    static std::string Page()
    {
        const UIElement* const pages = UISystem::Find("Cheats/_cheatPagesDropdown");
        return pages ? pages->Get<Dropdown>()->ChosenOption() : "closed";
    }

    // Declared before the engine, whose initializer uses it, since members are initialized in the
    // order of their declaration.
    std::shared_ptr<RecordingPlatform> Platform = std::make_shared<RecordingPlatform>();
    Engine Game{{.Platform = Platform, .HasDeveloperTools = true}};
    ContainerPtr Services = Container::Create();
};

TEST_F(Cheats, TheMenuOpensWithThePageThatWasPinned)
{
    Services->BindInstance(Game.GetClock());
    Services->Install<CheatsInstaller>();
    Services->Install<SoundsInstaller>();
    Services->Build();
    Run();
    EXPECT_EQ(Page(), "closed");

    LogWarning("Something odd");
    PressQ();
    EXPECT_EQ(Page(), "Console");
    EXPECT_TRUE(UISystem::Find("Console/ConsoleCheatsMessage"));
    Tap("Console/_copyButton");
    // In the copied text, ".$" and the place in the code follow each message.
    EXPECT_TRUE(Platform->Clipboard.starts_with("Something odd.$")) << Platform->Clipboard;

    UISystem::Find("Cheats/_cheatPagesDropdown")->Get<Dropdown>()->Set(1);
    EXPECT_EQ(Page(), "Sounds");
    Tap("Cheats/_pinToggle");
    // This press closes the menu and the next one opens it again, so the page has to outlast the
    // closing.
    PressQ();
    EXPECT_EQ(Page(), "closed");
    PressQ();
    EXPECT_EQ(Page(), "Sounds");
}

TEST(CheatsOfPlayers, AreNotThere)
{
    const Engine engine;
    const ContainerPtr services = Container::Create();
    services->Install<CheatsInstaller>();
    services->Build();
    EXPECT_THROW(services->Resolve<ICheatsController>(), ContainerError);
}
}
}
