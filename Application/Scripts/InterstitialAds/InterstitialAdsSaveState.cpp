/*
 * Gives access to the saved record of advertisements, both the part common to all games and the
 * part kept for each game. Reading and editing are separate paths: a lookup leaves the state as it
 * is, while the editing methods go through `Edit()`.
 */
#include "Application/Scripts/InterstitialAds/InterstitialAdsSaveState.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(GameSpecificInterstitialsSaveState, Unknown, FirstStartLocalToday, LastViewedInterstitialAdUtc,
       LastViewedRewardedAdUtc, DailyAdViews, DailyRewardedAdViews)
FIELDS(InterstitialAdsSaveState, Unknown, GameSpecificSaveStates, AreInterstitialsAdsForbiddenByPurchase,
       TotalInterstitialAdsWatched, LastBoostTokenUsedUtc, LastFocusReturned, LastPremiumCurrencyUsedUtc, LastIAPUtc)

const GameSpecificInterstitialsSaveState* InterstitialAdsSaveState::FindGame(const GameId& gameId) const
{
    const auto game = GameSpecificSaveStates->find(gameId.ToString());
    return game != GameSpecificSaveStates->end() ? &game->second : nullptr;
}

GameSpecificInterstitialsSaveState& InterstitialAdsSaveState::EditGame(const GameId& gameId)
{
    // A missing record is created here with both counters at 0. From then on `FindGame` finds it,
    // and rules that had no data for this game start to give real answers.
    return GameSpecificSaveStates.Edit()[gameId.ToString()];
}

InterstitialAdsSaveState& InterstitialAdsSaveState::In(ApplicationSaveState& state)
{
    return state.InterstitialAds.Edit();
}
}
