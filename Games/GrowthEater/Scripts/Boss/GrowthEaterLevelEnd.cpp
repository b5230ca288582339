/*
 * Carries a run from the end of the eating to the loading screen before the next level. `Run`
 * saves the outcome before it shows it: at once if there is no boss, otherwise as soon as `Fight`
 * has decided it. The reward handle made by `BookLevel` then goes to `ShowReward`, which may
 * multiply coins that are already booked. The share of the level decides both the coins and the
 * boss's hit points.
 */
#include "Games/GrowthEater/Scripts/Boss/GrowthEaterLevelEnd.h"

#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Standstill.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterCommands.h"

#include <algorithm>
#include <cmath>
#include <memory>

namespace Corvalenta::GrowthEater
{
using namespace Application;

GrowthEaterLevelEnd::GrowthEaterLevelEnd(GrowthEaterSession& session, GrowthEaterLevelController& level,
                                         GrowthEaterSkins& skins, GrowthEaterAdvertisementController& ads,
                                         GrowthEaterAnalyticsController& analytics, IUIController& ui,
                                         ILoadingScreenController& loadingScreen, ITargetFrameRateController& frameRate,
                                         ITimeController& time, IMissionSystemController& missions,
                                         IInterstitialAdsController& interstitials, Shared::ICameraController& cameras,
                                         Shared::IUniversalMetaController& meta)
    : _session(session),
      _level(level),
      _skins(skins),
      _ads(ads),
      _analytics(analytics),
      _ui(ui),
      _loadingScreen(loadingScreen),
      _frameRate(frameRate),
      _time(time),
      _missions(missions),
      _interstitials(interstitials),
      _cameras(cameras),
      _meta(meta)
{
}

Task<> GrowthEaterLevelEnd::Run(int extendCount, CancellationToken ct)
{
    _missions.FlushMissionState();
    const int attempt = _session.Record().LevelBossFights; // `BookLevel` may change this number
    const bool hasBoss = !_session.LevelConfig().DisableBoss;
    constexpr bool isWin = true; // a level without a boss cannot be lost
    // With a boss the outcome is still open, so the handle stays empty until the fight is over.
    std::shared_ptr<GrowthEaterLevelCompleteUIHandle> reward = hasBoss ? nullptr : BookLevel(isWin);
    if (_session.State().UsingGiftedSkin.Get())
    {
        const auto rate = _frameRate.AddTarget(FrameRate::Default);
        co_await _skins.OfferGiftedSkin(ct);
    }

    const auto rate = _frameRate.AddTarget(FrameRate::High);
    if (hasBoss)
    {
        const auto fight = co_await EnterArena(ct);
        // Booked before the waits below, so closing the program during the boss's last animation
        // does not lose the result.
        reward = BookLevel(co_await Fight(*fight->BossHp, extendCount, ct));
        if (reward->IsWin)
        {
            _meta.GainStarPassPoints(8, "ge_boss_kill", Shared::FromMiddleOfScreen, ct).Forget();
        }
        else
        {
            co_await Delay(1);
            _level.AttackPlayer();
        }
        co_await Delay(3); // the boss falls, or jumps on the eater
        fight->CloseBossUI = true;
    }

    co_await ShowReward(reward, attempt, extendCount, ct);
    co_await _interstitials.TryShowAdIfRulesAllow(ct);
    // The cover must be up before the boss or the map goes, or the player would see them vanish.
    co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    if (hasBoss)
    {
        _level.RemoveBoss();
    }
    else
    {
        co_await _level.DisposeLevel();
    }
    // The reward screen may still be closing, and the caller cancels the level's token soon after
    // this method returns.
    co_await reward->WaitUntilHidden(ct);
}

// Saves the outcome, and returns the screen that will show it. Must be called as soon as the level is decided, before
// anything is shown: the program may be closed at any moment.
std::shared_ptr<GrowthEaterLevelCompleteUIHandle> GrowthEaterLevelEnd::BookLevel(bool isWin)
{
    // Share and coins are worked out first, because the command may change the state they are read
    // from.
    const float share = CalculatePercentageOfLevel();
    const int coins = _session.LevelConfig().GetLevelCoinReward(share);
    _session.Apply(GrowthEaterLevelCompleteCommand{isWin, coins});
    _missions.AdvanceMission(MissionTypeId{"complete-levels"}, MissionProgress{1}, SaveNow);
    return std::make_shared<GrowthEaterLevelCompleteUIHandle>(_session, isWin, coins, share);
}

float GrowthEaterLevelEnd::CalculatePercentageOfLevel() const
{
    const GrowthEaterLevelState& state = _session.State();
    // 150 experience against 200 `BossMaxHp` gives 0.75, and anything beyond 200 stays at 1. The
    // cast keeps the division from dropping the fraction.
    return Clamp01(_session.LevelConfig().DisableBoss
                       ? state.TotalSizeCollected.Get() / state.TotalSizeInLevel.Get()
                       : state.TotalExperienceCollected.Get() / static_cast<float>(state.BossMaxHp.Get()));
}

Task<std::shared_ptr<GrowthEaterBossUIHandle>> GrowthEaterLevelEnd::EnterArena(CancellationToken ct)
{
    // The player may open the list of games in the frame that ends the level. The cover does not follow him there.
    co_await Standstill::WaitForEnd();
    co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    {
        const auto rate = _frameRate.AddTarget(FrameRate::Low);
        co_await _level.LoadBoss();
    }
    // `LoadBoss` takes no token, so a cancellation during the loading is noticed only here.
    ct.ThrowIfCancelled();

    // The boss has as many hit points as the eater would have shots if he had eaten enough. So a fight that is won ends
    // with the last shots.
    constexpr int LeastHitPoints = 10;
    // With 30 shots and a share of 0.75 the boss gets 40 hit points, and with a share of 1 it gets
    // 30. A share of 0 leads to infinity, or to NaN without ammunition, and both fall back to
    // `LeastHitPoints`.
    const float shots = static_cast<float>(_session.State().PlayerAmmunition.Get()) / CalculatePercentageOfLevel();
    const int hitPoints = std::isfinite(shots) ? std::max(FloorToInt(shots), LeastHitPoints) : LeastHitPoints;

    _level.PlayerEngine().EnterBossFight();
    _cameras.ApplyCamera(_level.PlayerEngine().BossCamera());
    auto fight = std::make_shared<GrowthEaterBossUIHandle>(_session, _level, hitPoints);
    // Not awaited, because the screen stays open during the whole fight. `Run` closes it through
    // `CloseBossUI`.
    _ui.ShowUI(fight, ct).Forget();
    co_await _loadingScreen.HideLoadingScreen(ct);
    co_return fight;
}

// `bossHp` belongs to the boss screen's handle, so the caller must keep that handle alive until
// this task ends.
Task<bool> GrowthEaterLevelEnd::Fight(const Property<int>& bossHp, int extendCount, CancellationToken ct)
{
    const GrowthEaterSaveState& record = _session.Record();
    _analytics.SendStartBossFight(record.Level, record.LevelBossFights, extendCount);
    const DateTime start = _time.UtcNow();
    _frameRate.ResetFrameRateTracking();
    co_await WaitUntil([&] { return bossHp.Get() < 1 || _session.State().PlayerAmmunition.Get() < 1; });

    // Only the hit points decide, so it is a win if the last shot brings both numbers to 0.
    const bool isWin = bossHp.Get() < 1;
    _frameRate.SendFrameRateTrackingReport(GAME_ID, "ge_boss");
    _analytics.SendFinishBossFight(record.Level, record.LevelBossFights, extendCount, isWin, _time.UtcNow() - start);
    co_return isWin;
}

Task<> GrowthEaterLevelEnd::ShowReward(std::shared_ptr<GrowthEaterLevelCompleteUIHandle> reward, int attempt,
                                       int extendCount, CancellationToken ct)
{
    const int level = _session.Record().Level; // after a win, the number of the next level
    const int coins = reward->LevelCoinReward;
    _analytics.SendShowRewardScreen(level, attempt, extendCount, reward->IsWin, coins);
    _ui.ShowUI(reward, ct).Forget();
    // Ends on a click on the advertisement button or when the screen has closed by itself. The
    // click takes precedence if both have happened.
    co_await WaitUntil([&] { return reward->AdButtonClicked || reward->State().Get() >= UIState::Done; });
    if (!reward->AdButtonClicked)
    {
        _analytics.SendDiscardRewardScreen(level, attempt, extendCount, reward->IsWin, coins);
        co_return;
    }
    if (co_await _ads.ShowLevelCompleteMultiplierAd(ct))
    {
        const int factor = reward->AdMultiplier;
        // `BookLevel` has already granted the plain coins. With 40 coins and a factor of 3, the
        // event below reports 80 extra.
        _session.Apply(GrowthEaterMultiplierAdRewardCommand{coins, factor});
        _analytics.SendMultiplyRewards(level, attempt, extendCount, reward->IsWin, (factor - 1) * coins, factor);
    }
    // Also reached when the advertisement gave no reward, so the screen closes either way.
    co_await Delay(1);
    reward->CloseSelf = true;
}
}
