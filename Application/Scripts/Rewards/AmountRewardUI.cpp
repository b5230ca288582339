/*
 * Shows an amount that the player has won and waits for the continue button. The handle carries
 * the data, and the root plays one sound on opening and another on closing.
 */
#include "Application/Scripts/Rewards/AmountRewardUI.h"

#include "Application/Scripts/Rewards/AmountRewardConfig.h"
#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
// The name and description are copied, so `reward` may be gone before the screen is. The number
// shown is `amount`, not `reward.Amount()`.
AmountRewardUIHandle::AmountRewardUIHandle(std::string key, const IAmountRewardConfig& reward, int amount)
    : RewardName(reward.Name()), RewardDescription(reward.Description()), Amount(amount), _key(std::move(key))
{
}

COMPONENT(AmountRewardUIRoot, UIRoot, _continueButton, _animator, _amountText, _soundGenerator, _longRewardClip,
          _shortRewardClip)

void AmountRewardUIRoot::Init()
{
    _amountText->Set(Handle().Amount);
}

Task<> AmountRewardUIRoot::Show(CancellationToken ct)
{
    // Nothing is awaited here, so the button does not have to wait for the sound to end.
    _soundGenerator->Play(_longRewardClip);
    return {};
}

Task<> AmountRewardUIRoot::Idle(CancellationToken ct)
{
    // Held in a local variable so that the high frame rate is requested only while `Idle` runs.
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    co_await NextClick(_continueButton);
}

Task<> AmountRewardUIRoot::Hide(CancellationToken ct)
{
    _soundGenerator->Play(_shortRewardClip);
    _animator->SetTrigger("Disappear");
    co_await _animator->AwaitState();
}

bool AmountRewardUIRoot::HandleAndroidBackButton()
{
    // Ends the wait in `Idle` just as a tap on the button does, so the screen closes in the same
    // way.
    _continueButton->Click();
    return true;
}
}
