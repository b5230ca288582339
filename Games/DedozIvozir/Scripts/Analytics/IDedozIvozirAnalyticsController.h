/*
 * Describes the moments of a game that are reported for analytics, from the menu through the run
 * and the fight to the screens after it. Every method takes the level and the attempts, and the
 * rest of its arguments describe the moment itself. The methods return nothing, so the game cannot
 * learn from them whether an event was delivered.
 */
#pragma once

#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

namespace Corvalenta::DedozIvozir
{
// Callers give levels, also those of upgrades, counted from 0; they are sent counted from 1. Percentages are shares
// from 0 to 1. `coinsAfter` is the player's balance; in the two events of the win screen, still that from before the
// win.
class IDedozIvozirAnalyticsController
{
public:
    using CloseSource = DedozIvozirStatic::CloseSource;
    using DeathSource = DedozIvozirStatic::DeathSource;
    using PurchaseSource = DedozIvozirStatic::PurchaseSource;
    using ScoreWallHitState = DedozIvozirStatic::ScoreWallHitState;

    virtual void ShowMenu(int levelIndex, int levelAttempts) = 0;
    virtual void StartLevel(int levelIndex, int levelAttempts) = 0;
    // A ratio of two amounts of health, not a share, so it may be above 1.
    virtual void StartFight(int levelIndex, int levelAttempts, float playerHpToBossHpRatio) = 0;
    virtual void FightWon(int levelIndex, int levelAttempts, int sizeScore, float playerHpPercentage) = 0;
    virtual void PlayerDiedRunning(int levelIndex, int levelAttempts, int sizeScore, float levelCompletePercentage,
                                   DeathSource deathSource) = 0;
    virtual void PlayerDiedFighting(int levelIndex, int levelAttempts, int sizeScore, float bossHpPercentage) = 0;
    // `multiplier` may be a fraction here, while the one of `WinAdMultiplierRewarded` is a whole
    // number.
    virtual void WinResultScreen(int levelIndex, int levelAttempts, ScoreWallHitState wallHitState, float multiplier,
                                 int coinsCollected, int coinsAfter) = 0;
    // `level` is the level being played; the level of the upgrade is `kickLevelIndex`. Both are of
    // type `int`, so the compiler does not notice if they are swapped.
    virtual void KickLevelUpgrade(int kickLevelIndex, int level, int levelAttempts, int currencyCost, int coinsAfter,
                                  PurchaseSource purchaseSource) = 0;
    virtual void WallLevelUpgrade(int wallLevelIndex, int level, int levelAttempts, int currencyCost, int coinsAfter,
                                  PurchaseSource purchaseSource) = 0;
    virtual void CloseFailScreen(int levelIndex, int levelAttempts, CloseSource closeSource,
                                 float levelCompletePercentage) = 0;
    virtual void ReviveAdRewarded(int levelIndex, int levelAttempts, DeathSource deathSource,
                                  float levelCompletePercentage) = 0;
    virtual void WinResultScreenClose(int levelIndex, int levelAttempts) = 0;
    virtual void WinAdMultiplierRewarded(int levelIndex, int levelAttempts, int multiplier, int rewardAmount,
                                         int coinsAfter) = 0;
    virtual void EnterRageMode(int levelIndex, int levelAttempts, float levelCompletePercentage) = 0;

protected:
    // Protected and not virtual, so nobody can delete a controller through this interface; its
    // owner must hold the concrete type.
    ~IDedozIvozirAnalyticsController() = default;
};
}
