#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <map>
#include <string>

namespace Corvalenta::Application
{
class GameId;
struct ApplicationSaveState;

struct GameSpecificInterstitialsSaveState
{
    UnknownFields Unknown;
    // The first start of the game on the last day on which it was played, in local time.
    DateTime FirstStartLocalToday;
    DateTime LastViewedInterstitialAdUtc;
    DateTime LastViewedRewardedAdUtc;
    // `DailyAdViews` and `DailyRewardedAdViews` count from `FirstStartLocalToday`.
    int DailyAdViews = 0;
    int DailyRewardedAdViews = 0;

    void Fields(FieldVisitor& visit);
};

struct InterstitialAdsSaveState
{
    UnknownFields Unknown;
    // What the rules know about each game. The keys are `GameId::ToString()`.
    Lazy<std::map<std::string, GameSpecificInterstitialsSaveState>> GameSpecificSaveStates;
    bool AreInterstitialsAdsForbiddenByPurchase = false;
    int TotalInterstitialAdsWatched = 0;
    DateTime LastBoostTokenUsedUtc;
    DateTime LastFocusReturned; // in UTC
    DateTime LastPremiumCurrencyUsedUtc;
    DateTime LastIAPUtc;

    // Null if there is no record for this game yet.
    const GameSpecificInterstitialsSaveState* FindGame(const GameId& gameId) const;
    GameSpecificInterstitialsSaveState& EditGame(const GameId& gameId);

    void Fields(FieldVisitor& visit);
    static InterstitialAdsSaveState& In(ApplicationSaveState& state);
};
}
