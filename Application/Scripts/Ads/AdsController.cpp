#include "Application/Scripts/Ads/AdsController.h"

#include "Application/Scripts/Ads/AdsAnalyticsController.h"
#include "Application/Scripts/Ads/SDK/IAdsSDKController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
namespace
{
// A player who wants to see an advertisement waits for its load with all input blocked. The outside service says that
// each load ends, but not when.
constexpr double MostSecondsToWaitForLoad = 30;
}

Task<> AdsController::Initialize(CancellationToken ct)
{
    if (_initializing)
    {
        // The second call does not join the first one: it starts everything again afterwards.
        LogWarning("AdsController: Initialize was called twice.");
        co_await WaitUntilInitialized(ct);
    }
    const SharedTask<> initializing{[this, ct] { return InitializeInternal(ct); }};
    _initializing = initializing;
    co_await initializing.Wait();
}

Task<> AdsController::InitializeInternal(CancellationToken ct)
{
    _analytics.SendInitStart();
    if (co_await _sdk.Initialize(ct))
    {
        _analytics.SendInitSuccess();
    }
    PreloadNext(_rewarded, ct).Forget();
    PreloadNext(_interstitial, ct).Forget();
}

Task<> AdsController::WaitUntilInitialized(CancellationToken ct)
{
    if (const auto initializing = _initializing)
    {
        co_await initializing->Wait();
        _rewarded.HasPreloaded.Set(_sdk.HasPreloaded(AdKind::Rewarded));
        _interstitial.HasPreloaded.Set(_sdk.HasPreloaded(AdKind::Interstitial));
    }
}

Task<> AdsController::PreloadNext(Ads& ads, CancellationToken ct)
{
    const Utils::Scope update{[this, &ads] { ads.HasPreloaded.Set(_sdk.HasPreloaded(ads.Kind)); }};
    ads.HasPreloaded.Set(false);
    co_await WaitUntilInitialized(ct);
    // A load drops the advertisement that is held, which may be on the screen. When its show ends, the next load starts
    // by itself.
    if (_sdk.HasPreloaded(ads.Kind) || (_watching && _watching->Kind == ads.Kind))
    {
        co_return;
    }
    if (const auto running = ads.Preloading)
    {
        LogWarning("AdsController: PreloadNext{} was called while it is already preloading.", ads.Name);
        co_await running->Wait();
        co_return;
    }

    const SharedTask<> preloading{[this, &ads, ct] { return PreloadInternal(ads, ct); }};
    ads.Preloading = preloading;
    const Utils::Scope end{[&ads] { ads.Preloading.reset(); }};
    co_await preloading.Wait();
}

Task<> AdsController::PreloadInternal(Ads& ads, CancellationToken ct)
{
    _analytics.SendLoad(ads.Kind);
    co_await _sdk.PreloadNext(ads.Kind, ct);
    if (_sdk.HasPreloaded(ads.Kind))
    {
        _analytics.SendLoadSuccess(ads.Kind);
    }
}

Task<bool> AdsController::ShowPreloaded(Ads& ads, std::string placement, CancellationToken ct)
{
    // Created before the input block, so that the next load starts only when the input is free again.
    const Utils::Scope next{[this, &ads]
                            {
                                if (!ads.Preloading && !_cancellationToken.IsCancelled())
                                {
                                    PreloadNext(ads, _cancellationToken).Forget();
                                }
                            }};
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await WaitUntilInitialized(ct);
    if (const auto preloading = ads.Preloading)
    {
        // A load that takes longer goes on: its advertisement is kept for the next show.
        co_await Race([load = *preloading](CancellationToken) -> Task<> { co_await load.Wait(); },
                      Delay(MostSecondsToWaitForLoad, TimeBase::Unscaled));
    }
    while (const auto watching = _watching)
    {
        LogWarning("AdsController: ShowPreloaded{} was called while it is already showing.", ads.Name);
        const bool isWatched = co_await watching->Show.Wait();
        // A rewarded advertisement also counts for a caller that wanted an interstitial. The opposite is not true: an
        // interstitial promises no reward, so a caller that wanted a rewarded one gets its own show.
        if (watching->Kind == ads.Kind || ads.Kind == AdKind::Interstitial)
        {
            co_return isWatched;
        }
    }
    if (!_sdk.HasPreloaded(ads.Kind))
    {
        LogWarning("AdsController: ShowPreloaded{} could not successfully preload an ad.", ads.Name);
        co_return false;
    }

    const SharedTask<bool> show{[this, &ads, placement, ct] { return WatchInternal(ads, placement, ct); }};
    _watching = Watching{ads.Kind, show};
    const bool isWatched = co_await show.Wait();
    ads.Watched.Raise(isWatched);
    co_return isWatched;
}

Task<bool> AdsController::WatchInternal(Ads& ads, std::string placement, CancellationToken ct)
{
    const Utils::Scope end{[this]
                           {
                               _watching.reset();
                               _isShowingAd.Set(false);
                           }};
    _isShowingAd.Set(true);
    _analytics.SendViewStart(ads.Kind, placement);
    const AdResult result = co_await _sdk.ShowPreloaded(ads.Kind, ct);
    LogInfo("{}: {}", ads.Name, result.ToString());
    if (result.IsSuccess)
    {
        _analytics.SendViewComplete(ads.Kind, placement);
    }
    else
    {
        _analytics.SendViewFail(ads.Kind, placement);
    }
    co_return result.IsSuccess;
}
}
