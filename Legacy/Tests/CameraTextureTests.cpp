#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/CameraPicture.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Drawing/ShapeLayer.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/UI/Anchors.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UIElement.h"
#include "Legacy/Scripts/Cameras/CameraTextures.h"

#include <array>
#include <memory>

namespace Corvalenta::Legacy
{
namespace
{
// A near box on the left, a far one on the right, and a pane of glass before both. The camera sees from 1 to 11 units
// ahead; the fronts of the boxes are at 3 and 9.
class CameraTextureTest : public testing::Test
{
protected:
    CameraTextureTest()
    {
        Eye.SetLens({.IsOrthographic = true, .HalfHeight = 2, .Near = 1, .Far = 11});
        AddBox({-1, 0, 3.5f}, {1, 1, 1});
        AddBox({1, 0, 9.5f}, {1, 1, 1});
        AddBox({0, 0, 1.5f}, {4, 4, 0.1f}).SetColor({1, 0, 0, 0.5f});
    }

    static MeshRenderer& AddBox(Vector3 position, Vector3 size)
    {
        Node& box = Node::Create("Box");
        box.SetPosition(position);
        box.SetLocalScale(size);
        return box.Add<MeshRenderer>();
    }

    // Shows the texture on the whole screen. Returns its colors at the near box, between both, and at the far box.
    std::array<Vector3, 3> ColorsOf(std::shared_ptr<const RenderTexture> texture)
    {
        Node& canvas = Node::Create("Canvas");
        canvas.Add<Canvas>();
        Node& view = Node::Create("View", &canvas);
        view.Add<Image>().SetTexture(std::move(texture));
        view.Get<UIElement>()->SetAnchors(Anchors::Fill);
        Game.Advance(0.05);
        const Picture picture = Drawing::Current().Capture();
        const auto at = [&](std::size_t x)
        {
            constexpr std::size_t middleRow = Side / 2;
            const std::uint8_t* pixel = &picture.Pixels.at((middleRow * Side + x) * 4);
            return Vector3(pixel[0], pixel[1], pixel[2]) / 255.0f;
        };
        return {at(Side / 4), at(Side / 2), at(Side * 3 / 4)};
    }

    static constexpr int Side = 64; // of the screen, in pixels
    GameTest Game{"Empty", {.ScreenSize = {Side, Side}}};
    Camera& Eye = Node::Create("Camera").Add<Camera>();
};
}

TEST_F(CameraTextureTest, DepthGoesFromBlackAtTheNearPlaneToWhiteAtTheFarOne)
{
    Node& other = Node::Create("Other");
    other.Add<CameraDepthTextureMode>();
    EXPECT_FALSE(other.Get<Camera>()->DepthTexture());
    Destroy(other);

    Eye.SetDepthTextureMode(DepthTextureMode::Depth);
    const auto [near, nothing, far] = ColorsOf(Eye.DepthTexture());
    EXPECT_LT(glm::distance(near, Vector3(0.2f)), 0.02f);
    EXPECT_LT(glm::distance(nothing, Vector3(1)), 0.02f);
    EXPECT_LT(glm::distance(far, Vector3(0.8f)), 0.02f);
}

TEST_F(CameraTextureTest, NormalsAreSharedWhileTheComponentLives)
{
    auto& normals = Eye.GetNode().Add<NormalsReplacementShader>();
    Game.Advance(0.05);
    const auto [near, nothing, far] = ColorsOf(Drawing::Current().SharedTexture("_CameraNormalsTexture"));
    constexpr Vector3 towardsCamera{0.5f, 0.5f, 0}; // the normal (0, 0, -1) as a color
    EXPECT_LT(glm::distance(near, towardsCamera), 0.05f);
    EXPECT_LT(glm::distance(far, towardsCamera), 0.05f);
    EXPECT_LT(glm::length(nothing), 0.02f);
    EXPECT_EQ(Camera::Main(), &Eye);

    Destroy(normals);
    Destroy(*FindNode("View"));
    Game.Advance(0.05);
    EXPECT_FALSE(Drawing::Current().SharedTexture("_CameraNormalsTexture"));
}
}
