/*
 * Checks that the assets load, then drives the Gallery scene in a small engine through posted
 * finger events. Each test gets a fresh engine from the fixture, which starts loading the scene
 * and runs three frames. Everything after that goes through Tap(), which runs enough frames for
 * the result to be looked at.
 */
#include "Engine/Content/Loading.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Input/Input.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"

#include <gtest/gtest.h>

#include <set>

namespace Corvalenta::Main
{
namespace
{
TEST(MainAssets, AllOfThemWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

class GalleryTest : public testing::Test
{
protected:
    GalleryTest()
    {
        // The lambda captures nothing, because a coroutine that outlives its temporary lambda
        // would find the captures gone.
        [](CancellationToken) -> Task<> { co_await LoadScene("Gallery", SceneRole::Active); }({}).Forget();
        Run(3);
    }

    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            Game.RunFrame();
        }
    }

    void Tap(const char* path)
    {
        const UIElement* element = UISystem::Find(path);
        // Ends only Tap(), not the calling test, and keeps the null pointer from being used below.
        ASSERT_TRUE(element) << path;
        Game.Get<Input>().Post(FingerDown{0, element->ScreenCenter()});
        Game.Get<Input>().Post(FingerUp{0, element->ScreenCenter()});
        Run(30);
    }

    Engine Game{{.ScreenSize = {270, 480}}};
};

TEST_F(GalleryTest, APopupIsOpenedAndClosedByTaps)
{
    // The second round shows that a closed popup can be opened again.
    for (int i = 0; i < 2; ++i)
    {
        Tap("Gallery/_popupButton");
        Tap("Popup/_closeButton");
        EXPECT_FALSE(UISystem::Find("Popup/_closeButton"));
    }
}

TEST_F(GalleryTest, EveryPageIsDrawnWithoutErrors)
{
    const Subscription errors =
        Game.Logged.Subscribe([](const LogEntry& entry) { ADD_FAILURE() << "logged: " << entry.Text; });
    std::set<std::vector<std::uint8_t>> pictures;
    for (const char* page : {"Tabs/A", "Tabs/B", "Tabs/C", "Tabs/D"})
    {
        Tap(page);
        pictures.insert(Game.Get<Drawing>().Capture().Pixels);
    }
    // The set merges equal pictures, so two tabs that look the same would leave 3.
    EXPECT_EQ(pictures.size(), 4u);
}
}
}
