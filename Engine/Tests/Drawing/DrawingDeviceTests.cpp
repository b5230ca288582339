/*
 * Draws small frames in a hidden window and checks the colors of chosen pixels. A test fills the
 * shared `Frame` with canvases, meshes, cameras or stages, `Draw` renders it and stores the
 * picture, and `At` turns pixels of that picture into letters, so that one string compares many
 * places. `At` therefore needs a `Draw` before it. `Frame` keeps its content between draws, so a
 * test can change a detail and draw again.
 */
#include "Engine/Drawing/CameraLens.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Testing/ProcessorTime.h"
#include "Engine/Window/Window.h"

#include <glm/gtc/matrix_transform.hpp>
#include <gtest/gtest.h>

#include <string>

namespace Corvalenta
{
namespace
{
constexpr Color Red{1, 0, 0};
constexpr Color Green{0, 1, 0};
constexpr Color Blue{0, 0, 1};

class DrawingDeviceTest : public testing::Test
{
protected:
    // Appends a canvas to `Frame` and returns a painter bound to its shapes, so that whatever is
    // painted later is part of the next `Draw`.
    Painter AddCanvas(std::shared_ptr<const RenderTexture> target = nullptr)
    {
        Frame.Canvases.push_back({{}, std::move(target)});
        return {SystemFonts, Frame.Canvases.back().Shapes};
    }

    void AddBox(Vector3 place, Color tint, Vector3 size = Vector3(1))
    {
        Frame.Meshes.push_back({.Matrix = glm::scale(glm::translate(Matrix4(1), place), size), .Tint = tint});
    }

    void Draw(Vector2Int size = {100, 100})
    {
        _device.Draw(Frame, size);
        _picture = _device.Read();
    }

    // 'r', 'g', 'b' for the strongest channel, '.' for none.
    char At(int x, int y) const
    {
        // Four bytes make a pixel and rows follow each other from the bottom. In a picture 100
        // wide, (10, 20) starts at byte 4 * (20 * 100 + 10) = 8040. There is no range check, so
        // the point must lie within the picture. Of equal channels the first one wins, so white
        // and gray give 'r'.
        const auto* pixel = _picture.Pixels.data() + 4 * (y * _picture.Size.x + x);
        const auto* strongest = std::max_element(pixel, pixel + 3);
        return *strongest < 40 ? '.' : "rgb"[strongest - pixel];
    }

    std::string At(std::initializer_list<Vector2Int> points) const
    {
        std::string channels;
        for (const Vector2Int& point : points)
        {
            channels += At(point.x, point.y);
        }
        return channels;
    }

