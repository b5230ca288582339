#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/UI/Button.h"

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Application
{
// Shows what the player gets as compensation for a saved file that was too old to be read.
class VersionConsolidationPopupUIHandle final : public UIHandle
{
public:
    VersionConsolidationPopupUIHandle(int premiumCurrencyRewardAmount, int boostTokenRewardAmount)
        : PremiumCurrencyRewardAmount(premiumCurrencyRewardAmount), BoostTokenRewardAmount(boostTokenRewardAmount)
    {
    }

    std::string_view AddressableKey() const override { return "Application/VersionConsolidationPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int PremiumCurrencyRewardAmount;
    const int BoostTokenRewardAmount;
};

class VersionConsolidationPopupUIRoot final : public UIRoot<VersionConsolidationPopupUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    // The back key does nothing: the player has to press the button.
    bool HandleAndroidBackButton() override { return true; }

    Ref<Text> _premiumCurrencyAmount;
    Ref<Text> _boostTokenAmount;
    Ref<Button> _claimButton;
};
}
