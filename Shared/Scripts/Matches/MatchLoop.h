#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <functional>

namespace Corvalenta::Application
{
class IInterstitialAdsController;
class ITargetFrameRateController;
}

namespace Corvalenta::Shared
{
class IUniversalMetaController;

// Asks for 60 frames per second in focus mode and for 30 otherwise, until `ct` is cancelled.
Task<> FollowFocusWithFrameRate(Application::ITargetFrameRateController& frameRate,
                                ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct);

// Shows what waits for the player (`HandleAnyPendingProcess`) and an interstitial advertisement where they are due.
// Does so at once, and then in every frame in which `isGameOver` returns true. Runs until `ct` is cancelled.
Task<> RunBreaks(IUniversalMetaController& meta, Application::IInterstitialAdsController& interstitials,
                 std::function<bool()> isGameOver, CancellationToken ct);
}
