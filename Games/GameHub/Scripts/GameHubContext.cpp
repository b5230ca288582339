/*
 * Sets up the dependency container for the hub. The context passes its container to a local
 * installer, which first installs the shared modules, then binds the hub's own controllers and
 * last the configuration assets. The result supplies the services that `GameHubController` takes
 * by reference in its `Services` struct.
 */
#include "Games/GameHub/Scripts/GameHubContext.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Subscription.h"
#include "Games/GameHub/Scripts/Analytics/GameHubAnalyticsController.h"
#include "Games/GameHub/Scripts/Chests/GameHubChestsController.h"
#include "Games/GameHub/Scripts/Chests/IGameHubChestsController.h"
#include "Games/GameHub/Scripts/GameHubController.h"
#include "Games/GameHub/Scripts/GameRoom/GameRoomController.h"
#include "Games/GameHub/Scripts/GameRoom/IGameRoomController.h"
#include "Games/GameHub/Scripts/Model/Configs.h"
#include "Games/GameHub/Scripts/Progress/HouseProgress.h"
#include "Games/GameHub/Scripts/Progress/RoomPurchaseController.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Scripts/Social/ISocialController.h"
#include "Games/GameHub/Scripts/Social/SocialController.h"
#include "Games/GameHub/Scripts/Sounds/HubSounds.h"
#include "Games/GameHub/Scripts/Tutorial/ITutorialController.h"
#include "Games/GameHub/Scripts/Tutorial/TutorialController.h"
#include "Games/GameHub/Scripts/UI/GameHubUI.h"
#include "Games/GameHub/Scripts/Visitors/IVisitorController.h"
#include "Games/GameHub/Scripts/Visitors/VisitorCallouts.h"
#include "Games/GameHub/Scripts/Visitors/VisitorController.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"

namespace Corvalenta::GameHub
{
namespace
{
struct GameHubInstaller
{
    void InstallBindings(Container& container) const;
};

void GameHubInstaller::InstallBindings(Container& container) const
{
    // `GameHubController` needs scenes, scene engines, joystick, cameras and the player character
    // from `Shared`. None of the direct bindings below supplies them, so these modules have to be
    // installed here.
    container.Install<Shared::ScenesInstaller>();
    container.Install<Shared::SceneEnginesInstaller>();
    container.Install<Shared::JoystickInstaller>();
    container.Install<Shared::CameraInstaller>();
    container.Install<Shared::PlayerCharacterInstaller>();

    // Where a binding names two types, the second is the interface by which other services ask for
    // the first.
    container.Bind<GameHubController, Application::IGameController>();
    // Bound as a concrete class, because `GameHubController` asks for this type itself and not for
    // an interface.
    container.Bind<GameHubUIController>();
    container.Bind<HouseProgress>();
    container.Bind<RoomPurchaseController>();
    container.Bind<HubSounds>();
    container.Bind<GameHubAnalyticsController>();
    container.Bind<VisitorController, IVisitorController>();
    container.Bind<VisitorCallouts>();
    container.Bind<GameHubChestsController, IGameHubChestsController>();
    container.Bind<TutorialController, ITutorialController>();
    container.Bind<GameRoomController, IGameRoomController>();
    container.Bind<SocialController, ISocialController>();

    // Without this asset, `GameHubController` reports the error itself.
    Application::BindResources<HouseConfig>(container, "GameHub/HouseConfig", Application::MissingResource::IsExpected);
    // Unlike the house configuration, these two are bound without saying that a missing asset is
    // expected.
    Application::BindResources<SocialConfig>(container, "GameHub/SocialConfig");
    Application::BindResources<SoundsConfig>(container, "GameHub/Sounds");
}
}

COMPONENT(GameHubContext, GameContext)

const Application::GameId& GameHubContext::GetGameId() const
{
    // `GameHubController` compares requests from the game selection with this same id, to ignore
    // those for the hub itself, and returns it when it is cancelled between two houses.
    return GameHubGameId();
}

void GameHubContext::InstallContextBindings(Container& container)
{
    container.Install<GameHubInstaller>();
}
}
