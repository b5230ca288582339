#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* Shop = "UniversalBottomMetaBar/_shopButton";
constexpr const char* Progress = "UniversalBottomMetaBar/_progressButton";

// One frame apart. He aims before he sees what the first tap does.
void TapBoth(ShellTest& shell, const Spot& first, const Spot& second)
{
    for (const Vector2& pixel : {first.Look().Pixel, second.Look().Pixel})
    {
        shell.GetEngine().Get<Input>().Post(FingerDown{0, pixel});
        shell.GetEngine().Get<Input>().Post(FingerUp{0, pixel});
        shell.Advance(0.001);
    }
}

// The lowest first, without the bar and what only passes by.
std::string OpenScreens()
{
    std::string screens;
    for (const Canvas* const canvas : UISystem::Current().Canvases())
    {
        const auto* const root = canvas->Get<UIRootBase>();
        const UIHandle* const screen = root ? root->ShownHandle() : nullptr;
        if (screen && !screen->IsFloatedOnTop() && screen->Layer() != UILayer::Passing)
        {
            screens += canvas->GetNode().Name() + " ";
        }
    }
    return screens;
}
}

TEST(HastyTaps, OpenNothingBesideWhatIsStillLoading)
{
    const struct
    {
        std::vector<const char*> Way;
        const char* First;
        const char* Second;
        const char* Screens;
    } cases[] = {
        {{}, "UniversalBottomMetaBar/_avatarsButton", Shop, "PlayerCharacterCustomizationUI "},
        {{Progress},
         "MissionRoadUIRoot/_infoButton",
         "MissionRoadUIRoot/_infoButton",
         "MissionRoadUIRoot MissionRoadTutorialOverlayUI "},
        {{Progress}, "MissionRoadUIRoot/_infoButton", Shop, "MissionRoadUIRoot MissionRoadTutorialOverlayUI "},
        {{Shop, "ShopUI/LooksTab"}, "ShopUI/_facePack/_buyButton", Progress, "ShopUI ChestRewardsUI "},
        {{Shop}, "ShopUI/DailyGifts/SecondAd/Button", Progress, "ShopUI "},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(fmt::format("{} and {}", c.First, c.Second));
        ShellTest test{{.SavedState = R"("PremiumCurrency": 200)"}};
        test.Get<IUniversalBottomMetaBarController>().ShowUI();
        test.AwaitShown(Shop);
        for (const char* const step : c.Way)
        {
            test.Tap(step);
            test.Advance(1.5);
        }
        TapBoth(test, c.First, c.Second);
        test.Advance(2);
        EXPECT_EQ(OpenScreens(), c.Screens);
    }
}
}
