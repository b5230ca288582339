#include "Engine/UI/ModelView.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Engine.h"
#include "Engine/UI/Canvas.h"

#include <set>

#include <gtest/gtest.h>

namespace Corvalenta
{
TEST(ModelView, ShowsAModelThatTheWorldDoesNot)
{
    Engine engine({.ScreenSize = {200, 400}});
    Node& canvas = Node::Create("Canvas");
    canvas.Add<Canvas>();
    Node& original = Node::Create("Ball");
    original.Add<MeshRenderer>().SetColor({1, 0, 0});
    original.SetActive(false);

    auto& view = Node::Create("View", &canvas).Add<ModelView>();
    view.Get<UIElement>()->SetSize({540, 540});
    view.Show(Template<Node>(original)).SetActive(true);
    view.Fit();
    engine.RunFrame();
    engine.RunFrame();

    const Picture picture = engine.Get<Drawing>().Capture();
    const auto redAt = [&](int x, int y) { return picture.Pixels[4 * (y * picture.Size.x + x)]; };
    EXPECT_GT(redAt(100, 200), 100) << "in the middle of the view";
    EXPECT_EQ(redAt(100, 20), 0) << "below the view";
}

TEST(ModelView, NoTwoShareAStageAndAStageIsUsedAgain)
{
    Engine engine;
    Node& canvas = Node::Create("Canvas");
    canvas.Add<Canvas>();
    const auto heightOfNewStage = [&]
    { return Node::Create("View", &canvas).Add<ModelView>().GetNode().Child(0).Position().y; };
    std::set<float> heights;
    for (int i = 0; i < 100; ++i)
    {
        heights.insert(heightOfNewStage());
    }
    EXPECT_EQ(heights.size(), 100u);

    Destroy(canvas.Child(7));
    engine.RunFrame();
    EXPECT_TRUE(heights.contains(heightOfNewStage()));
}
}
