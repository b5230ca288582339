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

// How fast the player's raft moves and fires, and what he can buy to change that. Boosts run on from level to level.
class RaftStats final : public Service, public IUpgradeCallbacks
{
public:
    RaftStats(Application::ISaveStateController& saveState, Application::IBoostTokensController& boostTokens,
              Application::IAdsController& ads, Shared::IUniversalMetaController& meta,
              IRiviRuzozuAnalyticsController& analytics, Clock& clock, CancellationToken cancellationToken);

    // At the start of each level, and before anything else is asked.
    void Setup(const RiviRuzozuConfig& config);

    const ReadOnlyProperty<float>& MoveSpeed() const { return _moveSpeed.Value; }
    // Shots per second.
    const ReadOnlyProperty<float>& AttackSpeed() const { return _attackSpeed.Value; }
    // Empty while no boost of that stat runs.
    std::optional<DateTime> BoostEndTime(UpgradeType type) const;

    Task<bool> Upgrade(UpgradeType type) override;
    Task<bool> Boost(UpgradeType type) override;
    float GetBoostDuration(UpgradeType type) const override;

private:
    struct Stat
    {
        UpgradeType Type;
        Property<float> Value{};
        std::optional<double> BoostEnd{}; // in unscaled time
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
    CancellationToken _cancellationToken; // the game's
    const RiviRuzozuSaveState& _record;

    const RiviRuzozuConfig* _config = nullptr;
    Stat _moveSpeed{UpgradeType::MoveSpeed};
    Stat _attackSpeed{UpgradeType::AttackSpeed};
};
}
