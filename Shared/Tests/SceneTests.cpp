/*
 * Loads small scenes declared in JSON and checks which engines are found on their roots, what a
 * cancelled load leaves and how the camera stack numbers its cameras. The fixture builds the
 * installers for each test, and Load brings a scene in, hands it to the camera controller and lets
 * a tenth of a second pass. Tests that need no cameras call LoadScene directly. The returned
 * handle keeps the scene: resetting or disposing it takes the nodes away, so a test holds it while
 * it looks at them.
 */
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Loading.h"
#include "Engine/Drawing/Camera.h"
#include "Shared/Scripts/Camera/CameraEngine.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterInstaller.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Tests/KitTest.h"

#include <gmock/gmock.h>

namespace Corvalenta::Shared
{
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace
{
class Scenes : public testing::Test
{
protected:
    // Game is a member with an initializer, so the kit exists before this body runs.
    Scenes() { Game.Build<SceneEnginesInstaller, ScenesInstaller, CameraInstaller>(); }

    std::unique_ptr<ISceneHandle> Load(const char* key, CancellationToken ct = {})
    {
        auto scene = Game.Finish(Game.Kit<IScenesController>().LoadScene(key, std::move(ct)));
        Cameras().SetupFromCurrentScene();
        Game.Advance(0.1);
        return scene;
    }

    ICameraController& Cameras() const { return Game.Kit<ICameraController>(); }
    // The node must be in a loaded scene and carry the VirtualCamera itself, because neither
    // result is checked for null.
    static VirtualCamera& View(const char* name) { return *FindNode(name)->Get<VirtualCamera>(); }
    // The priorities of A, B and C, in this order.
    static std::vector<int> Priorities() { return {View("A").Priority(), View("B").Priority(), View("C").Priority()}; }

    // A lies below the root Props, while B and C are roots, so only those two can be found at the
    // scene's root.
    KitTest Game{{.Assets = R"([
        { "key": "Stage", "scene": [
            { "name": "Props", "children": [ { "name": "A", "VirtualCamera": { "priority": 1 } } ] },
            { "name": "B", "VirtualCamera": {} }, { "name": "C", "VirtualCamera": {} },
            { "name": "Eye", "base": "Shared/Camera" } ] },
        { "key": "Bare", "scene": [ { "name": "Nothing" } ] } ])"}};
};
}

TEST_F(Scenes, EnginesAreFoundOnTheRootsOfTheLastSceneWhileThatIsLoaded)
{
    auto& engines = Game.Kit<ISceneEnginesController>();
    EXPECT_EQ(engines.GetEngineAtSceneRoot<VirtualCamera>(), nullptr);

    auto stage = Load("Stage");
    EXPECT_EQ(Scene::Active().Name(), "Stage");
    EXPECT_EQ(engines.GetEngineAtSceneRoot<VirtualCamera>(), &View("B"));
    // This scope is still open when the scene goes, so RenderCamera has to be null even though a
    // camera was pushed.
    const Utils::Scope pushed = Cameras().PushCamera(View("B"));

    stage.reset();
    EXPECT_EQ(FindNode("Props"), nullptr);
    EXPECT_EQ(engines.GetEngineAtSceneRoot<VirtualCamera>(), nullptr);
    EXPECT_EQ(Cameras().RenderCamera(), nullptr);

    stage = Load("Stage");
    // Stage is still held, but the lookup goes by the scene loaded last, and that has no camera.
    const auto bare = Game.Finish(Game.Kit<IScenesController>().LoadScene("Bare", {}));
    EXPECT_EQ(engines.GetEngineAtSceneRoot<VirtualCamera>(), nullptr);
}

TEST_F(Scenes, AMissingEngineIsNamedWithItsScene)
{
    const auto message = [this]() -> std::string
    {
        try
        {
            Game.Kit<ISceneEnginesController>().RequireEngineAtSceneRoot<CameraEngine>();
        }
        catch (const std::exception& error)
        {
            return error.what();
        }
        return "found";
    };
    EXPECT_THAT(message(), HasSubstr("no scene"));

    const auto bare = Game.Finish(Game.Kit<IScenesController>().LoadScene("Bare", {}));
    EXPECT_THAT(message(), AllOf(HasSubstr("\"Bare\""), HasSubstr("CameraEngine")));

    // Eye is based on Shared/Camera and brings the CameraEngine that Bare lacks.
    const auto stage = Game.Finish(Game.Kit<IScenesController>().LoadScene("Stage", {}));
    EXPECT_EQ(message(), "found");
}

TEST_F(Scenes, CancellationLeavesNoSceneBehind)
{
    CancellationSource early;
    auto loading = Game.Kit<IScenesController>().LoadScene("Stage", early.Token());
    early.Cancel();
    EXPECT_THROW(Game.Finish(std::move(loading)), Cancelled);
    // Gives a load that went on in spite of the cancellation time to show itself.
    Game.Advance(0.2);
    EXPECT_EQ(FindNode("Props"), nullptr);

    CancellationSource late;
    // The load is complete before the token is cancelled, so only the disposal reports it, and the
    // scene is gone all the same.
    const auto stage = Load("Stage", late.Token());
    late.Cancel();
    EXPECT_THROW(Game.Finish(stage->DisposeAsync()), Cancelled);
    EXPECT_EQ(FindNode("Props"), nullptr);
}

// A camera's priority is the place of its topmost entry, counted from 1 at the bottom; 0 means
// that it has none.
TEST_F(Scenes, CamerasAreNumberedFromTheBottomOfTheStackInWhateverOrderTheyLeave)
{
    const auto stage = Load("Stage");
    Utils::Scope b = Cameras().PushCamera(View("B"));
    EXPECT_THAT(Priorities(), ElementsAre(0, 1, 0));
    Cameras().ApplyCamera(View("A"));
    Utils::Scope c = Cameras().PushCamera(View("C"));
    EXPECT_THAT(Priorities(), ElementsAre(2, 1, 3)) << "the stack is B, A, C";

    Cameras().ReplaceCamera(View("A"), View("B"));
    EXPECT_THAT(Priorities(), ElementsAre(0, 2, 3)) << "the stack is B, B, C";

    // No fourth entry is added: one of the two entries of B moves to the top, which turns B, B, C
    // into B, C, B.
    Cameras().ApplyCamera(View("B"));
    EXPECT_THAT(Priorities(), ElementsAre(0, 3, 2)) << "the stack is B, C, B";
    // The scope takes away its own entry at the bottom and not the one on top, so C falls from 2
    // to 1 and B from 3 to 2.
    b.End();
    EXPECT_THAT(Priorities(), ElementsAre(0, 2, 1)) << "the stack is C, B";

    Game.Advance(0.01);
    Task<> blend = Cameras().WaitForBlending({});
    Game.Advance(0.3);
    EXPECT_FALSE(blend.IsDone());
    Game.Finish(std::move(blend), 1);
    EXPECT_TRUE(View("B").IsLive());

    Cameras().SetupFromCurrentScene();
    c.End();
    EXPECT_THAT(Priorities(), ElementsAre(0, 2, 1)) << "C was no longer in the stack";

    // The first call hides layers 1 and 2 and the second shows layer 1 again, so only bit 2 is
    // missing from the mask.
    Cameras().SetCullingMask(0b110, false);
    Cameras().SetCullingMask(0b010, true);
    EXPECT_EQ(Cameras().RenderCamera()->LayerMask(), ~0b100u) << "one of the two layers is shown again";
}
}
