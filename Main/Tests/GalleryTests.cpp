#include "Engine/Content/Loading.h"
#include "Engine/Input/Input.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"

#include <gtest/gtest.h>

namespace Corvalenta::Main
{
namespace
{
TEST(MainAssets, AllOfThemWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(Gallery, APopupIsOpenedAndClosedByTaps)
{
    Engine game;
    const auto run = [&game](int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            game.RunFrame();
        }
    };
    const auto tap = [&](const char* path)
    {
        const UIElement* element = UISystem::Find(path);
        ASSERT_TRUE(element) << path;
        game.Get<Input>().Post(FingerDown{0, element->ScreenCenter()});
        game.Get<Input>().Post(FingerUp{0, element->ScreenCenter()});
        run(30);
    };
    [](CancellationToken) -> Task<> { co_await LoadScene("Gallery", SceneRole::Active); }({}).Forget();
    run(3);
    for (int i = 0; i < 2; ++i)
    {
        tap("Gallery/_popupButton");
        tap("Popup/_closeButton");
        EXPECT_FALSE(UISystem::Find("Popup/_closeButton"));
    }
}
}
}
