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

// Decides when a game may be interrupted by an advertisement.
class IInterstitialAdsController
{
public:
    using AdWatchedHandler = std::function<Task<>(CancellationToken ct)>;

    virtual const ReadOnlyProperty<bool>& AreInterstitialsAllowedByRemoteConfig() const = 0;
    virtual Task<> Setup(CancellationToken ct) = 0;
    // The game that is to count must have been saved as the current one.
    virtual void NewGameStarted() = 0;

    // The newest block that is held says whether advertisements may come at any time. None may without a block.
    [[nodiscard]] virtual Utils::Scope
    AddInterstitialAdBlock(InterstitialAdBlockType type,
                           std::source_location place = std::source_location::current()) = 0;
    // For a break in the game. True if one was shown and watched.
    virtual Task<bool> TryShowAdIfRulesAllow(CancellationToken ct,
                                             std::source_location place = std::source_location::current()) = 0;

    // Awaited after each one that was watched, in order of registration.
    virtual Utils::Scope RegisterInterstitialAdWatchedHandler(AdWatchedHandler handler) = 0;

protected:
    ~IInterstitialAdsController() = default;
};
}
