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
    struct Services
    {
        Application::IAddressableResourcesProvider<GrowthEaterConfig>& Config;
        Application::IAddressableResourcesProvider<SoundsConfig>& Sounds;
        GrowthEaterSession& Session;
        GrowthEaterLevelController& Level;
        GrowthEaterLevelEnd& LevelEnd;
        GrowthEaterUpgrades& Upgrades;
        GrowthEaterSkins& Skins;
        GrowthEaterAdvertisementController& Ads;
        GrowthEaterAnalyticsController& Analytics;
        Application::IUIController& UI;
        Application::ILoadingScreenController& LoadingScreen;
        Application::ITargetFrameRateController& FrameRate;
        Application::IPlayerCharacterCustomizationController& Customization;
        Shared::IScenesController& Scenes;
        Shared::ISceneEnginesController& SceneEngines;
        Shared::ICameraController& Cameras;
        Shared::IJoystickController& Joystick;
        Shared::IUniversalMetaController& Meta;
    };

    explicit GrowthEaterController(Services services);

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

    Services _services;
    const GrowthEaterSaveState& _record;

    Property<bool> _isInFocusMode{false};
};
}
