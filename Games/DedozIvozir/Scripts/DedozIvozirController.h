/*
 * Declares the controller that leads the game through its levels. It holds references to its
 * services, to the stage and to the stage's state, so forward declarations are enough here. One
 * level is loaded at a time, guarded by two flags, and an error in a load is kept in a completion
 * on which the game loop waits.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Completion.h"
#include "Engine/Tasks/Task.h"
#include "Games/DedozIvozir/Scripts/IDedozIvozirController.h"

#include <memory>

namespace Corvalenta::Application
{
class IAvatarsController;
class IHatsController;
class ILoadingScreenController;
class IPlayerCharacterCustomizationController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class ISceneEnginesController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirState;
class FightRules;
class IDedozIvozirAdsController;
class IDedozIvozirAnalyticsController;
class MenuRules;
class RunRules;
class Stage;

// Sets up the scene, and loads one level after the other. The classes in `Rules/` decide what happens within a level.
class DedozIvozirController final : public Service, public Application::IGameController, public IDedozIvozirController
{
public:
    // The members are references, so copying the struct copies no service, and the services must
    // outlive the controller.
    struct Services
    {
        MenuRules& Menu;
        RunRules& Run;
        FightRules& Fight;
        Shared::ISceneEnginesController& SceneEngines;
        Application::ILoadingScreenController& LoadingScreen;
        Shared::ICameraController& Cameras;
        Application::IHatsController& Hats;
        Shared::IScenesController& Scenes;
        IDedozIvozirAdsController& Ads;
        IDedozIvozirAnalyticsController& Analytics;
        Shared::IUniversalMetaController& Meta;
        Application::IAvatarsController& Avatars;
        Application::IPlayerCharacterCustomizationController& Customization;
    };

    DedozIvozirController(Services services, Stage& stage);

    Task<Application::GameId> Run(CancellationToken ct) override;
    // Returns before the level is ready. Does nothing while another load is running, before the
    // engines are stored, or after the game was cancelled.
    void ActivateMenuAndLoadCurrentLevel() override;

private:
    Task<> RunInternal(CancellationToken ct);
    Task<> GameLoop(CancellationToken ct);
    Task<> InitializeAndStoreEngines(CancellationToken ct);
    // Wraps `LoadCurrentLevel`: keeps the waiting flag set meanwhile and passes exceptions on to
    // `_failure`.
    Task<> LoadOrFail(CancellationToken ct);
    Task<> LoadCurrentLevel(CancellationToken ct);
    Task<> BuildLevel(CancellationToken ct);

    Services _services;
    Stage& _stage;
    DedozIvozirState& _state;

    // Null until the first load. Each load cancels the old source before replacing it.
    std::unique_ptr<CancellationSource> _levelLife; // cancels `Stage::LevelToken`
    Completion<> _failure;                          // completed only by the error of a level that can't be loaded
    // Becomes true once the engines are stored.
    bool _isGameRunning = false;
    bool _waitingForLevelLoad = false;
};
}
