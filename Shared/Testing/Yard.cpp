/*
 * Runs the yard as a complete game on top of the kit. `YardContext` installs the kit's parts and
 * binds `YardController`, whose `Run` hands `Play` to the meta controller. `Play` loads the scene,
 * sets up everything that depends on it, uncovers the picture and then idles frame by frame. Tests
 * reach the running controller through `Find` and steer it by its public members.
 */
#include "Shared/Testing/Yard.h"

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Content/AssetFolders.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Clone.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUI.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
class YardCompassUIHandle final : public WaypointGuideCompassUIHandle
{
public:
    using WaypointGuideCompassUIHandle::WaypointGuideCompassUIHandle;

    std::string_view AddressableKey() const override { return "Shared/CompassUI"; }
};
}

void YardController::AddAssets()
{
    for (const AssetFolder& folder : AssetFolders())
    {
        // Reads the first floor unchecked, so every asset folder needs at least one. The test
        // assets lie beside the kit's own folder and get the same floors.
        if (folder.Floors.front() == "Shared")
        {
            Assets::Current().AddFolder({folder.Path.parent_path() / "Testing" / "Assets", folder.Floors});
        }
    }
}

YardController* YardController::Find()
{
    const auto* const game = FindInScenes<YardContext>(Search::Active);
    return game ? &game->GetContainer().Resolve<YardController>() : nullptr;
}

Task<GameId> YardController::Run(CancellationToken ct)
{
    // `Play` obeys the token that the meta controller passes in, not `ct` itself. The lambda holds
    // `this`, so the controller must outlive the run.
    return _meta.RunUntilNextGame([this](CancellationToken run) { return Play(std::move(run)); }, std::move(ct));
}

Task<> YardController::Play(CancellationToken ct)
{
    // Comes first, because cameras and character are set up from the current scene.
    const auto scene = co_await _scenes.LoadScene("Yard", ct);
    _cameras.SetupFromCurrentScene();
    co_await _character.SetupFromCurrentScene(Vector3(0), ct);
    for (WaypointGuideTarget* const waypoint : FindAllInScenes<WaypointGuideTarget>(Search::Active))
    {
        waypoint->Setup(ReadOnlyProperty<bool>(true));
        _waypoints.AddWaypoint(*waypoint);
    }

    _joystick.ShowUI(/*shouldShowTutorial=*/true, ct);
    // The waypoints get a reference only, while this pointer keeps the compass alive as long as
    // `Play` runs.
    const auto compass = std::make_shared<YardCompassUIHandle>(_cameras);
    _waypoints.SetupWaypointCompass(*compass);
    _ui.ShowUI(compass, ct).Forget();
    co_await _meta.OpenUniversalMetaUI(IsInFocusMode, ct);
    co_await _loadingScreen.HideLoadingScreen(ct);

    // Set only after the loading screen has gone, and not reset by this class.
    _isOpen = true;
    while (true)
    {
        // Without this wait the loop would never yield while `RunsPendingPasses` is false.
        co_await NextFrame();
        if (RunsPendingPasses)
        {
            co_await _meta.HandleAnyPendingProcess(ct);
        }
    }
}

void YardController::AddWaypoint(Vector3 position)
{
    // Copies a waypoint of the scene, so at least one must exist there.
    WaypointGuideTarget& waypoint = Clone(RequireInScenes<WaypointGuideTarget>(), nullptr);
    waypoint.GetNode().SetPosition(position);
    waypoint.Setup(ReadOnlyProperty<bool>(true));
    _waypoints.AddWaypoint(waypoint);
}

COMPONENT(YardContext, GameContext, _id)

void YardContext::InstallContextBindings(Container& container)
{
    container.Install<SceneEnginesInstaller>();
    container.Install<ScenesInstaller>();
    container.Install<CameraInstaller>();
    container.Install<JoystickInstaller>();
    container.Install<PlayerCharacterInstaller>();
    container.Install<UniversalMetaInstaller>();
    // Bound under its own type too, because `Find` resolves it by that.
    container.Bind<YardController, IGameController>();
}
}
