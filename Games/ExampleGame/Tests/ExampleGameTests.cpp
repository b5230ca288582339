/*
 * Checks the game's assets, and that a greeter switched off in the middle of an answer does not
 * take it up again when switched on.
 */
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Engine.h"
#include "Engine/Scene/Node.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Shared/Scripts/Greeting/Greeter.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ExampleGameAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(ExampleGameAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(ExampleGameAnswers, ThatDuskCutsOffDoNotGoOnAtDawn)
{
    Engine engine;
    const auto answer = engine.Get<Assets>().Load<Shared::Greeter>("ExampleGame/Answer");
    engine.RunFrame();
    auto& greeter = Template<Shared::Greeter>{answer}.Instantiate();
    const Node& words = *greeter.GetNode().FindBelow("Words");
    constexpr int framesPerSecond = 60;
    // The second day shows that a greeter that was cut off once can still answer afresh.
    for (int day = 0; day < 2; ++day)
    {
        greeter.Answer();
        // 60 frames at 60 per second make one second, a third of the answer, so the words still
        // stand at full size.
        for (int frame = 0; frame < framesPerSecond; ++frame)
        {
            engine.RunFrame();
        }
        EXPECT_EQ(words.LocalScale().x, 1) << "an answer takes three seconds";

        // At dusk this greeter is switched off, and at dawn on again.
        greeter.GetNode().SetActive(false);
        engine.RunFrame();
        greeter.GetNode().SetActive(true);
        // Checked at once and again after a frame, since an answer that went on would show only
        // when a frame has run.
        EXPECT_EQ(words.LocalScale().x, 0);
        engine.RunFrame();
        EXPECT_EQ(words.LocalScale().x, 0);
    }
}
