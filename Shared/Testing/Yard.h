#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"

#include <memory>

namespace Corvalenta::Application
{
class ILoadingScreenController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class IPlayerCharacterController;
class IScenesController;
class IUniversalMetaController;
class IWaypointGuideController;

// A tiny game for the tests and the benchmark of this kit: a yard with a ledge, a bench, a bed, a wall, two waypoints
// and a chain.
class YardController final : public Service, public Application::IGameController
{
public:
    YardController(IUniversalMetaController& meta, IScenesController& scenes, ICameraController& cameras,
                   IPlayerCharacterController& character, IJoystickController& joystick,
                   IWaypointGuideController& waypoints, Application::IUIController& ui,
                   Application::ILoadingScreenController& loadingScreen)
        : _meta(meta),
          _scenes(scenes),
          _cameras(cameras),
          _character(character),
          _joystick(joystick),
          _waypoints(waypoints),
          _ui(ui),
          _loadingScreen(loadingScreen)
    {
    }

    // Replaces the games "ExampleGame" and "Home" by the yard. Must be called before the first frame of the
    // application.
    static void AddAssets();
    // The running yard, or null.
    static YardController* Find();

    Task<Application::GameId> Run(CancellationToken ct) override;

    // True when the loading screen has gone and the yard can be played.
    bool IsOpen() const { return _isOpen; }
    // Adds a waypoint that is active at once.
    void AddWaypoint(Vector3 position);

    Property<bool> IsInFocusMode{false};
    // If true, `HandleAnyPendingProcess` is called in every frame, as some games do between their rounds.
    bool RunsPendingPasses = false;

private:
    Task<> Play(CancellationToken ct);

    IUniversalMetaController& _meta;
    IScenesController& _scenes;
    ICameraController& _cameras;
    IPlayerCharacterController& _character;
    IJoystickController& _joystick;
    IWaypointGuideController& _waypoints;
    Application::IUIController& _ui;
    Application::ILoadingScreenController& _loadingScreen;

    bool _isOpen = false;
};

class YardContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override { return _id; }
    std::string DisplayName() const override { return *_id.Value(); }
    std::string ShortCode() const override { return "y"; }

private:
    void InstallContextBindings(Container& container) override;

    Application::GameId _id;
};
}
