/*
 * Declares what the game's container holds: shared installers, configurations, the game's own
 * services and the game controller, with the cheats last. The services are bound by type alone,
 * and their constructors name what they need. A new service therefore has to be listed here before
 * others can ask for it.
 */
#include "Games/RovivOvoduze/Scripts/RovivOvoduzeContext.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/Boosters/BoostsController.h"
#include "Games/RovivOvoduze/Scripts/Boosters/PowerupsController.h"
#include "Games/RovivOvoduze/Scripts/Cheats/RovivOvoduzeCheats.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomersController.h"
#include "Games/RovivOvoduze/Scripts/Economy/EconomyAndGameplayMegaController.h"
#include "Games/RovivOvoduze/Scripts/Economy/SalesController.h"
#include "Games/RovivOvoduze/Scripts/Offers/MoneyOffer.h"
#include "Games/RovivOvoduze/Scripts/Offers/PremiumCurrencyConversionController.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileTraffic.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/MilestoneController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/RestaurantSounds.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"
#include "Games/RovivOvoduze/Scripts/RovivOvoduzeController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/Tables/MealsController.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialController.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialGuide.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/WorkLessons.h"
#include "Games/RovivOvoduze/Scripts/UI/RovivOvoduzeOverlayController.h"
#include "Games/RovivOvoduze/Scripts/UI/SmallScreens.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/PadPayments.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockConfigs.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeShopController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeTracks.h"
#include "Games/RovivOvoduze/Scripts/Workers/WorkerEngine.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideInstaller.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
// These installers come from the shared layer and bring what is not particular to this game, such
// as scenes, camera and joystick. The game's own types are bound separately below.
void InstallKit(Container& container)
{
    container.Install<Shared::SceneEnginesInstaller>();
    container.Install<Shared::ScenesInstaller>();
    container.Install<Shared::CameraInstaller>();
    container.Install<Shared::JoystickInstaller>();
    container.Install<Shared::WaypointGuideInstaller>();
    container.Install<Shared::MultiplyRewardsByAdInstaller>();
    container.Install<Shared::UniversalMetaInstaller>();
}

// Pairs each configuration type with the address of its resource. The address is written out and
// not derived from the type, as `SoundsConfig` under "RovivOvoduze/Sounds" shows, so renaming a
// type leaves it alone, while moving a resource means changing it here. Consumers ask for the
// provider of a type, as `RestaurantSounds` does with
// `IAddressableResourcesProvider<SoundsConfig>`.
void BindConfigurations(Container& container)
{
    BindResources<CostConfig>(container, "RovivOvoduze/CostConfig");
    BindResources<UnlockOrderChart>(container, "RovivOvoduze/UnlockOrderChart");
    BindResources<SoundsConfig>(container, "RovivOvoduze/Sounds");
    BindResources<PlayerUpgradeConfig>(container, "RovivOvoduze/PlayerUpgradeConfig");
    BindResources<WorkerUpgradeConfig>(container, "RovivOvoduze/WorkerUpgradeConfig");
    BindResources<PremiumCurrencyConversionConfig>(container, "RovivOvoduze/PremiumCurrencyConversionConfig");
}

// The fold expression calls `Bind` once for each type, from left to right: `BindEach<A,
// B>(container)` becomes `container.Bind<A>(), container.Bind<B>()`. An empty list compiles and
// binds nothing.
template <class... Services>
void BindEach(Container& container)
{
    (container.Bind<Services>(), ...);
}
}

COMPONENT(RovivOvoduzeContext, GameContext)

const GameId& RovivOvoduzeContext::GetGameId() const
{
    // Created at the first call and kept until the program ends, so the returned reference stays
    // valid for callers that hold on to it.
    static const GameId id("RovivOvoduze");
    return id;
}

void RovivOvoduzeContext::InstallContextBindings(Container& container)
{
    InstallKit(container);
    BindConfigurations(container);
    BindEach<RestaurantRecord, TimeScaleController, RestaurantSounds, RovivOvoduzeAnalyticsController>(container);
    BindEach<PlayerController, CustomersController, TableController, MealsController, WorkerController>(container);
    BindEach<EconomyAndGameplayMegaController, SalesController, PileTraffic, UnlocksController, PadPayments>(container);
    BindEach<UpgradeController, UpgradeShopController, BoostsController, PowerupsController, NoAdsController>(
        container);
    // `MilestoneController` takes `UnlockStarsController` and `TimeScaleController` by reference,
    // so it depends on both bindings. Removing either from these lists would leave its constructor
    // without an argument.
    BindEach<UnlockStarsController, MilestoneController, PremiumCurrencyConversionController>(container);
    BindEach<RovivOvoduzeOverlayController, TutorialGuide, WorkLessons, TutorialController>(container);
    // Unlike the services above, this one is bound together with an interface, `IGameController`,
    // so that code which does not know this game's own type can work with it.
    container.Bind<RovivOvoduzeController, IGameController>();
    container.Install<RovivOvoduzeCheatsInstaller>();
}
}
