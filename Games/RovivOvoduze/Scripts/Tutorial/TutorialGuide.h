#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Utils/Scope.h"

#include <functional>
#include <string>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Application
{
class IRemoteConfigController;
class ISoundsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
class IWaypointGuideController;
class WaypointGuideTarget;
}

namespace Corvalenta::RovivOvoduze
{
class TutorialEngine;

// What the tutorial's steps use to talk to the player: a line of text, waypoints, camera zooms, and a sound for each
// completed step.
class TutorialGuide final : public Service
{
public:
    using Condition = std::function<bool()>;

    TutorialGuide(Shared::ISceneEnginesController& sceneEngines, Shared::IWaypointGuideController& waypoints,
                  Application::IUIController& ui, Application::ISoundsController& sounds,
                  Application::IRemoteConfigController& remoteConfig, PlayerController& player);

    void Setup(CancellationToken run);
    // Null before `Setup`, and after the scene has ended.
    TutorialEngine* Places() const { return _engine.Get(); }

    // Shows the text below the player. `PointAt` may move it above the player.
    void Say(std::string text);
    void MoveTextUp() { _isTextAtBottom.Set(false); }
    void HideText() { _shouldHideTutorialText.Set(true); }
    // Replaces the text without moving it.
    void SayInstead(std::string text) { _tutorialText.Set(std::move(text)); }
    // Shows a waypoint until the returned scope ends. The text moves to the other side of the player, so that it does
    // not cover the target.
    Utils::Scope PointAt(Shared::WaypointGuideTarget& target);
    bool IsPlayerOn(const Shared::WaypointGuideTarget& square) const;
    Task<> ZoomTo(Node& place, ZoomTimes times, CancellationToken ct);
    void TutorialStepCompleted();

private:
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::IWaypointGuideController& _waypoints;
    Application::IUIController& _ui;
    Application::ISoundsController& _sounds;
    Application::IRemoteConfigController& _remoteConfig;
    PlayerController& _player;
    Ref<TutorialEngine> _engine;
    Property<std::string> _tutorialText;
    Property<bool> _shouldHideTutorialText{true};
    Property<bool> _isTextAtBottom;
    bool _areZoomsForced = true; // whether the player has to watch a zoom to its end
};
}
