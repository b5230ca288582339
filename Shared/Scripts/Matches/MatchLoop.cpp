/*
 * Holds two tasks that accompany a match: one keeps a frame rate request that matches the focus
 * mode, the other shows pending meta processes and advertisements between games.
 */
#include "Shared/Scripts/Matches/MatchLoop.h"

#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Tasks/Waits.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <memory>

namespace Corvalenta::Shared
{
using namespace Application;

Task<> FollowFocusWithFrameRate(ITargetFrameRateController& frameRate, ReadOnlyProperty<bool> isInFocusMode,
                                CancellationToken ct)
{
    std::unique_ptr<ITargetFrameRateHandle> request;
    // Declared after `request`, so it is destroyed first: the callback, which captures `request`
    // by reference, can't run once that is gone.
    const Subscription changes = isInFocusMode.Subscribe(
        [&](bool isFocused)
        {
            request.reset();
            request = frameRate.AddTarget(isFocused ? FrameRate::High : FrameRate::Default);
        });
    // Keeps the subscription and the request alive, since both are locals of this coroutine.
    co_await Forever();
}

Task<> RunBreaks(IUniversalMetaController& meta, IInterstitialAdsController& interstitials,
                 std::function<bool()> isGameOver, CancellationToken ct)
{
    while (true)
    {
        co_await meta.HandleAnyPendingProcess(ct);
        co_await interstitials.TryShowAdIfRulesAllow(ct);
        // All other waits of this loop may be done at once, which would make it endless.
        co_await NextFrame();
        // Lets the loop through at once while the game is still over, so the breaks are then
        // offered again each frame.
        co_await WaitUntil(isGameOver);
    }
}
}
