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

// Of a reward whose amount is shown on a screen and then flies into a counter.
class AmountRewardHandler : public RewardHandler
{
protected:
    AmountRewardHandler(IUIController& ui, ITweenedIconsController& tweenedIcons, const TweenedIconsTargetKey& counter);

    // For the claim: the counters keep their old number until the icons have landed, or the handler has gone.
    void HoldCountersBack();
    // The icons start when the screen begins to go. Done when both have ended. The key outlives the application's
    // services.
    Task<> ShowAndFly(std::shared_ptr<AmountRewardUIHandle> screen, const TweenedIconsSourceKey& source,
                      CancellationToken ct);
    // The same from the middle of the screen, which is registered under that key meanwhile.
    Task<> ShowAndFlyFromCenter(std::shared_ptr<AmountRewardUIHandle> screen, const TweenedIconsSourceKey& source,
                                CancellationToken ct);

private:
    IUIController& _ui;
    ITweenedIconsController& _tweenedIcons;
    const TweenedIconsTargetKey& _counter;
    Utils::Scope _announcedFlight;
};
}