    Fonts SystemFonts;
    DrawList Frame;

private:
    // Members are built in this order and destroyed in reverse, so the window and the fonts exist
    // for as long as the device does.
    Window _window{{.Size = {16, 16}, .IsHidden = true}};
    DrawingDevice _device{SystemFonts, DrawingQuality::Fast,
                          [](const std::string& problem) { ADD_FAILURE() << problem; }};
    Picture _picture;
};

TEST_F(DrawingDeviceTest, PixelsCountFromTheLowerLeft)
{
    // The box covers x from 10 to 39 and y from 20 to 29. The first two points are opposite
    // corners of it, and the next four lie one pixel outside of each side. The last, (10, 75),
    // would be red if rows counted from the top, because 99 - 75 = 24 is within the box.
    AddCanvas().Box({{10, 20}, {30, 10}}, {.Tint = Red});
    Draw();
    EXPECT_EQ(At({{10, 20}, {39, 29}, {9, 20}, {40, 29}, {10, 19}, {39, 30}, {10, 75}}), "rr.....");
}

TEST_F(DrawingDeviceTest, OnlyTheFilledShareOfABoxIsDrawn)
{
    Painter painter = AddCanvas();
    // Half of 40 puts the edge at x = 20, between the tested 18 and 22. For the green box a
    // quarter of 40 puts it at y = 10, between 8 and 12.
    painter.Box({{0, 0}, {40, 40}}, {.Tint = Red, .Fill = {FillDirection::Right, 0.5f}});
    painter.Box({{60, 0}, {40, 40}}, {.Tint = Green, .Fill = {FillDirection::Up, 0.25f}});
    painter.Box({{0, 60}, {40, 40}}, {.Tint = Blue, .Fill = {FillDirection::Clockwise, 0.5f}});
    painter.Box({{60, 60}, {40, 40}}, {.Tint = Red, .Fill = {FillDirection::Clockwise, 0.75f}});
    Draw();
    EXPECT_EQ(At({{18, 20}, {22, 20}, {80, 8}, {80, 12}}), "r.g.");
    // Clockwise filling begins at the top center. Half of it covers the right side of the blue
    // box, whose center is (20, 80). Three quarters of the last box, with its center at (80, 80),
    // leave out just the upper left part, where (75, 95) lies.
    EXPECT_EQ(At({{25, 95}, {25, 65}, {15, 95}, {15, 65}}), "bb..");
    EXPECT_EQ(At({{85, 95}, {85, 65}, {75, 65}, {75, 95}}), "rrr.");
}

TEST_F(DrawingDeviceTest, AnOutlineFadesWithItsText)
{
    AddCanvas().Text({{0, 0}, {100, 100}}, "A", TextStyle{.Size = 60, .Tint = {1, 1, 1, 0.3f}}.Outlined());
    const auto& shapes = Frame.Canvases.back().Shapes.Shapes;
    ASSERT_EQ(shapes.size(), 3u) << "shadow, outline and letter";
    // What lies beneath a translucent letter shines through it. At an alpha of 0.3, a shadow and
    // an outline that kept their full strength would drown the letter, so together they must stay
    // below half of its alpha.
    EXPECT_LT(shapes[0].Top.A + shapes[1].Top.A, shapes[2].Top.A / 2);
}

TEST_F(DrawingDeviceTest, LargeScenesThatAllChangeTakeTurns)
{
    Painter painter = AddCanvas();
    for (const float x : {0, 50})
    {
        const auto texture = std::make_shared<const RenderTexture>(Vector2Int{8, 8});
        painter.Texture({{x, 0}, {50, 100}}, texture, {});
        DrawList& stage = Frame.Stages.emplace_back();
        stage.Cameras.push_back({.Target = texture});
        // A matrix of zeros shrinks each mesh to a point. The meshes count as work for the device
        // but hide nothing, so a texture shows just the background of its camera.
        stage.Meshes.resize(500, {.Matrix = Matrix4(0)}); // so many that only one of the two is drawn in a frame
    }
    // Gives both stages a new background, so that both textures are out of date unless they
    // already have this color, then returns the left and the right half of the screen.
    const auto drawIn = [&](Color color)
    {
        for (DrawList& stage : Frame.Stages)
        {
            stage.Cameras[0].Background = color;
        }
        Draw();
        return At({{25, 50}, {75, 50}});
    };
    // In the first frame neither texture has a picture yet, so both are drawn in spite of the
    // load. From then on one stage is drawn in each frame and the other texture keeps its older
    // color.
    EXPECT_EQ(drawIn(Red), "rr") << "a picture is never empty";
    EXPECT_EQ(drawIn(Green), "gr") << "the first one's turn";
    EXPECT_EQ(drawIn(Blue), "gb") << "the second one's turn";
    // The color is the same as before. The right texture already has it, and the left one, still
    // green, catches up.
    EXPECT_EQ(drawIn(Blue), "bb");
}

TEST_F(DrawingDeviceTest, ClipsHoldWhatIsInsideAllOfThem)
{
    Painter painter = AddCanvas();
    // Together with the next clip this leaves x from 40 to 60 and y from 10 to 60. Hence (50, 30)
    // is red, while (30, 30) is outside of the second clip and (50, 5) outside of the first.
    painter.PushClip({{10, 10}, {50, 50}});
    painter.PushClip({{40, 0}, {60, 100}});
    painter.Box({{0, 0}, {100, 100}}, {.Tint = Red});
    painter.PopClip();
    // This clip begins at 70.5, beyond the end of the outer one at 60. Nothing is common to both,
    // so the second box must vanish, and (70, 30) stays empty.
    painter.PushClip({{70.5f, 0}, {20, 100}});
    painter.Box({{0, 0}, {100, 100}}, {.Tint = Red});
    painter.PopClip();
    painter.PopClip();
    // With both clips removed again, the cover reaches the strip from x = 90 to the right edge,
    // where (95, 50) is tested.
    painter.CoverAllBut({{0, 0}, {90, 100}}, /*radius=*/0, Green);
    Draw();
    EXPECT_EQ(At({{50, 30}, {30, 30}, {70, 30}, {50, 5}, {95, 50}}), "r...g");
}

TEST_F(DrawingDeviceTest, TheWorldHasXToTheRightYUpAndZAhead)
{
    Frame.Cameras.push_back(
        {.View = {{0, 0, -10}}, .Projection = CameraLens{}.Projection(1), .Background = Color::Black});
    AddBox({3, 0, 0}, Red);
    AddBox({0, 3, 0}, Green);
    // The blue box is nearer to the camera than the red one behind it but is added first, so the
    // order of drawing alone would leave red in the middle. Depth has to decide.
    AddBox({0, 0, 2}, Blue, {2, 2, 1});
    AddBox({0, 0, 4}, Red, {3, 3, 1});
    // This box lies behind the camera at z = -10. It must not appear mirrored in the picture.
    AddBox({0, 0, -20}, Red);
    // The larger one is drawn without smooth edges.
    for (const int scale : {1, 12})
    {
        Draw(Vector2Int(100 * scale));
        const auto at = [&](int x, int y) { return At(x * scale, y * scale); };
        EXPECT_EQ((std::string{at(76, 50), at(50, 76), at(50, 50), at(24, 50), at(50, 24)}), "rgb..");
    }
}

TEST_F(DrawingDeviceTest, ACameraSeesOnlyItsLayersAndATextureShowsItsPicture)
{
    const auto texture = std::make_shared<const RenderTexture>(Vector2Int(40, 40));
    // The mask has just the bit of layer 3, so the red box, which is nearer and would hide the
    // green one, is skipped. Where the camera sees nothing, the clear background lets the blue
    // canvas through, as at (52, 52).
    Frame.Cameras.push_back({.View = {{0, 0, -2}},
                             .Projection = CameraLens{}.Projection(1),
                             .LayerMask = 1u << 3,
                             .Background = Color::Clear,
                             .Target = texture});
    AddBox({0, 0, 0}, Red);
    AddBox({0, 0, 1}, Green);
    Frame.Meshes.back().Layer = 3;
    Painter painter = AddCanvas();
    painter.Box({{0, 0}, {100, 100}}, {.Tint = Blue});
    painter.Texture({{50, 50}, {40, 40}}, texture);
    Draw();
    EXPECT_EQ(At({{70, 70}, {52, 52}, {20, 20}}), "gbb");
}

TEST_F(DrawingDeviceTest, AFullSceneIsDrawnFluentlyWithoutAGraphicsProcessor)
{
    const Vector2Int screen(1080, 1920);
    Frame.Cameras.push_back({.View = {{0, 14, -16}, LookRotation({0, -0.7f, 0.8f})},
                             .Projection = CameraLens{}.Projection(1080.0f / 1920)});
    // Makes 50 rows of 40 boxes, half a unit apart: x runs from -10 to 9.5 and z from -8 to 16.5.
    // `i / 40` is a whole division that gives the row.
    for (int i = 0; i < 2000; ++i)
    {
        AddBox({i % 40 * 0.5f - 10, 0, i / 40 * 0.5f - 8}, Color::FromHsv({static_cast<float>(i) / 2000, 0.5f, 1}),
               Vector3(0.4f));
    }
    Painter painter = AddCanvas();
    // Five columns of 210 and 20 rows of 90 take 1050 by 1800 of the 1080 by 1920 pixels, so the
    // texts are on the screen and have to be drawn.
    for (int i = 0; i < 100; ++i)
    {
        painter.Text({{i % 5 * 210, i / 5 * 90}, {210, 90}}, "Text " + std::to_string(i), {.Size = 40});
    }
    // The time of all threads together, which reaches 150 ms while other programs keep the memory busy. The player
    // waits for a fifth of it.
    EXPECT_LT(MeasureMilliseconds(/*runs=*/10, [&] { Draw(screen); }), 250);
}
}
}
