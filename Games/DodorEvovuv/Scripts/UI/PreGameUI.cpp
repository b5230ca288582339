/*
 * Runs the screen before a run, whose cards, coin label, tutorial and finger hint all follow
 * properties of the handle. Taps go out through the handle's callbacks, and nothing is bought
 * here: a card changes only when its offer or the coins do. `Idle` ends as soon as the run has
 * started.
 */
#include "Games/DodorEvovuv/Scripts/UI/PreGameUI.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr float DisabledOpacity = 0.3f;
constexpr double FadeSeconds = 0.3;
}

COMPONENT(UpgradeCard, Component, _button, _canvasGroup, _supplyCost, _byAd, _atBest, _currentLevel, _step, _nextLevel,
          _cost)

void UpgradeCard::Setup(const ReadOnlyProperty<UpgradeOffer>& offer, const ReadOnlyProperty<int>& coins,
                        std::function<void(bool byAd)> onTap)
{
    // The properties are captured by value because the subscription outlives this call. Whichever
    // of the two changes, the card is redrawn from the current values of both.
    const auto refresh = [this, offer, coins] { Refresh(offer, coins); };
    offer.Subscribe(this, refresh);
    coins.OnChange(this, refresh);
    // `IsByAd` is read at the moment of the tap, so the callback gets the offer as it stands then
    // and not as it was at setup.
    _button->Clicked.Subscribe(this, [offer, onTap = std::move(onTap)] { onTap(offer->IsByAd); });
}

void UpgradeCard::Refresh(const UpgradeOffer& offer, int coins)
{
    _byAd->SetActive(offer.IsByAd);
    _supplyCost->SetActive(offer.Cost && !offer.IsByAd);
    _atBest->SetActive(!offer.Cost);
    _currentLevel->Set(offer.Level);
    _step->SetActive(offer.Cost.has_value());
    _nextLevel->Set(Utils::AddSaturated(offer.Level, 1));
    _cost->Set(offer.Cost.value_or(0));

    // An advertisement needs no coins. Otherwise the exact price is enough: at a cost of 50, 50
    // coins enable the button and 49 do not. Without a cost there is nothing left to buy.
    const bool canHave = offer.Cost && (offer.IsByAd || coins >= *offer.Cost);
    _button->SetInteractable(canHave);
    // Only an upgrade that is out of reach is dimmed. At the highest level the button is disabled
    // too, but the card stays opaque.
    _canvasGroup->SetOpacity(canHave || !offer.Cost ? 1 : DisabledOpacity);
}

COMPONENT(PreGameUIRoot, UIRoot, _upgradeFireRateButton, _upgradeFirePowerButton, _gameCurrencyLabel, _tutorialOverlay,
          _finger, _upgradeSection, _tutorialGlow, _upgradeClip)

void PreGameUIRoot::Init()
{
    // Overlay and finger both start invisible, so that whichever one `PresentTutorial` chooses
    // fades in from nothing.
    _tutorialOverlay->SetOpacity(0);
    ShowTutorial(false);
    _finger->SetOpacity(0);

    const PreGameUIHandle& handle = Handle();
    _upgradeSection->ActiveWhile(handle.HasUpgradeSectionEnabled);
    handle.IsInUpgradeFirePowerTutorial.Subscribe(this, &PreGameUIRoot::PresentTutorial);
    _gameCurrencyLabel->Follow(handle.GameCurrency);
    _upgradeFireRateButton->Setup(handle.FireRate, handle.GameCurrency, [this](bool byAd)
                                  { Handle().Callbacks.OnUpgradeFireRateTapped(byAd, _upgradeClip); });
    _upgradeFirePowerButton->Setup(handle.FirePower, handle.GameCurrency, [this](bool byAd)
                                   { Handle().Callbacks.OnUpgradeFirePowerTapped(byAd, _upgradeClip); });
}

Task<> PreGameUIRoot::Idle(CancellationToken ct)
{
    co_await First(Handle().HasStartedRunning, [](bool hasStarted) { return hasStarted; });
}

// Cross-fades the two hints: the overlay goes to 1 while the finger goes to 0, or the reverse.
void PreGameUIRoot::PresentTutorial(bool isIn)
{
    if (isIn)
    {
        // The overlay must be active before its fade, or the player would not see it come. On the
        // way out it stays active until `OnDone` switches it off.
        ShowTutorial(true);
    }
    _overlayFade = FadeTo(*_tutorialOverlay, isIn ? 1 : 0, FadeSeconds)
                       .On(TimeBase::Unscaled)
                       .OnDone([this, isIn] { ShowTutorial(isIn); });
    _fingerFade = FadeTo(*_finger, isIn ? 0 : 1, FadeSeconds).On(TimeBase::Unscaled);
}

void PreGameUIRoot::ShowTutorial(bool isShown)
{
    _tutorialOverlay->GetNode().SetActive(isShown);
    _tutorialGlow->SetActive(isShown);
}
}
