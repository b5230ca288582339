#include "Application/Scripts/Rewards/AmountRewardHandler.h"

#include "Application/Scripts/Rewards/AmountRewardUI.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Tasks/Flows.h"

namespace Corvalenta::Application
{
AmountRewardHandler::AmountRewardHandler(IUIController& ui, ITweenedIconsController& tweenedIcons,
                                         const TweenedIconsTargetKey& counter)
    : _ui(ui), _tweenedIcons(tweenedIcons), _counter(counter)
{
}

void AmountRewardHandler::HoldCountersBack()
{
    _announcedFlight = _tweenedIcons.AnnounceAnimationFor(_counter);
}

Task<> AmountRewardHandler::ShowAndFly(std::shared_ptr<AmountRewardUIHandle> screen,
                                       const TweenedIconsSourceKey& source, CancellationToken ct)
{
    const Utils::Scope announced = std::move(_announcedFlight);
    _ui.ShowUI(screen, ct).Forget();
    co_await screen->WaitUntilHide(ct);
    // Rewards can also be given while no screen shows their counter, for example before the first game.
    co_await WhenAll(_tweenedIcons.GetTarget(_counter)
                         ? _tweenedIcons.PlayAnimation(source, _counter, screen->Amount, ct)
                         : Task<>{},
                     screen->WaitUntilHidden(ct));
}

Task<> AmountRewardHandler::ShowAndFlyFromCenter(std::shared_ptr<AmountRewardUIHandle> screen,
                                                 const TweenedIconsSourceKey& source, CancellationToken ct)
{
    // Static, because a flight that outlives its handler may still ask for the position of its source.
    static ScreenCenterTweenedIconsSource center;
    const Utils::Scope registration = _tweenedIcons.RegisterSource(source, center);
    co_await ShowAndFly(std::move(screen), source, ct);
}
}
