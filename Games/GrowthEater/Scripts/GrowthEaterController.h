#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Games/GrowthEater/Scripts/Boss/GrowthEaterLevelEnd.h"
#include "Games/GrowthEater/Scripts/Menu/GrowthEaterUpgrades.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"

namespace Corvalenta::GrowthEater
{
// Plays one level after the other: set-up, menu, eating, and the level's end.
class GrowthEaterController final : public Service, public Application::IGameController
{
public:
    GrowthEaterController(Application::IAddressableResourcesProvider<GrowthEaterConfig>& config,
                          Application::IAddressableResourcesProvider<SoundsConfig>& sounds, GrowthEaterSession& session,
                          GrowthEaterLevelController& level, GrowthEaterLevelEnd& levelEnd,
                          GrowthEaterUpgrades& upgrades, GrowthEaterSkins& skins,
                          GrowthEaterAdvertisementController& ads, GrowthEaterAnalyticsController& analytics,
                          Application::IUIController& ui, Application::ILoadingScreenController& loadingScreen,
                          Application::ITargetFrameRateController& frameRate,
                          Application::IPlayerCharacterCustomizationController& customization,
                          Shared::IScenesController& scenes, Shared::ISceneEnginesController& sceneEngines,
                          Shared::ICameraController& cameras, Shared::IJoystickController& joystick,
                          Shared::IUniversalMetaController& meta);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> RunInternal(CancellationToken ct);
    Task<> PlayLevel(CancellationToken ct);
    Task<> SetUpPlayer(GrowthEaterPlayerEngine& player, CancellationToken ct);
    Task<> RunMenu(CancellationToken ct);
    // Gives how often the time was extended.
    Task<int> RunEating(CancellationToken ct);
    Task<bool> OfferMoreTime(int extendCount, CancellationToken ct);
    void ReportStart();

    Application::IAddressableResourcesProvider<GrowthEaterConfig>& _config;
    Application::IAddressableResourcesProvider<SoundsConfig>& _sounds;
    GrowthEaterSession& _session;
    GrowthEaterLevelController& _level;
    GrowthEaterLevelEnd& _levelEnd;
    GrowthEaterUpgrades& _upgrades;
    GrowthEaterSkins& _skins;
    GrowthEaterAdvertisementController& _ads;
    GrowthEaterAnalyticsController& _analytics;
    Application::IUIController& _ui;
    Application::ILoadingScreenController& _loadingScreen;
    Application::ITargetFrameRateController& _frameRate;
    Application::IPlayerCharacterCustomizationController& _customization;
    Shared::IScenesController& _scenes;
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::ICameraController& _cameras;
    Shared::IJoystickController& _joystick;
    Shared::IUniversalMetaController& _meta;
    const GrowthEaterSaveState& _record;

    Property<bool> _isInFocusMode{false};
};
}
