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
// A near box on the left, a far one on the right, and a pane of glass before both.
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

    // Of the texture, shown on the whole screen: at the near box, between both, and at the far box.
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
            const std::uint8_t* pixel = &picture.Pixels.at((32 * 64 + x) * 4);
            return Vector3(pixel[0], pixel[1], pixel[2]) / 255.0f;
        };
        return {at(16), at(32), at(48)};
    }

    GameTest Game{"Empty", {.ScreenSize = {64, 64}}};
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
    EXPECT_LT(glm::distance(near, Vector3(0.5f, 0.5f, 0)), 0.05f);
    EXPECT_LT(glm::distance(far, Vector3(0.5f, 0.5f, 0)), 0.05f);
    EXPECT_LT(glm::length(nothing), 0.02f);
    EXPECT_EQ(Camera::Main(), &Eye);

    Destroy(normals);
    Destroy(*FindNode("View"));
    Game.Advance(0.05);
    EXPECT_FALSE(Drawing::Current().SharedTexture("_CameraNormalsTexture"));
}
}
