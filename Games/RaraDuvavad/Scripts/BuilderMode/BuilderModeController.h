#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/IBuilderModeController.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownVisit.h"
#include "Games/RaraDuvavad/Scripts/UI/LevelRewardsUI.h"

#include <memory>

namespace Corvalenta::Application
{
class IAdsController;
class IInterstitialAdsController;
class ILoadingScreenController;
class IMissionSystemController;
class IPlayerCharacterVisualsController;
class ISaveStateController;
class ISoundsController;
class ITargetFrameRateController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::RaraDuvavad
{
struct BuilderModeConfig;
class BuilderModeEngine;
class IEconomyController;
class ILevelController;
class IRaraDuvavadAnalyticsController;
struct RaraDuvavadSaveState;

class BuilderModeController final : public Service,
                                    public IBuilderModeController,
                                    public LevelRewardsUIHandle::ICallbacks
{
public:
    BuilderModeController(Application::ISaveStateController& saveState,
                          Application::IAddressableResourcesProvider<BuilderModeConfig>& provider,
                          Shared::IScenesController& scenes, Shared::ISceneEnginesController& sceneEngines,
                          Application::ILoadingScreenController& loadingScreen,
                          Application::IPlayerCharacterVisualsController& visuals,
                          Application::ITargetFrameRateController& frameRates,
                          Application::IUIBlockerController& uiBlocker, Application::IUIController& ui,
                          Shared::IUniversalMetaController& meta, Application::IAdsController& ads,
                          Application::IInterstitialAdsController& interstitials,
                          Application::IMissionSystemController& missions, Application::ISoundsController& sounds,
                          IEconomyController& economy, ILevelController& level,
                          IRaraDuvavadAnalyticsController& analytics);

    Task<> RunBuilderMode(Property<bool>& isInFocusMode, CancellationToken ct) override;

    Task<bool> OnWatchAd(CancellationToken ct) override;

private:
    std::shared_ptr<TownVisit> LoadVisit(const BuilderModeConfig& config) const;
    Task<> Arrive(Ref<BuilderModeEngine> engine, std::shared_ptr<TownVisit> visit, bool hasJustEntered,
                  CancellationToken ct);
    // From the lifting of the cover until the player has tapped continue.
    Task<> Stay(Ref<BuilderModeEngine> engine, std::shared_ptr<TownVisit> visit, Property<bool>& isInFocusMode,
                CancellationToken ct);
    void HandleBuildingPhaseOver(const TownVisit& visit, int buildingsToPlace);
    // Editing begins when nothing covers the town.
    Task<> RunPostBuildingPhase(Ref<BuilderModeEngine> engine, std::shared_ptr<TownVisit> visit, CancellationToken ct);
    Task<> ShowRewardScreen(const TownVisit& visit, CancellationToken ct);
    int NumberInSeason() const;

    Application::ISaveStateController& _saveState;
    Application::IAddressableResourcesProvider<BuilderModeConfig>& _provider;
    Shared::IScenesController& _scenes;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::ILoadingScreenController& _loadingScreen;
    Application::IPlayerCharacterVisualsController& _visuals;
    Application::ITargetFrameRateController& _frameRates;
    Application::IUIBlockerController& _uiBlocker;
    Application::IUIController& _ui;
    Shared::IUniversalMetaController& _meta;
    Application::IAdsController& _ads;
    Application::IInterstitialAdsController& _interstitials;
    Application::IMissionSystemController& _missions;
    Application::ISoundsController& _sounds;
    IEconomyController& _economy;
    ILevelController& _level;
    IRaraDuvavadAnalyticsController& _analytics;
    const RaraDuvavadSaveState& _record;
};
}
