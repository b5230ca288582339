#include "Games/RiviRuzozu/Scripts/UI/RiviRuzozuUpgradeUI.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UIGroup.h"
#include "Games/RiviRuzozu/Scripts/SaveState/RiviRuzozuSaveState.h"
#include "Utils/Scope.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
COMPONENT(RiviRuzozuUpgradeButton, Component, _upgradeType, _boostButtonCanvasGroup, _actionableFillVisualsParent,
          _tutorialHand, _loadingIndicator, _loadingIndicatorImage, _adFillIcon, _adLoadingIndicator,
          _boostTokenUseIcon)

void RiviRuzozuUpgradeButton::OnCreated()
{
    Get<Button>()->Clicked.Subscribe(this, [this] { OnClick().Forget(); });
}

void RiviRuzozuUpgradeButton::Set(int level, bool showTutorial, RiviRuzozuUpgradeUIRoot& uiRoot)
{
    _loadingIndicator->SetActive(false);
    _tutorialHand->SetActive(false);
    _level = level;
    _showTutorial = showTutorial;
    _uiRoot = uiRoot;
}

void RiviRuzozuUpgradeButton::SetInteractable(bool isInteractable)
{
    if (!IsBoosting())
    {
        _boostButtonCanvasGroup->SetInteractable(isInteractable);
        _actionableFillVisualsParent->SetActive(isInteractable);
    }
}

void RiviRuzozuUpgradeButton::SetAdWatchable(bool isWatchable)
{
    _adFillIcon->SetColor(isWatchable ? Color::White : Color{0.5f, 0.5f, 0.5f, 1});
    _adLoadingIndicator->SetActive(!isWatchable);
}

void RiviRuzozuUpgradeButton::SetCostType(bool useTokens)
{
    if (useTokens && _showTutorial)
    {
        _tutorialHand->SetActive(true);
    }
    _adFillIcon->GetNode().SetActive(!useTokens);
    _boostTokenUseIcon->SetActive(useTokens);
}

Task<> RiviRuzozuUpgradeButton::BoostUsed(float boostDuration, std::optional<DateTime> boostEndTime)
{
    SetInteractable(false);
    _loadingIndicator->SetActive(true);
    _showTutorial = false;
    _tutorialHand->SetActive(false);

    double remaining = boostEndTime ? (*boostEndTime - GetClock().UtcNow()).TotalSeconds() : boostDuration;
    while (remaining > 0)
    {
        _loadingIndicatorImage->SetFill(static_cast<float>(remaining / boostDuration));
        co_await NextFrame();
        remaining -= GetClock().Delta(TimeBase::Unscaled);
    }
    _loadingIndicator->SetActive(false);
    SetInteractable(true);
}

Task<> RiviRuzozuUpgradeButton::OnClick()
{
    if (_uiRoot && !IsBoosting() && !_isPaying)
    {
        _isPaying = true;
        const Utils::Scope answered{[this] { _isPaying = false; }};
        co_await _uiRoot->OnButtonClick(_upgradeType, true);
    }
}

void RiviRuzozuUpgradeButton::Appear(bool isShown)
{
    if (!IsBoosting())
    {
        SetInteractable(isShown);
        _appearTween = ScaleTo(*this, isShown ? 1.0f : 0.0f, 0.4)
                           .From(isShown ? 0.0f : 1.0f)
                           .Eased(isShown ? Ease::OutBack : Ease::InBack)
                           .On(TimeBase::Unscaled);
    }
}

COMPONENT(RiviRuzozuUpgradeUIRoot, UIRoot, _tutorialAnimation, _riviRuzozuUpgradeButtons, _soundGenerator, _boostClip)

void RiviRuzozuUpgradeUIRoot::Init()
{
    _tutorialAnimation->SetActive(false);
    SetUpButtons();

    Handle().RewardedAdLoaded.Subscribe(this,
                                        [this](bool isLoaded)
                                        {
                                            for (const auto& button : _riviRuzozuUpgradeButtons)
                                            {
                                                button->SetAdWatchable(Handle().TokensCount.Get() > 0 || isLoaded);
                                            }
                                        });
    Handle().TokensCount.Subscribe(this,
                                   [this](int count)
                                   {
                                       for (const auto& button : _riviRuzozuUpgradeButtons)
                                       {
                                           button->SetCostType(count > 0);
                                       }
                                   });
}

void RiviRuzozuUpgradeUIRoot::SetUpButtons()
{
    // The hand points at the first boost that he has never tried, once he has won a level.
    bool isTutorialDue = Handle().Record.CurrentLevelIndex > 0;
    for (const auto& button : _riviRuzozuUpgradeButtons)
    {
        const UpgradeType type = button->GetUpgradeType();
        button->Set(1, Handle().Record.GetBoostUsageCount(type) == 0 && std::exchange(isTutorialDue, false), *this);

        if (const auto end = type == UpgradeType::MoveSpeed ? Handle().BoostEndTime : Handle().AttackSpeedBoostEndTime)
        {
            button->BoostUsed(Handle().Callbacks.GetBoostDuration(type), end).Forget();
        }
    }
}

Task<> RiviRuzozuUpgradeUIRoot::Idle(CancellationToken ct)
{
    if (Handle().ShowUseTutorial)
    {
        for (float left = USE_TUTORIAL_LOAD_TIME_MAX; left >= 0; left -= Handle().IsLevelActive ? DeltaTime() : 0)
        {
            co_await NextFrame();
        }
        _tutorialAnimation->SetActive(true);
    }
    co_await Forever();
}

Task<> RiviRuzozuUpgradeUIRoot::OnButtonClick(UpgradeType type, bool isBoost)
{
    _tutorialAnimation->SetActive(false);

    IUpgradeCallbacks& game = Handle().Callbacks;
    if (!co_await (isBoost ? game.Boost(type) : game.Upgrade(type)))
    {
        co_return;
    }
    // The level may have ended while he paid.
    const auto button = std::ranges::find_if(_riviRuzozuUpgradeButtons, [type](const auto& button)
                                             { return button && button->GetUpgradeType() == type; });
    if (button == _riviRuzozuUpgradeButtons.end())
    {
        co_return;
    }
    _soundGenerator->Play(_boostClip);
    if (isBoost)
    {
        (*button)->BoostUsed(game.GetBoostDuration(type), std::nullopt).Forget();
    }
    else
    {
        (*button)->IncreaseLevel();
    }
}
}
