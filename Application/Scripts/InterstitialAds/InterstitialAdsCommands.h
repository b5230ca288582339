#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

// What the rules remember. Times are in UTC, but for that of `SetAdDayForGameCommand`.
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

// Begins the day of a game.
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
