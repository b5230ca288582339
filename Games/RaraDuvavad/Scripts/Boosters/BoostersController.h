#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Games/RaraDuvavad/Scripts/UI/OverlayUI.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class IAdsController;
class IBoostPassController;
class IBoostTokensController;
class IHighlightController;
class IInterstitialAdsController;
class ISaveStateController;
class TweenedIconsSourceKey;
}

namespace Corvalenta::Shared
{
class IJoystickController;
class IUniversalMetaController;
}

namespace Corvalenta::RaraDuvavad
{
class ILevelController;
class IPlayerCharacterController;
class IPowerUpController;
class IPremiumCurrencyConversionController;
class IRaraDuvavadAnalyticsController;
class IWoodLogsController;
struct RaraDuvavadSaveState;
class SellingController;

// What the overlay's buttons do, and the tutorials that make the player press them.
class BoostersController final : public Service, public OverlayUIHandle::ICallbacks
{
public:
    struct Services
    {
        Application::ISaveStateController& SaveState;
        Shared::IUniversalMetaController& Meta;
        Application::IAdsController& Ads;
        Application::IInterstitialAdsController& Interstitials;
        Application::IBoostTokensController& Tokens;
        Application::IBoostPassController& BoostPass;
        Application::IHighlightController& Highlights;
        Shared::IJoystickController& Joystick;
        ILevelController& Level;
        IPowerUpController& PowerUps;
        IPlayerCharacterController& Player;
        IWoodLogsController& WoodLogs;
        SellingController& Selling;
        IPremiumCurrencyConversionController& Conversion;
        IRaraDuvavadAnalyticsController& Analytics;
    };

    BoostersController(Services services, CancellationToken lifetime);

    const ReadOnlyProperty<bool>& AreBoostsAvailable() const { return _areBoostsAvailable; }
    const ReadOnlyProperty<bool>& IsMagnetBoostAvailable() const { return _isMagnetBoostAvailable; }
    const ReadOnlyProperty<bool>& IsForcingMagnetBoost() const { return _forcingMagnetBoost; }
    // False while no log lies on the ground and none is carried: a magnet would sell nothing.
    const ReadOnlyProperty<bool>& HasLogsForMagnet() const { return _hasLogsForMagnet; }

    // Must be called at the start of each level. The first level of a season has no boosters.
    void UpdateAvailability();
    // Runs before a level. Each lesson that is due highlights a booster's button, and waits until the player has spent
    // a boost token.
    Task<> TryRunBoostTokenTutorial(CancellationToken ct);
    // Makes the player use one free magnet. `ct` must end with the level's run: if the level ends first, the tutorial
    // is shown again in a later level.
    Task<> TryRunMagnetBoosterTutorial(CancellationToken ct);
    // Waits until a magnet that is in use has sold its logs. It is in use from the tap on, also while its advertisement
    // is shown.
    Task<> WaitForMagnet(CancellationToken ct);

    void OnPremiumCurrencyConversionOfferClicked() override;
    void OnMovementSpeedBoostClicked() override;
    void OnStrengthBoostClicked() override;
    void OnMagnetClicked() override;

private:
    struct Booster
    {
        PowerUpType Type;
        const char* ButtonId;
        const char* Source; // names the button in the reports
        const Application::TweenedIconsSourceKey& IconSource;
        bool IsForced = false; // true while a lesson waits until the player uses it
    };

    void UpdateHasLogsForMagnet();
    int LevelIndex() const;
    bool IsAtStartOfFirstBoostPass() const;
    // Waits until the player has spent a token on this booster, then applies `mark`. False if the player has no token
    // or the button is missing.
    Task<bool> ForceToken(Booster& booster, std::string step, std::optional<Application::SaveStateCommand> mark,
                          CancellationToken ct);
    Task<> UseBooster(const Booster& booster, CancellationToken ct);
    Task<> UseMagnet(bool isForced, CancellationToken ct);
    void EndMagnetTutorial();
    Task<> BlockInterstitialAds(double seconds, CancellationToken ct);

    Services _services;
    CancellationToken _lifetime;
    const RaraDuvavadSaveState& _record;
    Booster _speed{PowerUpType::SpeedBoost, "wc-speed-boost-button", "wc_movement_speed", SPEED_POWER_UP_SOURCE_KEY};
    Booster _strength{PowerUpType::StrengthBoost, "wc-strength-boost-button", "wc_strength_boost",
                      STRENGTH_POWER_UP_SOURCE_KEY};
    Property<bool> _areBoostsAvailable{false};
    Property<bool> _isMagnetBoostAvailable{false};
    Property<bool> _forcingMagnetBoost{false};
    Property<bool> _hasLogsForMagnet{false};
    int _magnetsInUse = 0;
    Event<> _magnetClicked;
};
}
