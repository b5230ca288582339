/*
 * Declares the screen for received coins. The handle names the asset and carries the amount; the
 * root reads the amount from there and waits for a click.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class SoftCurrencyRewardUIHandle final : public UIHandle
{
public:
    explicit SoftCurrencyRewardUIHandle(int amount) : Amount(amount) {}

    std::string_view AddressableKey() const override { return "Application/SoftCurrencyRewardUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    /* Has to be set from the start, because Init already reads it. */
    const int Amount;
};

class SoftCurrencyRewardUIRoot final : public UIRoot<SoftCurrencyRewardUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _continueButton;
    Ref<Text> _amountText;
};
}
