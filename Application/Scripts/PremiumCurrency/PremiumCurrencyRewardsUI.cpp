/*
 * Shows the popup for a gem reward, adding a banner and an extra clip when the amount has been
 * doubled.
 */
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardsUI.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Application
{
namespace
{
constexpr double SecondsUntilFirstPurchaseClip = 0.5;
}

COMPONENT(PremiumCurrencyRewardsUIRoot, AmountRewardUIRoot, _bonusBanner, _firstPurchaseClip)

void PremiumCurrencyRewardsUIRoot::Init()
{
    AmountRewardUIRoot::Init();
    // Set either way, so the banner's state in the scene does not matter.
    _bonusBanner->SetActive(IsBonus());
}

Task<> PremiumCurrencyRewardsUIRoot::Show(CancellationToken ct)
{
    if (IsBonus())
    {
        // Not awaited, so the half second before the clip does not delay the popup, whose own show
        // starts right away.
        PlayFirstPurchaseClip(ct).Forget();
    }
    return AmountRewardUIRoot::Show(ct);
}

Task<> PremiumCurrencyRewardsUIRoot::PlayFirstPurchaseClip(CancellationToken ct)
{
    co_await Delay(SecondsUntilFirstPurchaseClip, TimeBase::Unscaled);
    _soundGenerator->Play(_firstPurchaseClip);
}
}
