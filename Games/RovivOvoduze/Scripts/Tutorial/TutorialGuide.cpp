/*
 * Keeps the tutorial's text, whether it is hidden and where it stands in three properties, and
 * gives them to a text screen that follows them. `Setup` has to run first: it finds the engine at
 * the scene's root, which `TutorialStepCompleted` uses unchecked, and opens the screen. A step
 * then calls `Say` before `PointAt`, because `Say` puts the text at the bottom and would undo the
 * side that `PointAt` chose.
 */
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialGuide.h"

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialEngine.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialTextUI.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/ShowWaypoint.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

#include <algorithm>
#include <memory>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

TutorialGuide::TutorialGuide(Shared::ISceneEnginesController& sceneEngines, Shared::IWaypointGuideController& waypoints,
                             IUIController& ui, ISoundsController& sounds, IRemoteConfigController& remoteConfig,
                             PlayerController& player)
    : _sceneEngines(sceneEngines),
      _waypoints(waypoints),
      _ui(ui),
      _sounds(sounds),
      _remoteConfig(remoteConfig),
      _player(player)
{
}

void TutorialGuide::Setup(CancellationToken run)
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<TutorialEngine>();
    // Zooms are forced if the remote config has no value for this key.
    _areZoomsForced = _remoteConfig.GetBooleanValue("sb_force_zooms").value_or(true);
    _ui.ShowUI(
           std::make_shared<RovivOvoduzetTutorialTextUIHandle>(_tutorialText, _shouldHideTutorialText, _isTextAtBottom),
           std::move(run))
        .Forget();
}

void TutorialGuide::Say(std::string text)
{
    _shouldHideTutorialText.Set(false);
    _isTextAtBottom.Set(true);
    _tutorialText.Set(std::move(text));
}

Utils::Scope TutorialGuide::PointAt(Shared::WaypointGuideTarget& target)
{
    constexpr float margin = 0.5f;
    // With the player at z 4, a target at z 3.5 or less sends the text to the top; one at 3.6
    // leaves it at the bottom.
    const bool isTargetBelowPlayer = target.Position().z <= _player.PlayerPosition().z - margin; // on the screen
    _isTextAtBottom.Set(!isTargetBelowPlayer);
    return Shared::ShowWaypoint(_waypoints, target);
}

bool TutorialGuide::IsPlayerOn(const Shared::WaypointGuideTarget& square) const
{
    constexpr float halfSide = 0.9f;
    // Height is ignored, and the area is a square: 0.8 away in both x and z is still on it, 0.9 in
    // either is not.
    const Vector3 way = glm::abs(square.Position() - _player.PlayerPosition());
    return std::max(way.x, way.z) < halfSide;
}

Task<> TutorialGuide::ZoomTo(Node& place, ZoomTimes times, CancellationToken ct)
{
    return _player.CameraZoomTo(place, times, _areZoomsForced, std::move(ct));
}

void TutorialGuide::TutorialStepCompleted()
{
    _sounds.Play(_engine->StepCompletionSound);
}
}
