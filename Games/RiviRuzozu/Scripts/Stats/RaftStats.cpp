/*
 * Keeps the move and attack speed of the raft up to date as upgrades and boosts are bought. A
 * purchase first goes through `Pay`, which takes a token or shows an advertisement and hands over
 * a command for the save state. Only then does `Refresh` work out the value again, from the saved
 * level, the config and whether `BoostEnd` is set. `Setup` has to come first, because the levels,
 * durations and values are all read through `_config`.
 */
#include "Games/RiviRuzozu/Scripts/Stats/RaftStats.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/EnumType.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RiviRuzozu/Scripts/RiviRuzozuAnalyticsController.h"
#include "Games/RiviRuzozu/Scripts/SaveState/RiviRuzozuSaveState.h"
#include "Games/RiviRuzozu/Scripts/Stats/RiviRuzozuConfig.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
using namespace Application;

// `_record` is fetched once but read anew on each call, so `Refresh` relies on it to show the
// level that a purchase has just saved.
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
    // Only the address is kept, so the config must outlive its use here. `BoostEnd` is left alone,
    // which is why a running boost also counts in the values refreshed below.
    _config = &config;
    Refresh(_moveSpeed);
    Refresh(_attackSpeed);
}

std::optional<DateTime> RaftStats::BoostEndTime(UpgradeType type) const
{
    // Computed from now, because the date may not have kept step with the game's clock, which stands still in a pause.
    return (type == UpgradeType::MoveSpeed ? _moveSpeed : _attackSpeed)
        .BoostEnd.transform([this](double end) { return _clock.UtcNow() + TimeSpan::FromSeconds(end - _clock.Now()); });
}

Task<bool> RaftStats::Upgrade(UpgradeType type)
{
    // Read once, before the payment, because paying can change the answer: with 1 token left, the
    // count is 0 afterwards, and analytics would report an advertisement.
    const bool useAds = PaysWithAd();
    // The level is checked first, so that nothing is paid at the highest level.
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
    if (!co_await Pay(useAds, BoostName(type), BoostCommand{type}, _cancellationToken))
    {
        co_return false;
    }

    if (type == UpgradeType::MoveSpeed || type == UpgradeType::AttackSpeed)
    {
        // Not awaited, so the caller hears of the purchase without waiting for the boost to run
        // out.
        RunBoost(type == UpgradeType::MoveSpeed ? _moveSpeed : _attackSpeed, _cancellationToken).Forget();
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
        // The command travels with the tokens, so this branch does not call `ModifyState` itself.
        co_return co_await _meta.TrySpendBoostTokens(1, {bought}, name, /*isForcedUsage=*/false,
                                                     Shared::FromMiddleOfScreen, ct);
    }
    // Without a preloaded advertisement, or if showing it fails, the purchase ends here and the
    // save state stays as it was.
    if (!_ads.HasPreloadedRewardedAd().Get() || !co_await _ads.ShowPreloadedRewardedAd(name, ct))
    {
        co_return false;
    }
    _saveState.ModifyState(bought);
    co_return true;
}

Task<> RaftStats::RunBoost(Stat& stat, CancellationToken ct)
{
    const double seconds = GetBoostDuration(stat.Type);
    // A new boost replaces the end time and does not add to it. With 30 seconds, a boost bought at
    // 100 ends at 130. If another is bought at 110, the end moves to 140: the first call wakes at
    // 130, finds 140 and leaves the stat alone, and the second clears it at 140.
    const double end = _clock.Now() + seconds;
    // Must be set before `Refresh`, which takes a stat as boosted if it has an end time.
    stat.BoostEnd = end;
    Refresh(stat);

    co_await Delay(seconds);
    // If another boost was bought meanwhile, that one ends the effect.
    if (stat.BoostEnd == end)
    {
        stat.BoostEnd.reset();
        Refresh(stat);
    }
}

int RaftStats::UpgradeLevel(UpgradeType type) const
{
    // Brings a saved level into the range that `GetStatValue` expects: with a maximum of 10, 0
    // becomes 1 and 12 becomes 10. `std::clamp` needs a maximum of at least 1, which `AboveZero`
    // ensures when the config is read.
    return std::clamp(_record.GetUpgradeLevel(type), 1, _config->MoveSpeedMaxLevel);
}

void RaftStats::Refresh(Stat& stat)
{
    stat.Value.Set(_config->GetStatValue(stat.Type, UpgradeLevel(stat.Type), stat.BoostEnd.has_value()));
}
}
