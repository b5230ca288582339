/*
 * Checks how groups change what is drawn below them, by reading pixels back from a rendered frame.
 * The tests build groups and boxes with the helpers of the fixture, run one frame and only then
 * capture the picture. A box or group that is given a parent has its corner measured from that
 * parent's corner.
 */
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Tests/UI/UIPlay.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UIGroup.h"

namespace Corvalenta
{
namespace
{
constexpr Color Red{1, 0, 0};
constexpr Color Blue{0, 0, 1};

class FadingTest : public UIPlay
{
protected:
    UIGroup& AddGroup(Vector2 corner, float opacity, Node* parent = nullptr)
    {
        UIGroup& group = Add<UIGroup>("Group", corner, {400, 400}, parent);
        group.SetOpacity(opacity);
        return group;
    }

    void AddBox(Vector2 corner, Vector2 size, Color color, Node* parent = nullptr)
    {
        Add<Image>("Box", corner, size, parent).SetColor(color);
    }
};

TEST_F(FadingTest, TheTintsOfGroupsAreMultipliedIntoAllBelowThem)
{
    UIGroup& outer = AddGroup({0, 0}, 1);
    outer.SetTint({1, 1, 0});
    UIGroup& inner = AddGroup({0, 0}, 1, &outer.GetNode());
    inner.SetTint({0, 1, 1});
    AddBox({0, 0}, WholeScreen, Color::White, &inner.GetNode());
    Game.RunFrame();

    const Picture picture = Game.Get<Drawing>().Capture();
    // Four bytes make a pixel and the rows follow each other, so this is column 540 of row 960.
    // Its colour is (1, 1, 0) * (0, 1, 1) = (0, 1, 0).
    const auto middle = picture.Pixels.begin() + 4 * (960 * picture.Size.x + 540);
    EXPECT_EQ(std::vector<int>(middle, middle + 3), (std::vector{0, 255, 0}));
}

TEST_F(FadingTest, AGroupFadesAsOnePicture)
{
    AddBox({0, 0}, WholeScreen, Color::White);
    UIGroup& group = AddGroup({100, 200}, 0.5f);
    AddBox({0, 0}, {200, 200}, Red, &group.GetNode());
    AddBox({100, 0}, {200, 200}, Blue, &group.GetNode());
    UIGroup& inner = AddGroup({0, 200}, 0.5f, &group.GetNode());
    AddBox({0, 0}, {100, 100}, Red, &inner.GetNode());
    AddBox({0, 0}, {100, 100}, Blue, &inner.GetNode());
    Game.RunFrame();
    const Picture picture = Game.Get<Drawing>().Capture();

    // Fading the boxes one by one would let red shine through blue and give (0.5, 0.25, 0.75) at
    // (250, 300). The inner group shows its blue with 0.5 * 0.5 = 0.25 of its strength, so white
    // keeps 0.75 of red and green.
    const struct
    {
        const char* Name;
        Vector2Int Pixel;
        Color Shown;
    } cases[] = {
        {"the lower box alone", {100, 200}, {1, 0.5f, 0.5f}},
        {"the upper box over the lower one", {250, 300}, {0.5f, 0.5f, 1}},
        {"the last pixel of the upper box", {399, 399}, {0.5f, 0.5f, 1}},
        {"beside the boxes", {400, 399}, Color::White},
        {"a group within the group", {150, 450}, {0.75f, 0.75f, 1}},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        const auto* pixel = picture.Pixels.data() + 4 * (c.Pixel.y * picture.Size.x + c.Pixel.x);
        // Half of 255 is no whole number, so a little rounding is allowed.
        EXPECT_NEAR(pixel[0], c.Shown.R * 255, 2);
        EXPECT_NEAR(pixel[1], c.Shown.G * 255, 2);
        EXPECT_NEAR(pixel[2], c.Shown.B * 255, 2);
    }
}
}
}
