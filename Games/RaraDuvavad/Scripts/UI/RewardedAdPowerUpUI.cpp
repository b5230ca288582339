/*
 * Shows a power-up offer and waits until the player closes it or one of the two ways to pay
 * succeeds. `Init` sets the texts and images once from the handle; only the sign on the button
 * keeps following a property. `IdleWithResult` then handles one tap after another and leaves the
 * payment to the callbacks.
 */
#include "Games/RaraDuvavad/Scripts/UI/RewardedAdPowerUpUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/TimerText.h"

#include <fmt/format.h>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

COMPONENT(RewardedAdPowerUpUIRoot, UIRootWithResult, _closeButton, _adButton, _gemsButton, _speedImage, _strengthImage,
          _buttonIcon, _buttonLoading, _titleText, _subTitleText, _timerText, _gemsButtonText)

void RewardedAdPowerUpUIRoot::Init()
{
    const bool isSpeed = Handle().Type == PowerUpType::SpeedBoost;
    const bool isStrength = Handle().Type == PowerUpType::StrengthBoost;
    // For a type other than these two, both images stay hidden.
    _speedImage->SetActive(isSpeed);
    _strengthImage->SetActive(isStrength);
    _titleText->Set(isStrength ? "CHOP STRONGER!" : isSpeed ? "CHOP FASTER!" : "");
    _subTitleText->Set("POWER UP YOUR CHOPPING");
    _gemsButtonText->Set(fmt::format("<sprite name=\"PC\"> {}", Handle().GemPrice));
    _timerText->Set(Utils::ToShortenedTimerString(Handle().Duration));
    // The icon and the loading sign follow the same property in opposite ways, so one of them is
    // shown at a time.
    _buttonIcon->ActiveWhile(Handle().HasPreloadedRewardedVideo);
    _buttonLoading->ActiveWhile(NotLatest(Handle().HasPreloadedRewardedVideo));
}

Task<RewardedAdPowerUpUIResult> RewardedAdPowerUpUIRoot::IdleWithResult(CancellationToken ct)
{
    while (true)
    {
        const Ref<Button> tapped = co_await FirstClick(_closeButton, _adButton, _gemsButton);
        if (tapped == _closeButton)
        {
            co_return RewardedAdPowerUpUIResult::Closed;
        }
        // The callback runs only for a tap on its own button. If it returns false, the test for
        // the gems button fails as well, and the loop waits for the next tap.
        if (tapped == _adButton && co_await Handle().Callbacks.TryWatchAd(ct))
        {
            co_return RewardedAdPowerUpUIResult::WatchedAd;
        }
        if (tapped == _gemsButton && co_await Handle().Callbacks.TryUseGems(ct))
        {
            co_return RewardedAdPowerUpUIResult::UsedGems;
        }
    }
}
}
