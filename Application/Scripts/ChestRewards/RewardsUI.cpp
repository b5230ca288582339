#include "Application/Scripts/ChestRewards/RewardsUI.h"

#include "Application/Scripts/Hats/UIHatBehaviour.h"
#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/Utils/UIModel.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(RewardsUIRoot, UIRoot, _continueButton, _animator, _modelView, _itemNameText, _itemDescriptionText,
          _itemTypeText, _soundGenerator, _longReward, _shortReward)

void RewardsUIRoot::Init()
{
    const bool isAccessory = Handle().RewardType == RewardTypes::Hat;
    if (Handle().RewardPrefab)
    {
        ShowModel(isAccessory);
    }
    _itemNameText->Set(Handle().RewardName);
    _itemDescriptionText->Set(Handle().RewardDescription);
    _itemTypeText->Set(isAccessory ? "Accessory" : Handle().RewardType);
}

void RewardsUIRoot::ShowModel(bool isTurned)
{
    Node& model = ShowUIModel(*_modelView, Handle().RewardPrefab, /*isTeaser=*/false, /*isRewardWindow=*/true);
    _isHat = model.Get<UIHatBehaviour>() != nullptr;
    if (Handle().RewardType == RewardTypes::Face)
    {
        // A face has no back side, so it sways instead of turning round.
        _modelView->SetYaw(0);
        _modelView->SetSway(35); // degrees to either side
    }
    if (isTurned)
    {
        model.SetLocalRotation(FromEuler(31.492f, 151.346f, -17.918f));
        // These angles already turn the model towards the player, which the view would do a second time: hence 180. A
        // hat starts 45 degrees further to the side, where its outline is recognizable; tilted like this, it would show
        // only its top from the front.
        _modelView->SetYaw(_modelView->Yaw() + 180 - 45);
        _modelView->Fit();
    }
}

Task<> RewardsUIRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_longReward);
    return {};
}

Task<> RewardsUIRoot::Idle(CancellationToken ct)
{
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    co_await NextClick(_continueButton);
}

Task<> RewardsUIRoot::Hide(CancellationToken ct)
{
    _soundGenerator->Play(_shortReward);
    _animator->SetTrigger(_isHat ? "HatDisappear" : "Disappear");
    co_await _animator->AwaitState();
}

bool RewardsUIRoot::HandleAndroidBackButton()
{
    _continueButton->Click();
    return true;
}
}
