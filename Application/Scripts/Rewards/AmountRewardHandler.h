#pragma once

#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Utils/Scope.h"

#include <memory>

namespace Corvalenta::Application
{
class AmountRewardUIHandle;
class ITweenedIconsController;
class IUIController;
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;

// Base of handlers for rewards whose amount is first shown on a screen and then flies into a counter.
class AmountRewardHandler : public RewardHandler
{
protected:
    AmountRewardHandler(IUIController& ui, ITweenedIconsController& tweenedIcons, const TweenedIconsTargetKey& counter);

    // Call this before the amount is added. The counters then keep their old number until the icons have landed, or
    // until the handler is destroyed.
    void HoldCountersBack();
    // Shows `screen`. When it begins to close, icons fly from `source` to the counter. Returns when the screen has
    // closed and the icons have landed. `source` must live as long as the application's services, because a flight can
    // outlive its handler.
    Task<> ShowAndFly(std::shared_ptr<AmountRewardUIHandle> screen, const TweenedIconsSourceKey& source,
                      CancellationToken ct);
    // Like `ShowAndFly`, but the icons start in the middle of the screen, which is registered under `source` for that
    // time.
    Task<> ShowAndFlyFromCenter(std::shared_ptr<AmountRewardUIHandle> screen, const TweenedIconsSourceKey& source,
                                CancellationToken ct);

private:
    IUIController& _ui;
    ITweenedIconsController& _tweenedIcons;
    const TweenedIconsTargetKey& _counter;
    Utils::Scope _announcedFlight;
};
}
