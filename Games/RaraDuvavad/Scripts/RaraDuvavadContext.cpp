/*
 * Assembles the game's services in a container. The context first installs the cheats and the
 * shared kit, then binds configurations, feature controllers and finally the controller that runs
 * the game. Most features are bound to an interface, so that other classes depend on the interface
 * and the implementation can be exchanged here. A new feature or configuration needs a line in the
 * matching helper before other classes can ask the container for it.
 */
#include "Games/RaraDuvavad/Scripts/RaraDuvavadContext.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/RaraDuvavad/Scripts/Analytics/IRaraDuvavadAnalyticsController.h"
#include "Games/RaraDuvavad/Scripts/Analytics/RaraDuvavadAnalyticsController.h"
#include "Games/RaraDuvavad/Scripts/Boosters/BoostersController.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeConfig.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeController.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/IBuilderModeController.h"
#include "Games/RaraDuvavad/Scripts/Cheats/RaraDuvavadCheats.h"
#include "Games/RaraDuvavad/Scripts/Economy/EconomyController.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/Level/ILevelController.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelController.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelEngine.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelRunController.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelSetupController.h"
#include "Games/RaraDuvavad/Scripts/LevelTransition/ILevelTransitionController.h"
#include "Games/RaraDuvavad/Scripts/LevelTransition/LevelTransitionController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/IPowerUpController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpController.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/ConversionOffer.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/IPremiumCurrencyConversionController.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/PremiumCurrencyConversionController.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadController.h"
#include "Games/RaraDuvavad/Scripts/Sounds/GameSounds.h"
#include "Games/RaraDuvavad/Scripts/Tree/ITreeController.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/ITriggerZonesController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/SellingController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesController.h"
#include "Games/RaraDuvavad/Scripts/UI/OverlayController.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/IWoodLogsController.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogsController.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideInstaller.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// Adds the parts that come from Shared rather than from this game. RaraDuvavadController takes
// joystick, scene and meta interfaces from that namespace.
void InstallKit(Container& container)
{
    container.Install<Shared::CameraInstaller>();
    container.Install<Shared::JoystickInstaller>();
    container.Install<Shared::SceneEnginesInstaller>();
    container.Install<Shared::ScenesInstaller>();
    container.Install<Shared::UniversalMetaInstaller>();
    container.Install<Shared::WaypointGuideInstaller>();
}

// Ties each configuration type to the address of its resource. The address is plain text, so the
// compiler doesn't notice when it stops matching the resource.
void BindConfigurations(Container& container)
{
    BindResources<SoundsConfig>(container, "RaraDuvavad/Sounds");
    BindResources<LevelCollectionConfig>(container, "RaraDuvavad/LevelCollectionConfig");
    BindResources<BuilderModeConfig>(container, "RaraDuvavad/BuilderModeConfig");
    // The type has to be the one in the IAddressableResourcesProvider parameter of
    // PremiumCurrencyConversionController, because the type is what connects the two.
    BindResources<PremiumCurrencyConversionOfferCollectionConfig>(
        container, "RaraDuvavad/PremiumCurrencyConversionOfferCollectionConfig");
}

// The first type is the implementation and the second the interface under which others ask for it.
// A class bound without an interface is requested by its own type, as RaraDuvavadController does
// with LevelSetupController and LevelRunController. Giving such a class an interface here means
// changing the classes that use it as well.
void BindFeatures(Container& container)
{
    container.Bind<RaraDuvavadAnalyticsController, IRaraDuvavadAnalyticsController>();
    container.Bind<GameSounds>();
    container.Bind<BuilderModeController, IBuilderModeController>();
    container.Bind<EconomyController, IEconomyController>();
    container.Bind<LevelController, ILevelController>();
    container.Bind<LevelTransitionController, ILevelTransitionController>();
    container.Bind<PlayerCharacterController, IPlayerCharacterController>();
    container.Bind<PowerUpController, IPowerUpController>();
    container.Bind<PremiumCurrencyConversionController, IPremiumCurrencyConversionController>();
    container.Bind<TreeController, ITreeController>();
    container.Bind<TriggerZonesController, ITriggerZonesController>();
    container.Bind<WoodLogsController, IWoodLogsController>();
    container.Bind<SellingController>();
    container.Bind<BoostersController>();
    container.Bind<OverlayController>();
    container.Bind<LevelSetupController>();
    container.Bind<LevelRunController>();
}
}

// The class has no data members of its own, so the macro gets just the class and its base.
COMPONENT(RaraDuvavadContext, GameContext)

const GameId& RaraDuvavadContext::GetGameId() const
{
    // The function returns a reference, so the id must outlive the call. A local static is built
    // on the first call and reused afterwards.
    static const GameId id(GAME_ID);
    return id;
}

// Extends the container with everything specific to this game. The helpers only group the bindings
// by kind and share no state apart from the container.
void RaraDuvavadContext::InstallContextBindings(Container& container)
{
    container.Install<RaraDuvavadCheatsInstaller>();
    InstallKit(container);
    BindConfigurations(container);
    BindFeatures(container);
    // The game is bound as IGameController, so code that starts it needs to know only that
    // interface and its Run method. Its Services struct draws on the features bound above.
    container.Bind<RaraDuvavadController, IGameController>();
}
}
