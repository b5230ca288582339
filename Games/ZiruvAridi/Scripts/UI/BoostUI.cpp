#include "Games/ZiruvAridi/Scripts/UI/BoostUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UIGroup.h"
#include "Games/ZiruvAridi/Scripts/UI/RaceUIs.h"

#include <algorithm>

namespace Corvalenta::ZiruvAridi
{
COMPONENT(ZiruvAridiBoostButton, Component, _boostButtonCanvasGroup, _actionableFillVisualsParent, _tutorialHand,
          _loadingIndicator, _loadingIndicatorImage, _adFillIcon, _adLoadingIndicator, _boostTokenUseIcon, _boostType,
          _boostDuration)

void ZiruvAridiBoostButton::OnCreated()
{
    Get<Button>()->Clicked.Subscribe(this, &ZiruvAridiBoostButton::OnClick);
}

void ZiruvAridiBoostButton::Set(bool showTutorial, ZiruvAridiBoostUIRoot& uiRoot)
{
    _loadingIndicator->SetActive(false);
    _tutorialHand->SetActive(false);
    _uiRoot = uiRoot;
    _showTutorial = showTutorial;
}

void ZiruvAridiBoostButton::OnClick()
{
    if (!IsCoolingDown())
    {
        _uiRoot->OnBoostButtonClick(_boostType);
    }
}

void ZiruvAridiBoostButton::SetInteractable(bool isActive)
{
    if (!IsCoolingDown())
    {
        _boostButtonCanvasGroup->SetInteractable(isActive);
        _actionableFillVisualsParent->SetActive(isActive);
    }
}

void ZiruvAridiBoostButton::SetAdWatchable(bool isWatchable)
{
    _adFillIcon->SetColor(AdIconColor(isWatchable));
    _adLoadingIndicator->SetActive(!isWatchable);
}

void ZiruvAridiBoostButton::SetCostType(bool useTokens)
{
    if (useTokens && _showTutorial)
    {
        _tutorialHand->SetActive(true);
    }
    _adFillIcon->GetNode().SetActive(!useTokens);
    _boostTokenUseIcon->SetActive(useTokens);
}

void ZiruvAridiBoostButton::Show()
{
    Appear(true, Ease::OutBack);
}

void ZiruvAridiBoostButton::Hide()
{
    Appear(false, Ease::InBack);
}

void ZiruvAridiBoostButton::Appear(bool isShown, Ease ease)
{
    if (!IsCoolingDown())
    {
        SetInteractable(isShown);
        _appearTween = ScaleTo(*this, isShown ? 1.0f : 0.0f, 0.4).From(isShown ? 0.0f : 1.0f).Eased(ease);
    }
}

Task<> ZiruvAridiBoostButton::BoostUsed(CancellationToken ct)
{
    SetInteractable(false);
    _loadingIndicator->SetActive(true);
    _showTutorial = false;
    _tutorialHand->SetActive(false);
    for (float left = _boostDuration; left > 0; left -= DeltaTime())
    {
        _loadingIndicatorImage->SetFill(left / _boostDuration);
        co_await NextFrame();
    }
    _loadingIndicator->SetActive(false);
    SetInteractable(true);
}

COMPONENT(ZiruvAridiBoostUIRoot, UIRoot, _speedParticleSystem, _minSpeedEffect, _maxSpeedEffect, _boostButtons,
          _adLoadingIcon)

void ZiruvAridiBoostUIRoot::Init()
{
    _defaultEmissionRate = _speedParticleSystem->Rate();
    Handle().HasRewardedVideos.Subscribe(this, [this](bool hasVideos) { _adLoadingIcon->SetActive(!hasVideos); });
    Handle().PlayerSpeed.Subscribe(this, &ZiruvAridiBoostUIRoot::ShowSpeed);
    for (const Ref<ZiruvAridiBoostButton>& button : _boostButtons)
    {
        button->Set(Handle().ShowUseTutorial, *this);
        Handle().RewardedAdLoaded.Subscribe(this,
                                            [this, button](bool isLoaded)
                                            {
                                                if (Handle().TokensCount.Get() > 0)
                                                {
                                                    button->SetAdWatchable(isLoaded);
                                                }
                                            });
        Handle().TokensCount.Subscribe(this, [button](int count) { button->SetCostType(count > 0); });
    }
}

Task<> ZiruvAridiBoostUIRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return !Handle().IsLevelActive.Get(); });
}

void ZiruvAridiBoostUIRoot::ShowSpeed(float speed)
{
    _speedParticleSystem->GetNode().SetActive(speed > _minSpeedEffect);
    _speedParticleSystem->SetRate(_defaultEmissionRate * InverseLerp(_minSpeedEffect, _maxSpeedEffect, speed));
}

void ZiruvAridiBoostUIRoot::OnBoostButtonClick(BoostType boostType)
{
    if (!_isPaying)
    {
        UseBoost(boostType).Forget();
    }
}

Task<> ZiruvAridiBoostUIRoot::UseBoost(BoostType boostType)
{
    _isPaying = true;
    const bool isUsed = co_await Handle().Callbacks.UseBoost(boostType);
    _isPaying = false;
    const auto button =
        std::ranges::find(_boostButtons, boostType, [](const auto& each) { return each->GetBoostType(); });
    if (isUsed && button != _boostButtons.end())
    {
        (*button)->BoostUsed(DestructionToken()).Forget();
    }
}
}
