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
// The game's controller. It plays one level after the other: set-up, menu, eating, and the level's end.
class GrowthEaterController final : public Service, public Application::IGameController
{
public:
    struct Services
    {
        Application::IAddressableResourcesProvider<SoundsConfig>& Sounds;
        Application::IAddressableResourcesProvider<GrowthEaterConfig>& Config;
        GrowthEaterSession& Session;
        Shared::ISceneEnginesController& SceneEngines;
        GrowthEaterLevelEnd& LevelEnd;
        GrowthEaterUpgrades& Upgrades;
        GrowthEaterSkins& Skins;
        Application::IUIController& UI;
        GrowthEaterAdvertisementController& Ads;
        Shared::ICameraController& Cameras;
        Shared::IScenesController& Scenes;
        Application::ILoadingScreenController& LoadingScreen;
        Shared::IJoystickController& Joystick;
        GrowthEaterLevelController& Level;
        GrowthEaterAnalyticsController& Analytics;
        Application::ITargetFrameRateController& FrameRate;
        Shared::IUniversalMetaController& Meta;
        Application::IPlayerCharacterCustomizationController& Customization;
    };

    explicit GrowthEaterController(Services services);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> RunInternal(CancellationToken ct);
    Task<> PlayLevel(CancellationToken ct);
    Task<> SetUpPlayer(GrowthEaterPlayerEngine& player, CancellationToken ct);
    Task<> RunMenu(CancellationToken ct);
    // Returns how often the player has extended the time.
    Task<int> RunEating(CancellationToken ct);
    // Returns true if the player has watched the advertisement and got the time.
    Task<bool> OfferMoreTime(int extendCount, CancellationToken ct);
    void ReportStart();

    Services _services;
    const GrowthEaterSaveState& _record;

    // Hides the shell's buttons from the start of the eating until the next level's menu.
    Property<bool> _isInFocusMode{false};
};
}
