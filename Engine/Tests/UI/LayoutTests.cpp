/*
 * Checks where elements end up and how big they become under columns, rows, grids, anchors, canvas
 * scales and cameras. Where a test calls LayoutNow, the result has to stand without a frame; tests
 * that change the screen, the canvas mode or a camera's place run a frame first. The position of a
 * node is the middle of its element, while ScreenRect starts at the lower left corner, so the
 * expected numbers of the two differ by half a size.
 */
#include "Engine/Tests/UI/UIPlay.h"

#include "Engine/Content/Clone.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/LayoutGroup.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/WorldToUI.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta
{
namespace
{
class LayoutTest : public UIPlay
{
protected:
    static Vector2 PositionOf(const Node& node) { return Vector2(node.Position()); }
};

TEST_F(LayoutTest, RowsAreInPlaceAtOnceAfterLayoutNow)
{
    Column& list = Add<Column>("List", {100, 100}, {300, 400});
    list.SetAlignment({{0.5f, 1}}); // in the middle of the upper edge
    for (const char* name : {"a", "b", "c", "d"})
    {
        Add<Button>(name, {0, 0}, {200, 50}, &list.GetNode());
    }
    list.GetNode().Child(1).SetActive(false);

    // The middle of the upper edge lies at (250, 500). Rows of 50 put the middles of a, c and d at
    // 475, 425 and 375, as b is inactive and takes no room.
    list.Get<UIElement>()->LayoutNow();
    EXPECT_EQ(PositionOf(list.GetNode().Child(0)), Vector2(250, 475));
    EXPECT_EQ(PositionOf(list.GetNode().Child(2)), Vector2(250, 425));
    EXPECT_EQ(PositionOf(list.GetNode().Child(3)), Vector2(250, 375));
}

TEST_F(LayoutTest, AnchorsHoldAndStretchWhenTheParentGrows)
{
    // On an axis whose two anchors coincide the child keeps its size, and the offset of 10 counts
    // from the anchor to the child's matching edge: 10 + 15 = 25 at the left, 400 + 10 - 15 = 395
    // at the right. On a stretched axis the size grows with the parent, 30 + 300 = 330, and the
    // offset counts from the middle: 200 + 10 = 210.
    const struct
    {
        const char* Name;
        Anchors Hold;
        Vector2 Position; // of the child's middle, after the parent has grown by 300 x 100
        Vector2 Size;
    } cases[] = {
        {"lower left corner", {{0, 0}, {0, 0}}, {25, 35}, {30, 50}},
        {"upper right corner", {{1, 1}, {1, 1}}, {395, 185}, {30, 50}},
        {"upper edge", {{0, 1}, {1, 1}}, {210, 185}, {330, 50}},
        {"whole parent", {{0, 0}, {1, 1}}, {210, 110}, {330, 150}},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        UIElement& parent = *Add<Button>("Parent", {0, 0}, {100, 100}).Get<UIElement>();
        UIElement& child = Node::Create("Child", &parent.GetNode()).Add<UIElement>();
        child.SetAnchors(c.Hold);
        child.SetSize({30, 50});
        child.SetAnchoredPosition({10, 10});

        parent.SetSize({400, 200});
        EXPECT_EQ(PositionOf(child.GetNode()), c.Position);
        EXPECT_EQ(child.Size(), c.Size);
    }
}

TEST_F(LayoutTest, ARowSharesWhatItsFixedMembersLeave)
{
    Row& row = Add<Row>("Row", {0, 0}, {400, 100});
    row.SetSpacing(10);
    UIElement& fixed = *Add<Image>("Fixed", {0, 0}, {100, 60}, &row.GetNode()).Get<UIElement>();
    fixed.SetMargin({.Left = 5, .Right = 5});
    for (const float share : {1, 2})
    {
        UIElement& growing = *Add<Image>("Growing", {0, 0}, {0, 40}, &row.GetNode()).Get<UIElement>();
        growing.SetGrowth(share);
    }

    row.Get<UIElement>()->LayoutNow();
    // The fixed member takes 100, its margins 10 and the two gaps 20, which leaves 270. The second
    // member starts at 5 + 100 + 5 + 10 = 120, the third at 120 + 90 + 10 = 220. Heights are kept
    // and centred in the row: (100 - 60) / 2 = 20.
    const auto place = [&](int child) { return row.GetNode().Child(child).Get<UIElement>()->ScreenRect(); };
    EXPECT_EQ(place(0), (Rect{{5, 20}, {100, 60}}));
    EXPECT_EQ(place(1), (Rect{{120, 30}, {90, 40}})) << "a third of the 270 that are left";
    EXPECT_EQ(place(2), (Rect{{220, 30}, {180, 40}})) << "two thirds";
}

TEST_F(LayoutTest, TooLittleRoomInARowBreaksItsLongestText)
{
    Row& row = Add<Row>("Row", {0, 0}, {600, 0});
    Add<Image>("Fixed", {0, 0}, {200, 10}, &row.GetNode());
    Add<Text>("Short", {0, 0}, {0, 0}, &row.GetNode()).Set("New");
    Add<Text>("Long", {0, 0}, {0, 0}, &row.GetNode()).Set("This is much more than what fits into one line");

    row.Get<UIElement>()->LayoutNow();
    const auto size = [&](int child) { return row.GetNode().Child(child).Get<UIElement>()->Size(); };
    // A width of 0 asks for the size without a limit, so the short text has to keep its one line.
    EXPECT_EQ(size(1), row.GetNode().Child(1).Get<Text>()->ContentSize(0));
    EXPECT_FLOAT_EQ(size(0).x + size(1).x + size(2).x, 600);
    EXPECT_GT(size(2).y, 2.5f * size(1).y) << "at least three lines";
    // The row began with a height of 0 and takes that of its highest member.
    EXPECT_EQ(row.Get<UIElement>()->Size().y, size(2).y);
}

TEST_F(LayoutTest, ATextIsNotBrokenForARoundingError)
{
    Text& text = Add<Text>("Label", {0, 0}, {0, 0});
    text.Set("Not really");
    const Vector2 size = text.ContentSize(0);
    // What a row that has taken its width from the text may hand back, after adding its padding and taking it off.
    EXPECT_EQ(text.ContentSize(size.x - 0.001f), size);
    // Five pixels less is a real lack of room, which the tolerance must not cover up.
    EXPECT_GT(text.ContentSize(size.x - 5).y, size.y);
}

TEST_F(LayoutTest, AGridIsAsHighAsItsRowsNeed)
{
    GridLayout& grid = Add<GridLayout>("Grid", {0, 0}, {250, 0});
    for (int i = 0; i < 5; ++i)
    {
        Add<Image>("Cell", {0, 0}, {1, 1}, &grid.GetNode());
    }

    grid.Get<UIElement>()->LayoutNow();
    EXPECT_EQ(grid.Get<UIElement>()->Size(), Vector2(250, 300)) << "three rows, since two cells of 100 fit into each";
    // Two columns of 100 leave 50 of the 250, half of it on either side, so the middles lie at 25
    // + 50 = 75 and at 175. The fifth cell is alone at the left of the lowest row.
    EXPECT_EQ(PositionOf(grid.GetNode().Child(1)), Vector2(175, 250));
    EXPECT_EQ(PositionOf(grid.GetNode().Child(4)), Vector2(75, 50));
}

TEST_F(LayoutTest, OverlayPositionsArePixelsOnEveryScreen)
{
    const UIElement& corner = *Add<Button>("Corner", {0, 0}, {100, 100}).Get<UIElement>();
    // Without a matched height the smaller ratio to 1080 x 1920 counts: 2160 x 1920 gives 2 and 1,
    // hence 1. With 0 the width decides alone, hence 2.
    const struct
    {
        Vector2Int Screen;
        std::optional<float> MatchedHeight; // 0: only the width counts
        float Scale;
    } cases[] = {{{540, 960}, {}, 0.5f}, {{1080, 2400}, {}, 1}, {{2160, 1920}, {}, 1}, {{2160, 1920}, 0, 2}};
    for (const auto& c : cases)
    {
        Game.Get<Screen>().Size = c.Screen;
        Root.SetMatchedHeight(c.MatchedHeight);
        Game.RunFrame();
        EXPECT_FLOAT_EQ(Root.ScaleFactor(), c.Scale);
        EXPECT_EQ(corner.ScreenRect(), (Rect{{0, 0}, Vector2(100 * c.Scale)}));
        EXPECT_EQ(PositionOf(corner.GetNode()), Vector2(50 * c.Scale));
        EXPECT_EQ(Root.Get<UIElement>()->Size() * c.Scale, Vector2(c.Screen));
    }
}

TEST_F(LayoutTest, ACopyKeepsItsAnchoredPositionOrTheWorldPoseItIsGiven)
{
    const Button& original = Add<Button>("Icon", {10, 20}, {100, 100});
    UIElement& panel = *Add<Button>("Panel", {500, 500}, {300, 300}).Get<UIElement>();
    // The copy keeps its offset of (10, 20), now from the panel's corner at (500, 500).
    EXPECT_EQ(Clone(original, &panel.GetNode()).Get<UIElement>()->ScreenRect().Min, Vector2(510, 520));
    const Node& placed = Clone(original.GetNode(), &panel.GetNode(), Pose{{900, 900, 0}});
    EXPECT_EQ(PositionOf(placed), Vector2(900));
    // The given pose has to outlast a change of the panel's size, not just the cloning.
    panel.SetSize({400, 400});
    EXPECT_EQ(PositionOf(placed), Vector2(900));
}

TEST_F(LayoutTest, BeforeACameraTheUILooksAndFeelsTheSame)
{
    Button& button = Add<Button>("Button", {100, 200}, {300, 80});
    Node& view = Node::Create("View");
    view.SetPosition({3, 4, 5});
    view.SetRotation(FromEuler(20, 130, 0));
    const Camera& camera = view.Add<Camera>();
    Root.SetMode(CanvasMode::Camera);

    for (const float distance : {1.0f, 50.0f})
    {
        Root.SetPlaneDistance(distance);
        Game.RunFrame();
        EXPECT_NEAR(camera.WorldToScreen(button.GetNode().Position()).z, distance, 1e-3);
        const Rect rect = button.Get<UIElement>()->ScreenRect();
        EXPECT_NEAR(glm::distance(rect.Min, Vector2(100, 200)), 0, 0.1);
        EXPECT_NEAR(glm::distance(rect.Size, Vector2(300, 80)), 0, 0.1);
        // The button ends at 200 + 80 = 280, so these two touches lie on either side of its upper
        // edge.
        EXPECT_TRUE(Game.Get<UISystem>().HitTest({101, 279}));
        EXPECT_FALSE(Game.Get<UISystem>().HitTest({101, 282}));
    }
}

TEST_F(LayoutTest, AnchoredToTheWorldAnElementIsWhereTheCameraSeesItsTarget)
{
    Node& view = Node::Create("View");
    const Camera& camera = view.Add<Camera>();
    Node& target = Node::Create("Target");
    target.SetPosition({1, 2, 10});
    WorldAnchor& tag = Add<WorldAnchor>("Tag", {0, 0}, {100, 100});
    tag.Follow(target, Axis::Up);
    const Vector3 aboveTarget{1, 3, 10};

    // The camera moves after Follow was called, so the frame has to work with its new place.
    view.SetPosition({0, 1, 0});
    Game.RunFrame();
    const Vector2 seen(camera.WorldToScreen(aboveTarget));
    EXPECT_EQ(PositionOf(tag.GetNode()), seen);
    const UIElement& screen = *Root.Get<UIElement>();
    // WorldToElement answers in units of the canvas, so the pixels are divided by the scale.
    EXPECT_NEAR(glm::distance(WorldToElement(camera, aboveTarget, screen), seen / Root.ScaleFactor()), 0, 0.01);
}
}
}
