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

// One day of the calendar.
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

    // Once. `index` counts the days from 0. False for a kind of reward that it cannot show.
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
    Color _claimableColor = Color::White;

    // All of these are inactive in the template.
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
    Ref<Text> _claimableLabel;
    Ref<Node> _goldenRim;
};
}
