/*
 * Joins the saved end dates, the pick-ups in the scene and the rewards of advertisements into one
 * service. State that must survive a restart is read through `_record` and changed through
 * `_saveState`, while the properties are only views for the display. `Tick` sets the active flags,
 * and the activations set the durations. `_blockedSince` links the two: it freezes the time that
 * `Tick` compares with, until the blocked time is added to the end dates.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/IPowerUpController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"
#include "Games/RaraDuvavad/Scripts/UI/RewardedAdPowerUpUI.h"

#include <optional>

namespace Corvalenta::Application
{
class IAdsController;
class ISaveStateController;
class IShopConnectedPremiumCurrencyController;
class ITimeController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
class IUniversalMetaController;
}

namespace Corvalenta::RaraDuvavad
{
class GameSounds;
class IRaraDuvavadAnalyticsController;
class PowerUpBehaviour;
class PowerUpEngine;
struct RaraDuvavadSaveState;

class PowerUpController final : public Service,
                                public IPowerUpController,
                                public RewardedAdPowerUpUIHandle::ICallbacks,
                                public IInitializable,
                                public ITickable
{
public:
    // The services are kept as references, so they must outlive this object.
    PowerUpController(Shared::ISceneEnginesController& sceneEngines, Application::ISaveStateController& saveState,
                      Application::ITimeController& time, IRaraDuvavadAnalyticsController& analytics,
                      Shared::IUniversalMetaController& meta, Application::IAdsController& ads,
                      Application::IShopConnectedPremiumCurrencyController& gems, GameSounds& sounds);

    void Initialize() override;
    void Tick() override;

    // The flags change in `Tick`, so a new activation shows in them from the next tick on, while
    // its duration is set at once.
    const ReadOnlyProperty<bool>& IsStrengthUpActive() const override { return _isStrengthUpActive; }
    const ReadOnlyProperty<bool>& IsSpeedUpActive() const override { return _isSpeedUpActive; }
    const ReadOnlyProperty<std::optional<TimeSpan>>& StrengthUpDuration() const override { return _strengthDuration; }
    const ReadOnlyProperty<std::optional<TimeSpan>>& SpeedUpDuration() const override { return _speedDuration; }

    void SetupAfterSceneLoad() override;
    void SetupAfterLevelLoad() override;
    void SpawnPowerUp(PowerUpType type, Vector3 position) override;
    Task<> CollectPowerUp(Ref<PowerUpBehaviour> powerUp, CancellationToken ct) override;
    void ActivateStrengthUp() override;
    void ActivateSpeedUp() override;

    // `TryUseGems` and `TryWatchAd` serve `RewardedAdPowerUpUI`, a screen that nothing in the game opens.
    Task<bool> TryUseGems(CancellationToken ct) override;
    // Like `TryUseGems`, this only reports whether the price was paid. Neither method activates a
    // power-up.
    Task<bool> TryWatchAd(CancellationToken ct) override;

private:
    // Extends the power-up, and returns the time that it now has left.
    std::optional<TimeSpan> Activate(PowerUpType type, DateTime RaraDuvavadSaveState::* endDate);
    // Called with true when a block starts and with false when it ends.
    void OnGameBlocked(bool isBlocked);
    // Adds the time that the current block has lasted to the ends of both power-ups. The block is measured anew from
    // now on.
    void GiveBackBlockedTime();

    Shared::ISceneEnginesController& _sceneEngines;
    Application::ISaveStateController& _saveState;
    Application::ITimeController& _time;
    IRaraDuvavadAnalyticsController& _analytics;
    Shared::IUniversalMetaController& _meta;
    Application::IAdsController& _ads;
    Application::IShopConnectedPremiumCurrencyController& _gems;
    GameSounds& _sounds;
    // Must show each change as soon as `ModifyState` returns: `Activate` reads an end date right
    // after `GiveBackBlockedTime` has moved it.
    const RaraDuvavadSaveState& _record;
    // Empty until `SetupAfterSceneLoad`. `Activate` allows for that, but the level setup and
    // `SpawnPowerUp` do not.
    Ref<PowerUpEngine> _engine;
    Property<bool> _isStrengthUpActive{false};
    Property<bool> _isSpeedUpActive{false};
    // Both durations become empty again if an activation leaves no time.
    Property<std::optional<TimeSpan>> _strengthDuration;
    Property<std::optional<TimeSpan>> _speedDuration;
    std::optional<DateTime> _blockedSince; // empty while the game is not blocked
};
}
