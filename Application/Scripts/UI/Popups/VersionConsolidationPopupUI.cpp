/*
 * Writes the handle's two amounts into their texts before the screen appears, then keeps it open
 * until the claim button is clicked. The reward itself is not credited here.
 */
#include "Application/Scripts/UI/Popups/VersionConsolidationPopupUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(VersionConsolidationPopupUIRoot, UIRootBase, _premiumCurrencyAmount, _boostTokenAmount, _claimButton)

void VersionConsolidationPopupUIRoot::Init()
{
    _premiumCurrencyAmount->Set(std::to_string(Handle().PremiumCurrencyRewardAmount));
    _boostTokenAmount->Set(std::to_string(Handle().BoostTokenRewardAmount));
}

Task<> VersionConsolidationPopupUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_claimButton);
}
}
