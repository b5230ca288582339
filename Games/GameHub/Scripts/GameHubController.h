#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Analytics/GameHubAnalyticsController.h"
#include "Games/GameHub/Scripts/Chests/IGameHubChestsController.h"
#include "Games/GameHub/Scripts/GameRoom/IGameRoomController.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/Configs.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Progress/HouseProgress.h"
#include "Games/GameHub/Scripts/Progress/RoomPurchaseController.h"
#include "Games/GameHub/Scripts/Social/ISocialController.h"
#include "Games/GameHub/Scripts/Sounds/HubSounds.h"
#include "Games/GameHub/Scripts/Tutorial/ITutorialController.h"
#include "Games/GameHub/Scripts/UI/GameHubUI.h"
#include "Games/GameHub/Scripts/Visitors/IVisitorController.h"

#include <optional>

namespace Corvalenta::Application
{
class IGameInfoProvider;
class IGameSelectionController;
class ILoadingScreenController;
class ISaveStateController;
class IUIBlockerController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class IPlayerCharacterController;
class ISceneEnginesController;
class IScenesController;
}

namespace Corvalenta::GameHub
{
// The game's controller. It shows one house after the other, each in a run of its own: the player's, a friend's, the
// player's again. It ends when the player starts the game of a room, or chooses another game in the shell.
class GameHubController final : public Service, public Application::IGameController
{
public:
    struct Services
    {
        Application::IAddressableResourcesProvider<HouseConfig>& Config;
        HubSounds& Sounds;
        HouseProgress& Progress;
        RoomPurchaseController& Purchases;
        GameHubUIController& HubUI;
        Application::ILoadingScreenController& LoadingScreen;
        Application::IUIBlockerController& UIBlocker;
        Shared::ISceneEnginesController& SceneEngines;
        Shared::IJoystickController& Joystick;
        Shared::IPlayerCharacterController& Character;
        IVisitorController& Visitors;
        IGameHubChestsController& Chests;
        Shared::ICameraController& Cameras;
        ITutorialController& Tutorial;
        IGameRoomController& GameRooms;
        Application::ISaveStateController& SaveState;
        ISocialController& Social;
        GameHubAnalyticsController& Analytics;
        Shared::IScenesController& Scenes;
        Application::IGameSelectionController& GameSelection;
        Application::IGameInfoProvider& Games;
    };

    explicit GameHubController(Services services) : _services(services) {}

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    // The game to start next. Empty if another house follows, or the same one again.
    using NextGame = std::optional<Application::GameId>;

    Task<Application::GameId> RunHouses(CancellationToken ct);
    Task<Application::GameId> WaitForChosenGame(CancellationToken ct);
    Task<NextGame> RunGameHubFlow(CancellationToken ct);
    Task<> WaitWithoutHouse(CancellationToken ct);

    // The flows of one run. Everything that they begin ends with `ct`, before the house and its scene are destroyed.
    Task<> SetupHouse(HouseState& house, IGameHubEngine& engine, CancellationToken ct);
    Task<> OpenScreens(CancellationToken ct);
    Task<> OpenJoystick(CancellationToken ct);
    Task<NextGame> PlayInHouse(HouseState& house, IGameHubEngine& engine, CancellationToken ct);
    Task<NextGame> WaitForGameHubPlayGameResult(IGameHubEngine& engine, CancellationToken ct);
    Task<NextGame> WaitForGameHubExitHouseResult(const HouseState& house, IGameHubEngine& engine, CancellationToken ct);
    Task<NextGame> TryPlayRoom(IGameHubEngine& engine, const RoomState& room, CancellationToken ct);
    void ReportEndOfVisit();

    Services _services;
    // The friend whose house the next run shows; null for the player's own.
    const SocialPlayerConfig* _socialPlayerConfig = nullptr;
    const SocialPlayerConfig* _reportedVisit = nullptr; // a visit whose start has been reported, but not its end
};
}
