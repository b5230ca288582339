/*
 * Fills one calendar tile with its day number, a look that fits the claim state, and a picture of
 * the reward. `Setup` applies the state first and then tries the known kinds of reward in turn
 * until one fits. Pictures are only ever switched on, so a second reward on the same tile would
 * appear on top of the first. Models are loaded by a task that may still run after `Setup` has
 * returned.
 */
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardContainerBehavior.h"

#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/ChestReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/RewardModel.h"
#include "Application/Scripts/Rewards/SoftCurrencyReward.h"
#include "Application/Scripts/UI/Utils/DecorativeTweens.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(DailyLoginRewardContainerBehavior, Component, _button, _scaleTween, _dayNumberText, _dayBanner, _gradient,
          _rim, _claimableColor, _softCurrencyIcon, _premiumCurrencyIcon, _boostTokenIcon, _missionRoadPointsIcon,
          _amountText, _chestModelContainer, _avatarModelContainer, _hatModelContainer, _checkMark, _lockIcon,
          _claimableBanner, _claimableLabel, _goldenRim)

bool DailyLoginRewardContainerBehavior::Setup(const IRewardConfig& reward, int index, ClaimState state)
{
    // The index starts at 0, so index 0 is shown as "DAY 1".
    _dayNumberText->Set(fmt::format("DAY {}", index + 1));
    SetState(state);
    return SetReward(reward);
}

// The cast is the test for the kind: if it fails, nothing is touched and the caller can try the
// next one. `Kind` needs an `Amount` method.
template <class Kind>
bool DailyLoginRewardContainerBehavior::TryShowAmount(const IRewardConfig& reward, Node& icon)
{
    const auto* const amount = dynamic_cast<const Kind*>(&reward);
    if (amount)
    {
        icon.SetActive(true);
        _amountText->GetNode().SetActive(true);
        _amountText->Set(amount->Amount());
    }
    return amount != nullptr;
}

// True means that the reward is of this kind, not that its model has been loaded already.
template <class Kind>
bool DailyLoginRewardContainerBehavior::TryShowModel(const IRewardConfig& reward, ModelView& view)
{
    const bool isOfKind = dynamic_cast<const Kind*>(&reward) != nullptr;
    if (isOfKind)
    {
        view.GetNode().SetActive(true);
        // Nobody awaits this task, so the destruction token is what ties it to the life of the
        // tile.
        ShowRewardModel(view, reward, DestructionToken()).Forget();
    }
    return isOfKind;
}

bool DailyLoginRewardContainerBehavior::SetReward(const IRewardConfig& reward)
{
    if (dynamic_cast<const IChestRewardConfig*>(&reward))
    {
        _chestModelContainer->SetActive(true);
        return true;
    }
    // `||` stops at the first kind that fits, so one picture is shown at most. The order decides
    // for a reward that implements several of these interfaces. If none fits, the result is false.
    return TryShowAmount<IPremiumCurrencyRewardConfig>(reward, *_premiumCurrencyIcon) ||
           TryShowAmount<ISoftCurrencyRewardConfig>(reward, *_softCurrencyIcon) ||
           TryShowAmount<IBoostTokensRewardConfig>(reward, *_boostTokenIcon) ||
           TryShowAmount<IMissionRoadPointsRewardConfig>(reward, *_missionRoadPointsIcon) ||
           TryShowModel<IAvatarExtensionRewardConfig>(reward, *_hatModelContainer) ||
           TryShowModel<IAvatarRewardConfig>(reward, *_avatarModelContainer);
}

void DailyLoginRewardContainerBehavior::SetState(ClaimState state)
{
    const bool isToday = state == ClaimState::Claimable;
    _button->SetInteractable(isToday);
    // A claimed day gets the check mark, a day to come gets the lock, and both keep the plain
    // banner. The claimable day has neither mark, but its own banner, the golden rim and the
    // tween.
    _checkMark->SetActive(state == ClaimState::Claimed);
    _lockIcon->SetActive(state == ClaimState::NotClaimable);
    _dayBanner->SetActive(!isToday);
    _claimableBanner->SetActive(isToday);
    _goldenRim->SetActive(isToday);
    _scaleTween->SetEnabled(isToday);
    // The other states keep the template's colours.
    if (isToday)
    {
        _gradient->SetColor(_claimableColor);
        _rim->SetColor(_claimableColor);
    }
}
}
