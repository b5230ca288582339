/*
 * Compares what is drawn with where the nodes stand. Movement comes in fixed steps of 0.02 seconds
 * while frames come at other rates, so the drawn pose lies between two steps and the node keeps
 * the pose of its last one. Stage sets up a figure, a damped camera and a director; a test may add
 * a Stepper or a Body, then advances some frames and reads the draw list back as a matrix or a
 * pixel. The last test checks in the same way that a shake moves the picture but not the
 * director's node.
 */
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/WorldToUI.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
constexpr float Speed = 6;              // units per second
constexpr float Stride = Speed * 0.02f; // in one fixed step

class Stepper final : public Component
{
public:
    void OnFixedUpdate() override { Step(GetNode()); }

    std::function<void(Node&)> Step = [](Node& node) { node.SetPosition(node.Position() + Axis::Right * Stride); };
};

// A figure whose model is a child of what is moved, under a damped camera.
struct Stage
{
    // The frame time decides how steps fall into frames: at 30 frames a second a frame has one or
    // two, at 144 none or one.
    explicit Stage(int framesPerSecond) : Game({.Clock = {.FrameTime = 1.0 / framesPerSecond}})
    {
        // The mesh is on a child, so the smoothing has to reach what hangs below the moved node.
        Node::Create("Model", &Figure).Add<MeshRenderer>();
        auto& view = Node::Create("View").Add<VirtualCamera>();
        view.GetNode().SetRotation(FromEuler(45, 0, 0));
        view.SetFollow(&Figure);
        view.SetDamping(0.5f);
    }

    Matrix4 DrawnMatrix() { return Game.Get<Drawing>().Collect().Meshes.at(0).Matrix; }

    Vector2 DrawnPixel()
    {
        const DrawList frame = Game.Get<Drawing>().Collect();
        const DrawnCamera& camera = frame.Cameras.at(0);
        // Projects by hand: the way from the camera is turned into the camera's axes by the
        // inverse rotation, projected and divided by w. That gives -1 to 1, which the last line
        // maps to a screen of 1080 by 1920, so that 0, 0 becomes 540, 960.
        const Vector3 way = Vector3(frame.Meshes.at(0).Matrix[3]) - camera.View.Position;
        const Vector4 point = camera.Projection * Vector4(glm::conjugate(camera.View.Rotation) * way, 1);
        return (Vector2(point) / point.w * 0.5f + 0.5f) * Vector2(1080, 1920);
    }

    void Advance(int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            Game.RunFrame();
        }
    }

    Engine Game;
    Node& Figure = Node::Create("Figure");
    CameraDirector& Director = Node::Create("Camera").Add<CameraDirector>();
};
}

TEST(SmoothMovement, AFigureMovedInFixedStepsDoesNotShakeAndNeitherDoesItsNameTag)
{
    for (const int framesPerSecond : {30, 60, 144})
    {
        for (const bool isBody : {false, true})
        {
            SCOPED_TRACE(fmt::format("{} frames a second, {}", framesPerSecond, isBody ? "a body" : "by code"));
            Stage stage(framesPerSecond);
            if (isBody)
            {
                stage.Figure.Add<SphereCollider>();
                stage.Figure.Add<Body>().SetVelocity({Speed, 0, 0});
                // Without gravity the body keeps to a level line, as the Stepper does.
                stage.Game.Get<Physics>().SetGravity(Vector3(0));
            }
            else
            {
                stage.Figure.Add<Stepper>();
            }
            Node& tag = Node::Create("Tag", &Node::Create("Canvas").Add<Canvas>().GetNode());
            tag.Add<WorldAnchor>().Follow(stage.Figure);
            // A second tag on a canvas in camera mode, so that both kinds of canvas are held to
            // the same half pixel.
            Canvas& beforeCamera = Node::Create("Canvas").Add<Canvas>();
            beforeCamera.SetMode(CanvasMode::Camera);
            Node& hint = Node::Create("Hint", &beforeCamera.GetNode());
            hint.Add<WorldAnchor>().Follow(stage.Figure);
            // Two seconds, in which the damped camera settles at a steady lag behind the figure.
            // From then on the drawn pixel must stay put.
            stage.Advance(2 * framesPerSecond);

            const Vector2 first = stage.DrawnPixel();
            for (int i = 0; i < framesPerSecond / 2; ++i)
            {
                stage.Advance(1);
                ASSERT_LT(glm::distance(stage.DrawnPixel(), first), 0.5f);
                ASSERT_LT(glm::distance(tag.Get<UIElement>()->ScreenRect().Center(), first), 0.5f);
                ASSERT_LT(glm::distance(hint.Get<UIElement>()->ScreenCenter(), first), 0.5f);
            }
            // The remainder is the distance to the nearest multiple of 0.12, so a rounding error
            // on either side stays near 0.
            EXPECT_NEAR(std::remainder(stage.Figure.Position().x, Stride), 0, 1e-3)
                << "the node itself stands where the last step has put it";
        }
    }
}

