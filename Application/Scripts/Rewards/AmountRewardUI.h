#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Animator;
class Button;
class Text;
}

namespace Corvalenta::Application
{
class IAmountRewardConfig;
class SoundGeneratorBehaviour;

// Celebrates an amount of gems, tokens or stars. `key` names a template that builds on "Application/AmountRewardUI".
class AmountRewardUIHandle : public UIHandle
{
public:
    AmountRewardUIHandle(std::string key, const IAmountRewardConfig& reward, int amount);

    std::string_view AddressableKey() const override { return _key; }
    bool IsBlockingLowerUI() const override { return true; }

    const std::string RewardName;        // not shown
    const std::string RewardDescription; // not shown
    const int Amount;

private:
    std::string _key;
};

class AmountRewardUIRoot : public UIRoot<AmountRewardUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

protected:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<SoundGeneratorBehaviour> _soundGenerator;

private:
    Ref<Button> _continueButton;
    Ref<Animator> _animator;
    Ref<Text> _amountText;
    Asset<AudioClip> _longRewardClip;  // when the screen opens
    Asset<AudioClip> _shortRewardClip; // when the screen closes
};
}
