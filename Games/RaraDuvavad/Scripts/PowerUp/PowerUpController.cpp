/*
 * Keeps two timed power-ups as end dates in the save record and derives their active flags from
 * these dates in every tick. Pick-ups exist twice, as a saved entry and as a node under `_engine`,
 * tied together by a guid. Collecting one waits for an advertisement, removes the saved entry and
 * then moves the matching end date. `SetupAfterSceneLoad` has to run before the level setup and
 * before any spawning, since both use `_engine` without a check.
 */
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Core/Log.h"
#include "Games/RaraDuvavad/Scripts/Analytics/IRaraDuvavadAnalyticsController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpBehaviour.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpEngine.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/Sounds/GameSounds.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Values/BreadCrumb.h"
#include "Utils/Values/ShortGuid.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
constexpr const char* AdBubble = "wc_ad_bubble"; // names the pick-ups in the reports
constexpr int GemPrice = 3;                      // for a power-up
constexpr float FarthestPickUp = 1000;           // from the scene's origin; only a damaged record names farther places

// Writes one end date, chosen by a member pointer, so that strength and speed share one command.
struct SetPowerUpEndCommand
{
    DateTime RaraDuvavadSaveState::* EndDate;
    DateTime EndTime;

    void Execute(RaraDuvavadSaveState& record) const { record.*EndDate = EndTime; }
};
}

PowerUpController::PowerUpController(Shared::ISceneEnginesController& sceneEngines, ISaveStateController& saveState,
                                     ITimeController& time, IRaraDuvavadAnalyticsController& analytics,
                                     Shared::IUniversalMetaController& meta, IAdsController& ads,
                                     IShopConnectedPremiumCurrencyController& gems, GameSounds& sounds)
    : _sceneEngines(sceneEngines),
      _saveState(saveState),
      _time(time),
      _analytics(analytics),
      _meta(meta),
      _ads(ads),
      _gems(gems),
      _sounds(sounds),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

void PowerUpController::Initialize()
{
    _meta.IsGameBlocked().Subscribe(this, &PowerUpController::OnGameBlocked);
}

void PowerUpController::Tick()
{
    // Time that passes while the game is blocked does not count: `GiveBackBlockedTime` adds it to the ends.
    const DateTime now = _blockedSince.value_or(_time.UtcNow());
    // The comparison is strict, so a power-up is over at its exact end. If 20 seconds were left
    // when a block began, the flag stays true however long the block lasts.
    _isStrengthUpActive.Set(now < _record.StrengthUpEndDate);
    _isSpeedUpActive.Set(now < _record.SpeedUpEndDate);
}

void PowerUpController::SetupAfterSceneLoad()
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<PowerUpEngine>();
}

void PowerUpController::SetupAfterLevelLoad()
{
    // Removes the nodes of the level before. Without this, a second setup would show saved
    // pick-ups twice.
    _engine->Clean();
    for (const RaraDuvavadPowerUpSaveState& saved : *_record.SpawnedPowerUps)
    {
        // A NaN coordinate makes this comparison false, so such an entry is skipped as well.
        // Skipped entries stay in the record.
        if (glm::length(saved.Position()) < FarthestPickUp)
        {
            _engine->SpawnPowerUp(saved.Guid, static_cast<PowerUpType>(saved.TypeIndex), saved.Position());
        }
        else
        {
            LogWarning("A saved power-up lies outside of the level");
        }
    }
}

void PowerUpController::SpawnPowerUp(PowerUpType type, Vector3 position)
{
    // The same guid goes to the record and to the node, so that `CollectPowerUp` can later remove
    // the right entry.
    const Utils::ShortGuid guid = Utils::ShortGuid::New();
    _saveState.ModifyState(SpawnPowerUpRaraDuvavadCommand{guid, position, type});
    _engine->SpawnPowerUp(guid, type, position);
}

