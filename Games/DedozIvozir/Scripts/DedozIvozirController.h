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

// Sets the scene up and loads one level after the other. What happens in a level is in `Rules/`.
class DedozIvozirController final : public Service, public Application::IGameController, public IDedozIvozirController
{
public:
    DedozIvozirController(Stage& stage, MenuRules& menu, RunRules& run, FightRules& fight,
                          IDedozIvozirAdsController& ads, IDedozIvozirAnalyticsController& analytics,
                          Shared::IUniversalMetaController& meta, Shared::IScenesController& scenes,
                          Shared::ISceneEnginesController& sceneEngines, Shared::ICameraController& cameras,
                          Application::ILoadingScreenController& loadingScreen, Application::IHatsController& hats,
                          Application::IAvatarsController& avatars,
                          Application::IPlayerCharacterCustomizationController& customization);

    Task<Application::GameId> Run(CancellationToken ct) override;
    void ActivateMenuAndLoadCurrentLevel() override;

private:
    Task<> RunInternal(CancellationToken ct);
    Task<> GameLoop(CancellationToken ct);
    Task<> InitializeAndStoreEngines(CancellationToken ct);
    Task<> LoadOrFail(CancellationToken ct);
    Task<> LoadCurrentLevel(CancellationToken ct);
    Task<> BuildLevel(CancellationToken ct);

    Stage& _stage;
    DedozIvozirState& _state;
    MenuRules& _menu;
    RunRules& _run;
    FightRules& _fight;
    IDedozIvozirAdsController& _ads;
    IDedozIvozirAnalyticsController& _analytics;
    Shared::IUniversalMetaController& _meta;
    Shared::IScenesController& _scenes;
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::ICameraController& _cameras;
    Application::ILoadingScreenController& _loadingScreen;
    Application::IHatsController& _hats;
    Application::IAvatarsController& _avatars;
    Application::IPlayerCharacterCustomizationController& _customization;

    std::unique_ptr<CancellationSource> _levelLife;
    Completion<> _failure;
    bool _isGameRunning = false;
    bool _waitingForLevelLoad = false;
};
}
