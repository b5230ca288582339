/*
 * Declares the service that takes the player through one visit to the town, from loading it to the
 * reward screen. The private tasks pass one `TownVisit` along in a shared pointer, so it lives as
 * long as a task, the scene's engine or the screen still holds it. Building and editing take place
 * in that object, which carries the result from step to step. The service itself keeps only its
 * collaborators, the saved record and the level's reward.
 */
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
    // Holds references only, so everything named here has to outlive the controller.
    struct Services
    {
        Application::IAdsController& Ads;
        IEconomyController& Economy;
        Application::IInterstitialAdsController& Interstitials;
        ILevelController& Level;
        Application::ILoadingScreenController& LoadingScreen;
        Application::IPlayerCharacterVisualsController& Visuals;
        Application::ISaveStateController& SaveState;
        Shared::ISceneEnginesController& SceneEngines;
        Shared::IScenesController& Scenes;
        Application::ITargetFrameRateController& FrameRates;
        Application::IUIBlockerController& UIBlocker;
        Application::IUIController& UI;
        Shared::IUniversalMetaController& Meta;
        Application::ISoundsController& Sounds;
        IRaraDuvavadAnalyticsController& Analytics;
        Application::IAddressableResourcesProvider<BuilderModeConfig>& Provider;
        Application::IMissionSystemController& Missions;
    };

    explicit BuilderModeController(Services services);

    // The task keeps only a reference to `isInFocusMode`, so the caller's property has to live
    // until the task has ended.
    Task<> RunBuilderMode(bool hasJustEntered, Property<bool>& isInFocusMode, CancellationToken ct) override;

    Task<bool> OnWatchAd(CancellationToken ct) override;

private:
    // The result is shared because the engine's `Setup` stores a pointer of its own, and the
    // handle of the screen holds another one.
    std::shared_ptr<TownVisit> LoadVisit(const BuilderModeConfig& config) const;
    Task<> Arrive(Ref<BuilderModeEngine> engine, std::shared_ptr<TownVisit> visit, bool hasJustEntered,
                  CancellationToken ct);
    // Lifts the loading screen, and waits until the player has tapped continue.
    Task<> Stay(Ref<BuilderModeEngine> engine, std::shared_ptr<TownVisit> visit, Property<bool>& isInFocusMode,
                CancellationToken ct);
    void HandleBuildingPhaseOver(const TownVisit& visit, int buildingsToPlace);
    // Starts the editing phase once no popup covers the town.
    Task<> RunPostBuildingPhase(Ref<BuilderModeEngine> engine, std::shared_ptr<TownVisit> visit, CancellationToken ct);
    // Takes a plain reference, unlike `Arrive` and `Stay`, so the caller has to hold the visit
    // until this task is done.
    Task<> ShowRewardScreen(const TownVisit& visit, CancellationToken ct);
    // Unlike `LevelNumber`, begins again at 1 in each season. Several reports name the level by it.
    int NumberInSeason() const;

    Services _services;
    // Refers to the live record and is no copy, so later changes to the save state show here. It
    // is declared after `_services` and therefore initialised after it.
    const RaraDuvavadSaveState& _record;
    int _levelReward = 0; // in coins; a watched advertisement pays it once more
};
}
