#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
class Image;
class ModelView;
class Text;
}

namespace Corvalenta::Application
{
class IRewardConfig;
class PeriodicalPunchScaleUITween;

// The tile of one day in the calendar of daily rewards.
class DailyLoginRewardContainerBehavior final : public Component
{
public:
    enum class ClaimState
    {
        Claimed = 0,
        Claimable = 1,
        NotClaimable = 2
    };

    void Fields(FieldVisitor& visit) override;

    // Must be called once. `index` counts the days from 0. Returns false if the tile cannot show this kind of reward.
    bool Setup(const IRewardConfig& reward, int index, ClaimState state);
    Button& GetButton() const { return *_button; }
    Text& GetClaimableLabel() const { return *_claimableLabel; }

private:
    bool SetReward(const IRewardConfig& reward);
    template <class Kind>
    bool TryShowAmount(const IRewardConfig& reward, Node& icon);
    template <class Kind>
    bool TryShowModel(const IRewardConfig& reward, ModelView& view);
    void SetState(ClaimState state);

    Ref<Button> _button;
    Ref<PeriodicalPunchScaleUITween> _scaleTween;
    Ref<Text> _dayNumberText;
    Ref<Node> _dayBanner;
    Ref<Image> _gradient;
    Ref<Image> _rim;
    Ref<Text> _claimableLabel;
    Color _claimableColor = Color::White;

    // The template has all of the following inactive; `Setup` activates those that fit the reward and
    // the day.
    Ref<Node> _softCurrencyIcon;
    Ref<Node> _premiumCurrencyIcon;
    Ref<Node> _boostTokenIcon;
    Ref<Node> _missionRoadPointsIcon;
    Ref<Text> _amountText;
    Ref<Node> _chestModelContainer;
    Ref<ModelView> _avatarModelContainer;
    Ref<ModelView> _hatModelContainer;
    Ref<Node> _checkMark;
    Ref<Node> _lockIcon;
    Ref<Node> _claimableBanner;
    Ref<Node> _goldenRim;
};
}
