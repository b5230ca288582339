#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

// Save which advertisements the player has watched, and what else the rules for them need to know. All times are in
// UTC, except the one of `SetAdDayForGameCommand`.
namespace Corvalenta::Application
{
struct IncrementAdViewsSaveStateCommand
{
    void Execute(InterstitialAdsSaveState& record) const { ++record.TotalInterstitialAdsWatched; }
};

struct MarkNoAdsPurchaseDone
{
    void Execute(InterstitialAdsSaveState& record) const { record.AreInterstitialsAdsForbiddenByPurchase = true; }
};

struct SetFocusReturnedTimeCommand
{
    DateTime Now;
    void Execute(InterstitialAdsSaveState& record) const { record.LastFocusReturned = Now; }
};

struct RecordLastBoostTokenUsedTimeForInterstitials
{
    DateTime Now;
    void Execute(InterstitialAdsSaveState& record) const { record.LastBoostTokenUsedUtc = Now; }
};

struct RecordLastIAPTimeForInterstitials
{
    DateTime Now;
    void Execute(InterstitialAdsSaveState& record) const { record.LastIAPUtc = Now; }
};

struct RecordLastPremiumCurrencyUsedTimeForInterstitials
{
    DateTime Now;
    void Execute(InterstitialAdsSaveState& record) const { record.LastPremiumCurrencyUsedUtc = Now; }
};

// For the first start of a game on a new day: resets the game's daily counts.
struct SetAdDayForGameCommand
{
    GameId Game;
    DateTime LocalNow;

    void Execute(InterstitialAdsSaveState& record) const
    {
        auto& game = record.EditGame(Game);
        game.DailyAdViews = 0;
        game.DailyRewardedAdViews = 0;
        game.FirstStartLocalToday = LocalNow;
    }
};

struct SetInterstitialAdWatchForGameCommand
{
    GameId Game;
    DateTime Now;

    void Execute(InterstitialAdsSaveState& record) const
    {
        auto& game = record.EditGame(Game);
        game.LastViewedInterstitialAdUtc = Now;
        ++game.DailyAdViews;
    }
};

struct SetRewardedAdWatchForGameCommand
{
    GameId Game;
    DateTime Now;

    void Execute(InterstitialAdsSaveState& record) const
    {
        auto& game = record.EditGame(Game);
        game.LastViewedRewardedAdUtc = Now;
        ++game.DailyRewardedAdViews;
    }
};
}
