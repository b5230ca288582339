#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Utils/Scope.h"

#include <functional>
#include <source_location>

namespace Corvalenta::Application
{
enum class InterstitialAdBlockType
{
    Blocked = 0,
    FreelyAllowed = 1
};

// Decides when an interstitial advertisement may interrupt a game.
class IInterstitialAdsController
{
public:
    using AdWatchedHandler = std::function<Task<>(CancellationToken ct)>;

    virtual const ReadOnlyProperty<bool>& AreInterstitialsAllowedByRemoteConfig() const = 0;
    virtual Task<> Setup(CancellationToken ct) = 0;
    // Must be called when a game starts, after that game was saved as the current one.
    virtual void NewGameStarted() = 0;

    // Says whether advertisements may interrupt the game at any time, for as long as the returned scope exists. If
    // there are several such scopes, the newest counts. If there is none, no advertisement comes by itself.
    // `place` has no effect, here and in `TryShowAdIfRulesAllow`.
    [[nodiscard]] virtual Utils::Scope
    AddInterstitialAdBlock(InterstitialAdBlockType type,
                           std::source_location place = std::source_location::current()) = 0;
    // Shows an advertisement in a break of the game, if the rules allow one now. Returns true if it was shown to its
    // end. If the player has just opened the list of games or another screen that hides the play, the break begins when
    // he is back. The call waits for that even if no advertisement is due, so the next level's cover may follow it.
    virtual Task<bool> TryShowAdIfRulesAllow(CancellationToken ct,
                                             std::source_location place = std::source_location::current()) = 0;

    // After each advertisement that was shown to its end, the handlers run one after another, in the order in which
    // they were registered.
    virtual Utils::Scope RegisterInterstitialAdWatchedHandler(AdWatchedHandler handler) = 0;

protected:
    ~IInterstitialAdsController() = default;
};
}
