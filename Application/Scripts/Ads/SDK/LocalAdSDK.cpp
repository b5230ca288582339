#include "Application/Scripts/Ads/SDK/LocalAdSDK.h"

#include "Application/Scripts/Ads/SDK/LocalAdPanel.h"
#include "Application/Scripts/OutsideServices/LocalScreens.h"
#include "Engine/Content/Loading.h"
#include "Engine/Time/Standstill.h"

namespace Corvalenta::Application
{
namespace
{
class LocalAd final : public IAd, public std::enable_shared_from_this<LocalAd>
{
public:
    explicit LocalAd(AdKind kind) : _kind(kind) {}

    bool CanShow() const override { return !_wasShown; }
    void Show() override
    {
        _wasShown = true;
        Play(shared_from_this(), _end.Token()).Forget();
    }
    void Destroy() override { _end.Cancel(); }

private:
    static Task<> Play(std::shared_ptr<LocalAd> ad, CancellationToken ct)
    {
        try
        {
            LocalAdPanel& panel = co_await InstantiateAsync<LocalAdPanel>("Application/LocalAd");
            const Utils::Scope end = DestroyAtEnd(panel);
            {
                // The game's time stands still, as it does on a device behind an advertisement: the player could not
                // act.
                const Standstill standstill;
                ad->Opened.Raise();
                ad->ImpressionRecorded.Raise();
                const bool isWatched = co_await panel.Play(ad->_kind, ct);
                if (isWatched && ad->_kind == AdKind::Rewarded)
                {
                    ad->RewardEarned.Raise("reward", 1);
                }
            }
            ad->Closed.Raise();
            // The code that awaits the advertisement goes on in the next frame, and may take long to load a level.
            // Without the panel the player would see the old picture again until then.
            co_await NextFrame();
        }
        catch (const std::exception& error)
        {
            ad->Failed.Raise(error.what());
        }
    }

    AdKind _kind;
    bool _wasShown = false;
    CancellationSource _end;
};
}

Task<> LocalAdSDK::Initialize(CancellationToken ct)
{
    _isInitialized = true;
    return {};
}

Task<LoadedAd> LocalAdSDK::Load(AdKind kind, std::string unitId, CancellationToken ct)
{
    if (!_isInitialized)
    {
        co_return LoadedAd{.Error = "not initialized"};
    }
    // About as long as a load takes over a good connection.
    co_await Delay(0.5, TimeBase::Unscaled);
    co_return LoadedAd{.Ad = std::make_shared<LocalAd>(kind)};
}
}
