/*
 * Wires the game together. The context gives the application the game's id, title and short code,
 * and when it is asked for bindings it installs `RiviRuzozuInstaller`. That binds the game's own
 * controllers, its configuration and the parts of a level, and then adds the shared modules. Both
 * types exist only in this source file, so other code cannot name them.
 */
#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelController.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelFleet.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelRewards.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelScreens.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelState.h"
#include "Games/RiviRuzozu/Scripts/Objective/HomeDelivery.h"
#include "Games/RiviRuzozu/Scripts/Objective/ObjectiveController.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftController.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceController.h"
#include "Games/RiviRuzozu/Scripts/RiviRuzozuAnalyticsController.h"
#include "Games/RiviRuzozu/Scripts/RiviRuzozuConstants.h"
#include "Games/RiviRuzozu/Scripts/RiviRuzozuController.h"
#include "Games/RiviRuzozu/Scripts/Stats/RaftStats.h"
#include "Games/RiviRuzozu/Scripts/Stats/RiviRuzozuConfig.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::RiviRuzozu
{
namespace
{
struct RiviRuzozuInstaller
{
    void InstallBindings(Container& container) const
    {
        // A second type is the interface under which others ask for the class: the controller's
        // `Services` takes an `IRaftController&`, for example. Classes bound without one are asked
        // for by their own type, such as `LevelState&`.
        container.Bind<RiviRuzozuController, Application::IGameController>();
        container.Bind<RiviRuzozuAnalyticsController, IRiviRuzozuAnalyticsController>();
        container.Bind<RaftController, IRaftController>();
        container.Bind<LevelController, ILevelController>();
        container.Bind<ObjectiveController>();
        container.Bind<ResourceController, IResourceController>();
        // `RunInternal` waits for this configuration before the first level and throws if there is
        // none.
        Application::BindResources<RiviRuzozuConfig>(container, "RiviRuzozuConfig");

        // The controller keeps references to these for as long as it lives, so one level after the
        // other uses the same objects. State in them must be reset when a level begins, as
        // `BeginLevel` does for `LevelState` and `RaftStats`.
        container.Bind<LevelState>();
        container.Bind<LevelFleet>();
        container.Bind<LevelRewards>();
        container.Bind<LevelScreens>();
        container.Bind<HomeDelivery>();
        container.Bind<RaftStats>();
        container.Bind<JoystickRaftNavigator>();

        // The controller also needs the shared camera, joystick, scene and meta controllers, none
        // of which is bound above.
        container.Install<Shared::CameraInstaller>();
        container.Install<Shared::SceneEnginesInstaller>();
        container.Install<Shared::JoystickInstaller>();
        container.Install<Shared::MultiplyRewardsByAdInstaller>();
        container.Install<Shared::UniversalMetaInstaller>();
        container.Install<Shared::ScenesInstaller>();
    }
};
}

class RiviRuzozuContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    // `GetGameSaveState` looks up the saved state with the same id, so changing it affects more
    // than the context.
    const Application::GameId& GetGameId() const override { return RiviRuzozuConstants::GAME_ID; }
    std::string DisplayName() const override { return RiviRuzozuConstants::TITLE; }
    // The level events in the analytics controller begin with the same letters but spell them out
    // themselves, so a change here does not reach them.
    std::string ShortCode() const override { return "rb"; }

private:
    void InstallContextBindings(Container& container) override { container.Install<RiviRuzozuInstaller>(); }
};

COMPONENT(RiviRuzozuContext, GameContext)
}
