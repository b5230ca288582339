#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Time/DateTime.h"
#include "Games/RiviRuzozu/Scripts/Stats/IUpgradeCallbacks.h"

#include <optional>
#include <string>

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Application
{
class IAdsController;
class IBoostTokensController;
class ISaveStateController;
class SaveStateCommand;
}

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::RiviRuzozu
{
class IRiviRuzozuAnalyticsController;
struct RiviRuzozuConfig;
struct RiviRuzozuSaveState;

// How fast the player's raft moves and fires, and the upgrades and boosts that change it. A boost that is running goes
// on in the next level.
class RaftStats final : public Service, public IUpgradeCallbacks
{
public:
    RaftStats(Application::ISaveStateController& saveState, Application::IBoostTokensController& boostTokens,
              Application::IAdsController& ads, Shared::IUniversalMetaController& meta,
              IRiviRuzozuAnalyticsController& analytics, Clock& clock, CancellationToken cancellationToken);

    // Must be called at the start of each level, before all other calls.
    void Setup(const RiviRuzozuConfig& config);

    // Units per second, without the extra speed for each person aboard.
    const ReadOnlyProperty<float>& MoveSpeed() const { return _moveSpeed.Value; }
    // Shots per second of each cannon.
    const ReadOnlyProperty<float>& AttackSpeed() const { return _attackSpeed.Value; }
    // When the stat's boost ends, or nothing if none is running.
    std::optional<DateTime> BoostEndTime(UpgradeType type) const;

    Task<bool> Upgrade(UpgradeType type) override;
    Task<bool> Boost(UpgradeType type) override;
    float GetBoostDuration(UpgradeType type) const override;

private:
    struct Stat
    {
        UpgradeType Type;
        Property<float> Value{};
        std::optional<double> BoostEnd{}; // by `Clock::Now()`
    };

    bool PaysWithAd() const;
    Task<bool> Pay(bool useAds, std::string name, Application::SaveStateCommand bought, CancellationToken ct);
    Task<> RunBoost(Stat& stat, CancellationToken ct);
    int UpgradeLevel(UpgradeType type) const;
    void Refresh(Stat& stat);

    Application::ISaveStateController& _saveState;
    Application::IBoostTokensController& _boostTokens;
    Application::IAdsController& _ads;
    Shared::IUniversalMetaController& _meta;
    IRiviRuzozuAnalyticsController& _analytics;
    Clock& _clock;
    CancellationToken _cancellationToken; // cancelled when the game ends
    const RiviRuzozuSaveState& _record;

    const RiviRuzozuConfig* _config = nullptr;
    Stat _moveSpeed{UpgradeType::MoveSpeed};
    Stat _attackSpeed{UpgradeType::AttackSpeed};
};
}
