/*
 * Binds the buttons, notifications and counters of the main screen to the contents of its handle.
 * `Init` subscribes once, and from then on the streams drive the screen: the intro and the map
 * hide it, and each amount of coins passes through `OnSoftCurrencyAmount`, which counts to it at
 * once or after a burst of particles. `_lastSoftCurrency` holds the newest amount and
 * `_currentSoftCurrency` the one on display, so they differ while the counter is catching up.
 */
#include "Games/Home/Scripts/MainButtons/MainButtonsUI.h"

#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UITweens.h"

#include <string>

namespace Corvalenta::Home
{
namespace
{
// Moves the buttons to their resting places, even if an earlier movement has not ended yet.
void SlideIn(const std::vector<Ref<UIElement>>& buttons, float from)
{
    // The buttons follow each other at 0.1 seconds: the third one waits 0.2 seconds and is at rest
    // after 0.7.
    double delay = 0;
    for (const Ref<UIElement>& button : buttons)
    {
        UIGroup& group = button->GetNode().GetOrAdd<UIGroup>();
        // The movement belongs to the element and the fade to its group, so both have to be
        // stopped.
        KillTweens(*button);
        KillTweens(group);
        AnchoredMoveXTo(*button, 0, 0.5).From(from).Eased(Ease::OutBack).Delayed(delay);
        FadeTo(group, 1, 0.5).From(0).Delayed(delay);
        delay += 0.1;
    }
}
}

COMPONENT(MainButtonsUIRoot, UIRoot, _characterCustomizationButton, _characterCustomizationNotification,
          _petSelectionButton, _newPetsNotification, _shopButton, _backToGameButton, _settingsButton,
          _buyPremiumCurrencyButton, _softCurrencyAmountText, _premiumCurrencyAmountText, _softCurrencyContainer,
          _softCurrencyStartParticles, _experienceFill, _levelText, _experienceIcon, _levelIndicatorReceivingParticles,
          _experienceIconStartParticles, _leftButtons, _rightButtons, _topBarCanvasGroup)

void MainButtonsUIRoot::Init()
{
    const MainButtonsUIHandle::Contents& shown = Handle().Shown;
    // The click handlers stay in use after `Init` has returned. They reach the object behind the
    // handle and no copy of it, so that object must live as long as the screen.
    MainButtonsUIHandle::ICallbacks& callbacks = shown.Callbacks;
    _characterCustomizationButton->Clicked.Subscribe(this, [&] { callbacks.OnCharacterCustomizationButtonClick(); });
    _petSelectionButton->Clicked.Subscribe(this, [&] { callbacks.OnPetSelectionButtonClick(); });
    _backToGameButton->Clicked.Subscribe(this, [&] { callbacks.OnBackToGameButtonClick(); });
    _shopButton->Clicked.Subscribe(this, [&] { callbacks.OnShopButtonClick(); });
    _buyPremiumCurrencyButton->Clicked.Subscribe(this, [&] { callbacks.OnShopButtonClick(); });
    _settingsButton->Clicked.Subscribe(this, [&] { callbacks.OnSettingsButtonClick(); });

    _characterCustomizationNotification->ActiveWhile(shown.HasNewCustomizations);
    _shopButton->GetNode().SetActive(shown.IsShopOpen);
    _buyPremiumCurrencyButton->GetNode().SetActive(shown.IsShopOpen);
    _petSelectionButton->GetNode().ActiveWhile(shown.IsPetSelectionAvailable);
    _newPetsNotification->ActiveWhile(shown.HasNewPets);
    _backToGameButton->GetNode().ActiveWhile(shown.IsBackToGameButtonAvailable);

    shown.SoftCurrencyAmount.Subscribe(this, &MainButtonsUIRoot::OnSoftCurrencyAmount);
    _premiumCurrencyAmountText->Follow(shown.PremiumCurrencyAmount);
    // The buttons slide in anew each time this turns true, for example when the map closes.
    NotLatest(OrLatest(shown.IsPlayingIntroTransition, shown.IsMapOpen)).Subscribe(this, &MainButtonsUIRoot::SetShown);
    // Must come after the first amount, which the player has not just gained.
    shown.IsPlayingIntroTransition.Subscribe(this,
                                             [this](bool isPlaying) { _shouldShowSoftCurrencyAnimation = !isPlaying; });
}

void MainButtonsUIRoot::SetShown(bool isShown)
{
    Get<Canvas>()->SetEnabled(isShown);
    if (isShown)
    {
        _topBarFade = FadeTo(*_topBarCanvasGroup, 1, 0.5).From(0);
        SlideIn(_leftButtons, -200);
        SlideIn(_rightButtons, 200);
    }
}

void MainButtonsUIRoot::OnSoftCurrencyAmount(int amount)
{
    CompleteTweens(*_softCurrencyContainer);
    // A gain must exceed both the shown and the last amount. If the counter has reached 110 on its
    // way from 100 to 150 and the player's amount falls to 120, that is more than 110 but less
    // than 150, so it counts without the burst.
    if (_currentSoftCurrency < amount && _shouldShowSoftCurrencyAnimation && amount > _lastSoftCurrency)
    {
        AnimateSoftCurrencyGain(amount).Forget();
    }
    else
    {
        CountSoftCurrencyTo(amount);
        PunchScale(*_softCurrencyContainer, Vector3(0.1f), 0.3, 0, 0);
    }
    // `AnimateSoftCurrencyGain` compares with this after its delay, to see whether its amount is
    // still the newest.
    _lastSoftCurrency = amount;
}

Task<> MainButtonsUIRoot::AnimateSoftCurrencyGain(int amount)
{
    _softCurrencyStartParticles->Emit(20);
    co_await Delay(0.75); // until the flying coins have arrived
    // The player may have spent coins meanwhile.
    if (amount == _lastSoftCurrency)
    {
        CountSoftCurrencyTo(amount);
    }
}

void MainButtonsUIRoot::CountSoftCurrencyTo(int amount)
{
    // The count starts at the number on display, so one that is interrupted goes on from there
    // without a jump.
    _counting.Change(*this, _currentSoftCurrency, amount, 1)
        .OnUpdate([this] { _softCurrencyAmountText->Set(_currentSoftCurrency); });
}

void MainButtonsUIRoot::UpdateLevelText(int level, bool isMaximumLevel)
{
    _levelText->Set(isMaximumLevel ? "Max" : std::to_string(level));
}

Task<> MainButtonsUIRoot::AnimateFillAmount(float value, CancellationToken ct)
{
    co_await FillTo(*_experienceFill, value, 1).Eased(Ease::OutCirc);
}

Task<> MainButtonsUIRoot::OpenExperiencePopupAsync(int level, bool isMaximumLevel, float expOld, float endValue,
                                                   float neededValue, bool showLevelUpAnimation, CancellationToken ct)
{
    // Amounts become shares of the bar here: 30 of 120 starts it at 0.25.
    _experienceFill->SetFill(expOld / neededValue);
    co_await AnimateFillAmount(endValue / neededValue, ct);
    if (showLevelUpAnimation)
    {
        _levelIndicatorReceivingParticles->Emit(100);
        // After a level-up the bar starts again from empty. The text changes last, when the bar
        // has finished moving.
        _experienceFill->SetFill(0);
    }
    UpdateLevelText(level, isMaximumLevel);
}

Task<> MainButtonsUIRoot::AnimateExperience(CancellationToken ct)
{
    _experienceIconStartParticles->Emit(20);
    _experienceIcon->SetColor(Color::Clear);
    co_await Delay(0.75);
}
}