Task<> PowerUpController::CollectPowerUp(Ref<PowerUpBehaviour> powerUp, CancellationToken ct)
{
    // Kind and id are copied before the wait, because the pick-up may be gone when the
    // advertisement ends.
    const PowerUpType type = powerUp->Kind();
    const Utils::ShortGuid guid = powerUp->Id();
    if (!co_await _ads.ShowPreloadedRewardedAd(AdBubble, ct))
    {
        co_return;
    }
    _saveState.ModifyState(RemovePowerUpRaraDuvavadCommand{guid});
    _analytics.SendCollectPower(_record.LevelNumber(), type);
    // Checked again after the wait. If the node has been destroyed meanwhile, only its animation
    // is left out, and the player still gets the power-up.
    if (powerUp)
    {
        powerUp->PlayCollectionAndDestroy();
    }
    _sounds.Play(&SoundsConfig::CollectPowerUpSound);
    if (type == PowerUpType::StrengthBoost)
    {
        ActivateStrengthUp();
    }
    else if (type == PowerUpType::SpeedBoost)
    {
        ActivateSpeedUp();
    }
    else
    {
        // `Magnet` and unknown numbers end up here. The pick-up has already been removed and
        // reported as collected, but no use is reported.
        LogWarning("Trying to activate unknown power up: {}",
                   type == PowerUpType::Magnet ? "Magnet" : std::to_string(static_cast<int>(type)));
        co_return;
    }
    _analytics.SendPowerupUsed(type, Utils::BreadCrumb(AdBubble).Append("ad"), _record.LevelNumber());
}

void PowerUpController::ActivateStrengthUp()
{
    _strengthDuration.Set(Activate(PowerUpType::StrengthBoost, &RaraDuvavadSaveState::StrengthUpEndDate));
}

void PowerUpController::ActivateSpeedUp()
{
    _speedDuration.Set(Activate(PowerUpType::SpeedBoost, &RaraDuvavadSaveState::SpeedUpEndDate));
}

Task<bool> PowerUpController::TryUseGems(CancellationToken ct)
{
    return _gems.TrySpend(GemPrice, AdBubble, {}, std::move(ct));
}

Task<bool> PowerUpController::TryWatchAd(CancellationToken ct)
{
    // The first test keeps the call from waiting: with no advertisement loaded, the result is
    // false at once.
    co_return _ads.HasPreloadedRewardedAd().Get() && co_await _ads.ShowPreloadedRewardedAd(AdBubble, ct);
}

std::optional<TimeSpan> PowerUpController::Activate(PowerUpType type, DateTime RaraDuvavadSaveState::* endDate)
{
    // Must come first, or the new power-up would also get the time that the game has been blocked already.
    GiveBackBlockedTime();
    const DateTime now = _time.UtcNow();
    // Counting from the later of the saved end and `now` extends a running power-up and starts an
    // expired one afresh. With 10 seconds left and a duration of 30, the new end is 40 seconds
    // away. With no engine, no time is added.
    const DateTime end = std::max(_record.*endDate, now) + (_engine ? _engine->DurationOf(type) : TimeSpan{});
    _saveState.ModifyState(SetPowerUpEndCommand{endDate, end});
    return end > now ? std::optional(end - now) : std::nullopt;
}

void PowerUpController::OnGameBlocked(bool isBlocked)
{
    // At the end of a block this returns the time since the last credit. It must run before
    // `_blockedSince` is overwritten, which would lose that time.
    GiveBackBlockedTime();
    _blockedSince = isBlocked ? std::optional(_time.UtcNow()) : std::nullopt;
}

void PowerUpController::GiveBackBlockedTime()
{
    if (!_blockedSince)
    {
        return;
    }
    const DateTime now = _time.UtcNow();
    // Moves the start of the block up to `now`, so that no time is returned twice. If a block
    // starts at 0, a power-up is activated at 10 and the block ends at 15, the activation returns
    // 10 seconds and the end of the block the other 5.
    const TimeSpan span = now - std::exchange(*_blockedSince, now);
    for (const auto endDate : {&RaraDuvavadSaveState::SpeedUpEndDate, &RaraDuvavadSaveState::StrengthUpEndDate})
    {
        // Expired dates move too, without coming back to life: an end 5 seconds before the block
        // still lies 5 seconds before `now` afterwards.
        _saveState.ModifyState(SetPowerUpEndCommand{endDate, _record.*endDate + span});
    }
}
}