TEST(SmoothMovement, TurnsAreShownOnTheWayAndWhatAFrameAddsAtOnce)
{
    Stage stage(100);
    // One unit and 20 degrees a step, so half way shows as 0.5 and 10.
    stage.Figure.Add<Stepper>().Step = [](Node& node)
    { node.SetWorldPose({node.Position() + Axis::Right, FromEuler(0, 20, 0) * node.Rotation()}); };
    stage.Advance(3); // half way between the first step and the second
    // Set outside the steps, so it is drawn in full at once: y is 1, not 0.5.
    stage.Figure.SetPosition(stage.Figure.Position() + Axis::Up);
    EXPECT_LT(glm::distance(Vector3(stage.DrawnMatrix()[3]), Vector3(0.5f, 1, 0)), 1e-4f);
    EXPECT_NEAR(Yaw(stage.DrawnMatrix()[2]), 10, 0.01f);
}

TEST(SmoothMovement, AJumpIsNotSeenOnTheWay)
{
    // The last two jumps go just one unit, which a plain step would show half way. There the
    // teleport or the new activation has to end the smoothing, while the first jump does so by its
    // length.
    const struct
    {
        const char* Name;
        std::function<void(Node&)> Jump;
    } cases[] = {
        {"far", [](Node& node) { node.SetPosition({30, 0, 0}); }},
        {"teleported", [](Node& node) { node.Get<Body>()->Teleport({1, 0, 0}); }},
        {"taken from a pool",
         [](Node& node)
         {
             node.SetActive(false);
             node.SetActive(true);
             node.SetPosition({1, 0, 0});
         }},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        Stage stage(100);
        stage.Figure.Add<Body>().SetKinematic(true);
        stage.Figure.Add<Stepper>().Step = c.Jump;
        stage.Advance(3);
        // Makes sure that a step has run, as two zeros would be equal too.
        EXPECT_GT(stage.Figure.Position().x, 0);
        EXPECT_EQ(Vector3(stage.DrawnMatrix()[3]), stage.Figure.Position());
    }
}

TEST(CameraShake, MovesThePictureAloneAndComesToRest)
{
    Stage stage(60);
    stage.Advance(120);
    const Vector2 atRest = stage.DrawnPixel();
    const Pose camera = stage.Director.GetNode().WorldPose();

    stage.Director.Shake(0.5f, 0.5f);   // by up to half a unit, for half a second
    stage.Director.Shake(0.001f, 0.1f); // gives way to the stronger one
    float widest = 0;
    // Thirty frames are the half second of the shake, and one more shows the picture after it.
    for (int i = 0; i < 31; ++i)
    {
        stage.Advance(1);
        widest = std::max(widest, glm::distance(stage.DrawnPixel(), atRest));
        EXPECT_LT(glm::distance(stage.Director.GetNode().Position(), camera.Position), 1e-4f);
    }
    EXPECT_GT(widest, 20) << "pixels";
    EXPECT_LT(glm::distance(stage.DrawnPixel(), atRest), 0.01f);
}
}
