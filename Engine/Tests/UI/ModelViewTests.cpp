/*
 * Checks that a view shows a copy of a node on a stage of its own, apart from the world. Show
 * makes the copy from a template and returns it; where the original is inactive, the tests switch
 * the copy on themselves. The outcome is judged by captured pixels, by the lists that Drawing
 * collects and by the view's first child, which is the stage.
 */
#include "Engine/UI/ModelView.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/Environment.h"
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
    // A view that is shown late in a frame is drawn before its first update.
    for (const char* const moment : {"at once", "a frame later"})
    {
        SCOPED_TRACE(moment);
        const Picture picture = engine.Get<Drawing>().Capture();
        // The canvas is scaled by 200 / 1080, so the view of 540 is 100 pixels wide and high. It
        // covers x from 50 to 150 and y from 150 to 250.
        const auto redAt = [&](int x, int y) { return picture.Pixels[4 * (y * picture.Size.x + x)]; };
        EXPECT_GT(redAt(100, 200), 100) << "in the middle of the view";
        EXPECT_EQ(redAt(100, 20), 0) << "below the view";
        engine.RunFrame();
    }
}

TEST(ModelView, ShowsWhatItWasGivenBeforeItsScreenOpened)
{
    Engine engine;
    Node& canvas = Node::Create("Canvas");
    canvas.SetActive(false);
    canvas.Add<Canvas>();
    Node& model = Node::Create("Ball");
    auto& view = Node::Create("View", &canvas).Add<ModelView>();
    const Node& shown = view.Show(Template<Node>(model));
    canvas.SetActive(true);
    engine.RunFrame();
    EXPECT_EQ(view.Model(), &shown);
    // Opening the screen must not set up a second stage beside the one that Show already needed.
    EXPECT_EQ(view.GetNode().ChildCount(), 1) << "one stage";
}

TEST(ModelView, NoTwoShareAStageAndAStageIsUsedAgain)
{
    Engine engine;
    Node& canvas = Node::Create("Canvas");
    canvas.Add<Canvas>();
    // Stages are told apart by their height in the world, so a height that turns up twice would
    // make the set smaller than the number of views.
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
    // The new view has to get the height of the destroyed one; a height never used before would
    // not be in the set.
    EXPECT_TRUE(heights.contains(heightOfNewStage()));
}

TEST(ModelView, ASceneFillsItInItsOwnLightAndIsDrawnAgainOnlyWhenItChanges)
{
    Engine engine({.ScreenSize = {200, 400}});
    Node& scene = Node::Create("Scene");
    scene.SetActive(false);
    Node::Create("Box", &scene).Add<MeshRenderer>().SetColor({1, 0, 0});
    Node::Create("Camera", &scene).Add<Camera>().GetNode().SetPosition({0, 0, -5});
    scene.Add<Environment>().SetSurroundings({.SkyTop = {0, 1, 0}, .SkyBottom = {0, 1, 0}});
    auto& view = Node::Create("View", &Node::Create("Canvas").Add<Canvas>().GetNode()).Add<ModelView>();
    view.Get<UIElement>()->SetSize({540, 540});
    Node& shown = view.Show(Template<Node>(scene));
    shown.SetActive(true);

    auto& drawing = engine.Get<Drawing>();
    const auto nextStage = [&]
    {
        engine.RunFrame();
        engine.RunFrame();
        return drawing.Collect().Stages.at(0);
    };
    // Offset 1 is the green byte of a pixel, and 200 is the width of the screen.
    const auto greenAt = [&](int x, int y) { return drawing.Capture().Pixels[4 * (y * 200 + x) + 1]; };
    const DrawList first = nextStage();
    EXPECT_EQ(greenAt(55, 245), 255) << "its sky, in the corner";
    EXPECT_EQ(greenAt(100, 200), 0) << "the box";
    // The scene's camera, sky and box belong to its stage, so none of them may turn up in what is
    // drawn for the world.
    EXPECT_EQ(Camera::Main(), nullptr);
    EXPECT_EQ(drawing.Collect().Surroundings, Surroundings());
    EXPECT_TRUE(drawing.Collect().Meshes.empty());

    // This moves the middle of the view by a few pixels and by fractions of one, so (100, 200)
    // still lies inside it for the last check.
    view.Get<UIElement>()->SetScreenPosition({101.3f, 203.7f});
    EXPECT_TRUE(LookAlike(nextStage(), first)) << "scrolled";
    shown.Child(0).SetLocalPosition({2, 0, 0});
    EXPECT_FALSE(LookAlike(nextStage(), first));
    // With the box moved aside, its old place shows the green sky.
    EXPECT_EQ(greenAt(100, 200), 255);
}
}
