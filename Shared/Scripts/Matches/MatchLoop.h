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

// Holds one request until `ct` ends: for 60 frames per second in focus mode, else for 30.
Task<> FollowFocusWithFrameRate(Application::ITargetFrameRateController& frameRate,
                                ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct);

// Gives the pending pass and an interstitial their chance: at once, and then in every frame in which the game is over.
// Ends only with `ct`.
Task<> RunBreaks(IUniversalMetaController& meta, Application::IInterstitialAdsController& interstitials,
                 std::function<bool()> isGameOver, CancellationToken ct);
}
