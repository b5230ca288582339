#include "Games/RiviRuzozu/Scripts/Stats/RaftStats.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/EnumType.h"
#include "Engine/Time/Clock.h"
#include "Games/RiviRuzozu/Scripts/RiviRuzozuAnalyticsController.h"
#include "Games/RiviRuzozu/Scripts/SaveState/RiviRuzozuSaveState.h"
#include "Games/RiviRuzozu/Scripts/Stats/RiviRuzozuConfig.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
using namespace Application;

RaftStats::RaftStats(ISaveStateController& saveState, IBoostTokensController& boostTokens, IAdsController& ads,
                     Shared::IUniversalMetaController& meta, IRiviRuzozuAnalyticsController& analytics, Clock& clock,
                     CancellationToken cancellationToken)
    : _saveState(saveState),
      _boostTokens(boostTokens),
      _ads(ads),
      _meta(meta),
      _analytics(analytics),
      _clock(clock),
      _cancellationToken(std::move(cancellationToken)),
      _record(GetGameSaveState(saveState))
{
}

void RaftStats::Setup(const RiviRuzozuConfig& config)
{
    _config = &config;
    Refresh(_moveSpeed);
    Refresh(_attackSpeed);
}

void RaftStats::Tick()
{
    for (Stat* const stat : {&_moveSpeed, &_attackSpeed})
    {
        // Nobody plays before the first `Setup`.
        if (const double left = _config ? BoostSecondsLeft(stat->Type) : 0; left > 0)
        {
            _saveState.ModifyState(SetBoostSecondsCommand{stat->Type, std::max(left - _clock.Delta(), 0.0)},
                                   SerializationTime::Never);
            Refresh(*stat);
        }
    }
}

std::optional<DateTime> RaftStats::BoostEndTime(UpgradeType type) const
{
    const double left = BoostSecondsLeft(type);
    return left > 0 ? std::optional(_clock.UtcNow() + TimeSpan::FromSeconds(left)) : std::nullopt;
}

Task<bool> RaftStats::Upgrade(UpgradeType type)
{
    const bool useAds = PaysWithAd();
    if (UpgradeLevel(type) >= _config->GetUpgradeMaxLevel(type) ||
        !co_await Pay(useAds, UpgradeName(type), UpgradeCommand{type}, _cancellationToken))
    {
        co_return false;
    }

    if (type == UpgradeType::MoveSpeed)
    {
        Refresh(_moveSpeed);
    }
    else
    {
        LogError("Setting stat {} value failed, not implemented", EnumName(type));
    }
    _analytics.SendUpgradeEvent(type, UpgradeLevel(type), _record.Attempt(), useAds);
    co_return true;
}

Task<bool> RaftStats::Boost(UpgradeType type)
{
    const bool useAds = PaysWithAd();
    if (!co_await Pay(useAds, BoostName(type), BoostCommand{type, GetBoostDuration(type)}, _cancellationToken))
    {
        co_return false;
    }

    if (type == UpgradeType::MoveSpeed || type == UpgradeType::AttackSpeed)
    {
        Refresh(type == UpgradeType::MoveSpeed ? _moveSpeed : _attackSpeed);
    }
    else
    {
        LogError("Setting boost stat {} value failed, not implemented", EnumName(type));
    }
    _analytics.SendBoostEvent(type, _record.Attempt(), useAds);
    co_return true;
}

float RaftStats::GetBoostDuration(UpgradeType type) const
{
    switch (type)
    {
    case UpgradeType::MoveSpeed:
        return _config->MoveSpeedBoostDuration;
    case UpgradeType::AttackSpeed:
        return _config->AttackSpeedBoostDuration;
    }
    LogError("Boost duration {} failed, not implemented", EnumName(type));
    return 0;
}

bool RaftStats::PaysWithAd() const
{
    return _boostTokens.TokensCount().Get() < 1;
}

Task<bool> RaftStats::Pay(bool useAds, std::string name, SaveStateCommand bought, CancellationToken ct)
{
    if (!useAds)
    {
        co_return co_await _meta.TrySpendBoostTokens(1, {bought}, name, /*isForcedUsage=*/false,
                                                     Shared::FromMiddleOfScreen, ct);
    }
    if (!_ads.HasPreloadedRewardedAd().Get() || !co_await _ads.ShowPreloadedRewardedAd(name, ct))
    {
        co_return false;
    }
    _saveState.ModifyState(bought);
    co_return true;
}

double RaftStats::BoostSecondsLeft(UpgradeType type) const
{
    // Only a damaged record holds more than a whole boost.
    return std::min<double>(_record.GetBoostSeconds(type), GetBoostDuration(type));
}

int RaftStats::UpgradeLevel(UpgradeType type) const
{
    return std::clamp(_record.GetUpgradeLevel(type), 1, _config->MoveSpeedMaxLevel);
}

void RaftStats::Refresh(Stat& stat)
{
    stat.Value.Set(_config->GetStatValue(stat.Type, UpgradeLevel(stat.Type), BoostSecondsLeft(stat.Type) > 0));
}
}
