/*
 * Describes the game to the application and fills the container from which its services are built.
 * Shared installers, the two configurations and the game's own services are bound here, and the
 * application starts the game through the controller's `IGameController` interface.
 */
#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/GrowthEater/Scripts/GrowthEaterController.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

#include <string>

namespace Corvalenta::GrowthEater
{
class GrowthEaterContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override { return GAME_ID; }
    std::string DisplayName() const override { return "Picnic Gobbler"; }
    // Names such as "ge_level" and "ge_boss" begin with the same letters but are written out where
    // they are used, so they do not follow a change here.
    std::string ShortCode() const override { return "ge"; }

private:
    void InstallContextBindings(Container& container) override;
};

COMPONENT(GrowthEaterContext, GameContext)

void GrowthEaterContext::InstallContextBindings(Container& container)
{
    // These supply what the game's services take from `Shared`, such as the cameras and the
    // joystick.
    container.Install<Shared::SceneEnginesInstaller>();
    container.Install<Shared::CameraInstaller>();
    container.Install<Shared::ScenesInstaller>();
    container.Install<Shared::JoystickInstaller>();
    container.Install<Shared::UniversalMetaInstaller>();

    // The strings must match the names of the resources. The controller waits for both before the
    // first level.
    Application::BindResources<GrowthEaterConfig>(container, "GrowthEaterConfig");
    Application::BindResources<SoundsConfig>(container, "GrowthEater/Sounds");
    container.Bind<GrowthEaterSession>();
    container.Bind<GrowthEaterAdvertisementController>();
    container.Bind<GrowthEaterAnalyticsController>();
    container.Bind<GrowthEaterLevelController>();
    container.Bind<GrowthEaterUpgrades>();
    container.Bind<GrowthEaterSkins>();
    container.Bind<GrowthEaterLevelEnd>();
    container.Bind<GrowthEaterController, Application::IGameController>();
}
}
