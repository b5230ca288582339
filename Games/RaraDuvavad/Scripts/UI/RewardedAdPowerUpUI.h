/*
 * Defines a screen that offers a power-up, and its three possible outcomes. The handle carries
 * what is shown and the callbacks that do the paying; the root waits for taps and turns them into
 * a result. The screen itself neither charges gems nor starts the power-up.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"

#include <string_view>
#include <utility>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::RaraDuvavad
{
// The last two values are returned only after the matching callback has reported success, so the
// caller must not charge for them again.
enum class RewardedAdPowerUpUIResult
{
    Closed = 0,
    WatchedAd = 1,
    UsedGems = 2
};

// Offers a power-up for an advertisement or for gems. Nothing in the game opens this screen.
class RewardedAdPowerUpUIHandle final : public Application::UIHandleWithResult<RewardedAdPowerUpUIResult>
{
public:
    // The screen awaits each call before it listens for the next tap, so it does not run the two
    // at the same time.
    class ICallbacks
    {
    public:
        // `TryUseGems` and `TryWatchAd` return false if nothing was paid. The screen then stays open.
        virtual Task<bool> TryUseGems(CancellationToken ct) = 0;
        virtual Task<bool> TryWatchAd(CancellationToken ct) = 0;

    protected:
        ~ICallbacks() = default;
    };

    RewardedAdPowerUpUIHandle(PowerUpType type, TimeSpan duration, ReadOnlyProperty<bool> hasPreloadedRewardedVideo,
                              int gemPrice, ICallbacks& callbacks)
        : Type(type),
          Duration(duration),
          HasPreloadedRewardedVideo(std::move(hasPreloadedRewardedVideo)),
          GemPrice(gemPrice),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "RaraDuvavad/RewardedAdPowerUpUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const PowerUpType Type;
    // Only shown as text; the screen does not measure it.
    const TimeSpan Duration;
    const ReadOnlyProperty<bool> HasPreloadedRewardedVideo;
    // Only shown on the button. `TryUseGems` is not given the price, so its implementation has to
    // charge the same amount by itself.
    const int GemPrice;
    ICallbacks& Callbacks;
};

class RewardedAdPowerUpUIRoot final
    : public Application::UIRootWithResult<RewardedAdPowerUpUIHandle, RewardedAdPowerUpUIResult>
{
public:
    // Each `Ref` below is also named in the `COMPONENT` list of the source file; a new one has to
    // be added there too.
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<RewardedAdPowerUpUIResult> IdleWithResult(CancellationToken ct) override;

    Ref<Button> _closeButton;
    Ref<Button> _adButton;
    Ref<Button> _gemsButton;
    Ref<Node> _speedImage;
    Ref<Node> _strengthImage;
    Ref<Node> _buttonIcon;
    Ref<Node> _buttonLoading;
    Ref<Text> _titleText;
    Ref<Text> _subTitleText;
    Ref<Text> _timerText;
    Ref<Text> _gemsButtonText;
};
}
