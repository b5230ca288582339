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

// The tutorial's means: its line of text, waypoints, zooms, and the sound of a step that is done.
class TutorialGuide final : public Service
{
public:
    using Condition = std::function<bool()>;

    TutorialGuide(Shared::ISceneEnginesController& sceneEngines, Shared::IWaypointGuideController& waypoints,
                  Application::IUIController& ui, Application::ISoundsController& sounds,
                  Application::IRemoteConfigController& remoteConfig, PlayerController& player);

    void Setup(CancellationToken run);
    // Null in a scene without one.
    TutorialEngine* Places() const { return _engine.Get(); }

    // Below the player, until something is pointed at.
    void Say(std::string text);
    void HideText() { _shouldHideTutorialText.Set(true); }
    // Shows the text where the last one stands.
    void SayInstead(std::string text) { _tutorialText.Set(std::move(text)); }
    // Until the scope ends. The text keeps to the other side of the player.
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
    bool _areZoomsForced = true;
};
}
