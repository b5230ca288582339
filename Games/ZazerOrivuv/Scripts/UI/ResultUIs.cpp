/*
 * Ends each result screen through a button click. `Idle` or `IdleWithResult` waits for the first
 * click, and the back button clicks one of the same buttons in code, so both ways of leaving run
 * through the same wait. The victory and game over screens also play a sound in `Show`, which
 * doesn't wait for it to finish.
 */
#include "Games/ZazerOrivuv/Scripts/UI/ResultUIs.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/UITweens.h"

#include <fmt/format.h>

namespace Corvalenta::ZazerOrivuv
{
COMPONENT(ExtraLifeUIRoot, UIRootWithResult, _timeAdvertisementButton, _continueButton, _boostTokenGraphics,
          _adGraphics)

void ExtraLifeUIRoot::Init()
{
    _boostTokenGraphics->SetActive(Handle().HasBoostTokens);
    _adGraphics->SetActive(!Handle().HasBoostTokens);
}

Task<bool> ExtraLifeUIRoot::IdleWithResult(CancellationToken ct)
{
    // True only if the accepting button was clicked first.
    co_return co_await FirstClick(_timeAdvertisementButton, _continueButton) == _timeAdvertisementButton;
}

bool ExtraLifeUIRoot::HandleAndroidBackButton()
{
    // Going back declines the offer, so it can't spend a token or start an advertisement.
    _continueButton->Click();
    return true;
}

COMPONENT(VictoryUIRoot, UIRoot, _continueButtonWithoutAds, _continueButtonText, _soundGenerator, _victoryClip)

void VictoryUIRoot::Init()
{
    _continueButtonText->Set(fmt::format("Continue to Level {}", Handle().NextLevelNumber));
}

Task<> VictoryUIRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_victoryClip);
    return {};
}

Task<> VictoryUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_continueButtonWithoutAds);
}

bool VictoryUIRoot::HandleAndroidBackButton()
{
    _continueButtonWithoutAds->Click();
    return true;
}

COMPONENT(GameOverUIRoot, UIRoot, _reachedText, _restartButton, _buttonCanvasGroup, _soundGenerator, _failSound)

void GameOverUIRoot::Init()
{
    _reachedText->Set(fmt::format("You got to ring {} of {}", Handle().RingNumber, Handle().RingCount));
}

Task<> GameOverUIRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_failSound);
    return {};
}

Task<> GameOverUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_restartButton);
    // Disabled before the fade, because the button stays visible for another 0.25 seconds and must
    // not take a second click.
    _restartButton->SetInteractable(false);
    // The fade isn't awaited, so the screen's `Idle` ends at once. Unscaled time keeps the fade
    // going even if game time is slowed or stopped.
    FadeTo(*_buttonCanvasGroup, 0, 0.25).On(TimeBase::Unscaled);
}

bool GameOverUIRoot::HandleAndroidBackButton()
{
    _restartButton->Click();
    return true;
}
}
