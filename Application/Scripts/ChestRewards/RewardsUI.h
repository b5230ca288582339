/*
 * Describes a reward screen and runs it. The handle carries the texts and the model, which stay
 * constant, and the root reads them from it: `Init` fills the screen, `Idle` waits for the
 * continue button, and `Hide` plays the closing animation that suits the model found by `Init`.
 */
#pragma once

#include "Application/Scripts/Rewards/RewardTypes.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"

#include <string>

namespace Corvalenta
{
class Animator;
class Button;
class ModelView;
class Text;
}

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;

// The screen that presents a thing which the player has just been given.
class RewardsUIHandle final : public UIHandle
{
public:
    // `rewardType` is one of `RewardTypes`. If `model` is empty, the screen shows only the texts. `isPremium` chooses a
    // more festive screen, for items that were bought with money.
    RewardsUIHandle(Template<Node> model, std::string name, std::string description, bool isPremium,
                    std::string rewardType)
        : RewardPrefab(std::move(model)),
          RewardName(std::move(name)),
          RewardDescription(std::move(description)),
          RewardType(std::move(rewardType)),
          _isPremium(isPremium)
    {
    }
    // Wraps the asset in a template and leaves the rest to the constructor above, so both ways end
    // in the same fields.
    RewardsUIHandle(const Asset<Node>& model, std::string name, std::string description, bool isPremium,
                    std::string rewardType)
        : RewardsUIHandle(Template<Node>{model}, std::move(name), std::move(description), isPremium,
                          std::move(rewardType))
    {
    }

    std::string_view AddressableKey() const override
    {
        return _isPremium ? "Application/ChestRewardsPremiumUI" : "Application/ChestRewardsUI";
    }
    bool IsBlockingLowerUI() const override { return true; }

    const Template<Node> RewardPrefab;
    const std::string RewardName;
    const std::string RewardDescription;
    const std::string RewardType;

private:
    bool _isPremium;
};

class RewardsUIRoot final : public UIRoot<RewardsUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;
    // Clicks the continue button, so the back button closes the screen on the same path as a tap.
    bool HandleAndroidBackButton() override;

    // Needs a model in the handle, which `Init` checks first. `isTurned` is true for the hat type
    // and adds a tilt and 180 - 45 = 135 degrees of yaw.
    void ShowModel(bool isTurned);

    Ref<Button> _continueButton;
    Ref<Animator> _animator;
    Ref<ModelView> _modelView;
    Ref<Text> _itemNameText;
    Ref<Text> _itemDescriptionText;
    Ref<Text> _itemTypeText;
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _longReward;
    Asset<AudioClip> _shortReward;

    // Depends on whether the shown model has a `UIHatBehaviour`, not on the reward type. It stays
    // false without a model, and `Hide` then triggers "Disappear" instead of "HatDisappear".
    bool _isHat = false;
};
}
