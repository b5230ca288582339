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

// The overlay's buttons, and the tutorials that make the player press them.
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

    // At the start of a level. A season's first one has no boosters.
    void UpdateAvailability();
    // Before a level: each step that is due waits until a token has been spent.
    Task<> TryRunBoostTokenTutorial(CancellationToken ct);
    // One free magnet. `ct` is that of the level's run: cut short, the tutorial comes again in a later one.
    Task<> TryRunMagnetBoosterTutorial(CancellationToken ct);

    void OnPremiumCurrencyConversionOfferClicked() override;
    void OnMovementSpeedBoostClicked() override;
    void OnStrengthBoostClicked() override;
    void OnMagnetClicked() override;

private:
    struct Booster
    {
        PowerUpType Type;
        const char* ButtonId;
        const char* Source;
        const Application::TweenedIconsSourceKey& IconSource;
        bool IsForced = false;
    };

    int LevelIndex() const;
    bool IsAtStartOfFirstBoostPass() const;
    // False if the step was skipped, as for a player without tokens.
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
    Event<> _magnetClicked;
};
}
