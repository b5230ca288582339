/*
 * Builds small scenes from nodes and components in an engine without a window and checks what is
 * drawn of them. `Add` makes the things, `Collect` tells which meshes would be drawn, and
 * `Capture` gives the finished pixels. The engine belongs to the fixture, so each test begins with
 * a new one.
 */
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Drawing/ModelRenderer.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Engine.h"
#include "Engine/Math/Quaternion.h"

#include <gtest/gtest.h>

#include <set>

namespace Corvalenta
{
namespace
{
class DrawingTest : public testing::Test
{
protected:
    template <class T>
    T& Add(Vector3 place = Vector3(0))
    {
        // Each component gets a node of its own, so that moving, switching off or destroying one
        // leaves the others as they are.
        T& component = Node::Create("Thing").Add<T>();
        component.GetNode().SetPosition(place);
        return component;
    }

    std::size_t DrawnMeshCount() { return Game.Get<Drawing>().Collect().Meshes.size(); }

    Engine Game{{.ScreenSize = {200, 300}}};
};

TEST_F(DrawingTest, ASceneIsDrawnWithoutAWindowAndWithoutErrors)
{
    // Whatever is logged while the scene is built and drawn fails the test, even if the picture
    // looks right.
    const Subscription errors =
        Game.Logged.Subscribe([](const LogEntry& entry) { ADD_FAILURE() << "logged: " << entry.Text; });
    Add<Camera>({0, 5, -10}).GetNode().SetRotation(FromEuler(25, 0, 0));
    Add<MeshRenderer>().SetColor({1, 0.3f, 0.2f});
    Add<MeshRenderer>({2, 0, 0}).SetTint({1, 1, 1, 0.5f});
    Add<WorldText>({0, 2, 0}).SetText("Lv 12 <sprite name=\"Coin\">");

    const Picture picture = Game.Get<Drawing>().Capture();
    EXPECT_EQ(picture.Size, Vector2Int(200, 300));
    std::set<std::uint32_t> colors;
    for (std::size_t i = 0; i < picture.Pixels.size(); i += 4)
    {
        // Packs red, green and blue into one number and leaves alpha out, so that the set counts
        // different colors. The bytes 1, 2, 3 become 0x010203. An empty or evenly filled picture
        // would give a single entry.
        colors.insert(picture.Pixels[i] << 16 | picture.Pixels[i + 1] << 8 | picture.Pixels[i + 2]);
    }
    EXPECT_GT(colors.size(), 100u) << "of sky, light and shadow";
}

// What an opaque screen hides is left out. That must never be seen.
TEST_F(DrawingTest, TheWorldShowsWhereverAScreenLetsItThrough)
{
    // Spans exactly the screen of 200 by 300, from 100 - 100 = 0 to 200 and from 150 - 150 = 0 to
    // 300. Each case changes one property, which is enough to open the lower left corner or make
    // it translucent.
    const Shape whole{.Center = {100, 150}, .HalfSize = {100, 150}, .Top = Color::Black, .Bottom = Color::Black};
    const struct
    {
        const char* Name;
        void (*Change)(Shape&);
        bool ShowsWorld;
    } cases[] = {
        {"opaque", [](Shape&) {}, false},
        {"fading", [](Shape& shape) { shape.Bottom.A = 0.5f; }, true},
        {"sliding in", [](Shape& shape) { shape.Center.x += 5; }, true},
        {"growing", [](Shape& shape) { shape.Up.y = 0.9f; }, true},
        {"round", [](Shape& shape) { shape.Radius = 40; }, true},
    };
    Add<Camera>();
    Shape cover;
    // The callback refers to `cover` and adds it to each new frame, so one registration serves all
    // cases.
    Game.Get<Drawing>().OnDraw([&](DrawList& frame) { frame.Canvases.push_back({.Shapes = {{cover}, {}}}); });
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // Starts from the whole shape again, so that the changes of earlier cases do not add up.
        cover = whole;
        c.Change(cover);
        // The first four bytes are the lower left pixel, and index 2 is its blue. Moving the shape
        // by 5 uncovers the left edge, for example, while the black cover leaves the blue at 0.
        EXPECT_EQ(Game.Get<Drawing>().Capture().Pixels[2] > 20, c.ShowsWorld) << "the blue of the lower left corner";
    }
}

TEST_F(DrawingTest, OnlyWhatIsActiveIsDrawn)
{
    Node& first = Add<MeshRenderer>().GetNode();
    Add<MeshRenderer>();
    // A component can be switched off by itself, as here, or along with its node, as below. Both
    // must keep the mesh out of the frame.
    Add<MeshRenderer>().SetEnabled(false);
    EXPECT_EQ(DrawnMeshCount(), 2u);
    first.SetActive(false);
    EXPECT_EQ(DrawnMeshCount(), 1u);
    // The node is made active again before it is destroyed, so the count would be 2 if the
    // destroyed one were still drawn.
    first.SetActive(true);
    Destroy(first);
    Game.RunFrame();
    EXPECT_EQ(DrawnMeshCount(), 1u);
}

TEST_F(DrawingTest, BoundsFollowTheNode)
{
    MeshRenderer& cube = Add<MeshRenderer>({1000, 0, 0});
    cube.GetNode().SetLocalScale({0.1f, 2, 3});
    EXPECT_EQ(cube.WorldBounds().Size(), Vector3(0.1f, 2, 3));

    Node& child = Node::Create("Child", &cube.GetNode());
    // The parts are placed in the space of the child, which inherits the scale (0.1, 2, 3) of the
    // cube.
    child.Add<ModelRenderer>().SetParts({{.Center = {0, 1, 0}}, {.Shape = Primitive::Capsule, .Center = {0, 2, 0}}});
    Add<WorldText>({1000, 20, 0}).GetNode().SetParent(&child); // texts do not count
    const Bounds all = RendererBounds(cube.GetNode());
    // The lower limits come from the cube itself: half of its scale is (0.05, 1, 1.5) around
    // (1000, 0, 0).
    EXPECT_EQ(all.Min(), Vector3(1000 - 0.05f, -1, -1.5f));
    EXPECT_EQ(all.Max(), Vector3(1000 + 0.05f, 6, 1.5f)) << "the capsule's top at 3, in a node twice as high";
    // Without a renderer there is nothing to enclose, and the result has no size instead of limits
    // turned inside out.
    EXPECT_EQ(RendererBounds(Node::Create("Empty")).Size(), Vector3(0));
}
}
}
