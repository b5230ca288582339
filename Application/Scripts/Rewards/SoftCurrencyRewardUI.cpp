/*
 * Shows the amount of coins and waits in Idle until the player clicks to continue.
 */
#include "Application/Scripts/Rewards/SoftCurrencyRewardUI.h"

#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(SoftCurrencyRewardUIRoot, UIRoot, _continueButton, _amountText)

void SoftCurrencyRewardUIRoot::Init()
{
    _amountText->Set(Handle().Amount);
}

Task<> SoftCurrencyRewardUIRoot::Idle(CancellationToken ct)
{
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    co_await NextClick(_continueButton);
}

bool SoftCurrencyRewardUIRoot::HandleAndroidBackButton()
{
    // Goes through the button, so that going back ends Idle in the same way as a click.
    _continueButton->Click();
    return true;
}
}
