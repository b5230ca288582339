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
    BoostersController(Application::ISaveStateController& saveState, Shared::IUniversalMetaController& meta,
                       Application::IAdsController& ads, Application::IInterstitialAdsController& interstitials,
                       Application::IBoostTokensController& tokens, Application::IBoostPassController& boostPass,
                       Application::IHighlightController& highlights, Shared::IJoystickController& joystick,
                       ILevelController& level, IPowerUpController& powerUps, IPlayerCharacterController& player,
                       IWoodLogsController& woodLogs, SellingController& selling,
                       IPremiumCurrencyConversionController& conversion, IRaraDuvavadAnalyticsController& analytics,
                       CancellationToken lifetime);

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

    Application::ISaveStateController& _saveState;
    Shared::IUniversalMetaController& _meta;
    Application::IAdsController& _ads;
    Application::IInterstitialAdsController& _interstitials;
    Application::IBoostTokensController& _tokens;
    Application::IBoostPassController& _boostPass;
    Application::IHighlightController& _highlights;
    Shared::IJoystickController& _joystick;
    ILevelController& _level;
    IPowerUpController& _powerUps;
    IPlayerCharacterController& _player;
    IWoodLogsController& _woodLogs;
    SellingController& _selling;
    IPremiumCurrencyConversionController& _conversion;
    IRaraDuvavadAnalyticsController& _analytics;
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
