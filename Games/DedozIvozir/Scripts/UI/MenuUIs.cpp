/*
 * Runs the menu before a level and the popup that offers a rage for an advertisement. `Init` ties
 * texts and buttons to the game's state, and `Idle` keeps a screen open until its end condition
 * holds. The screens don't change the game themselves: a click goes to the handle's callbacks, and
 * the result comes back through the properties they follow. `_active` is true only while the
 * menu's `Idle` waits, so the menu ignores clicks before and after that.
 */
#include "Games/DedozIvozir/Scripts/UI/MenuUIs.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DedozIvozir/Scripts/Config/DedozIvozirConfig.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirState.h"

#include <fmt/format.h>

#include <utility>

namespace Corvalenta::DedozIvozir
{
COMPONENT(UpgradeButton, Component, _levelText, _costText, _free, _adLoading, _pointer, _label, _particles)

void UpgradeButton::ShowPrice(int cost, int coins, bool isAdLoaded)
{
    // `NoCost` marks the highest level and is not a price, so it must be handled before the
    // comparisons with the coins below.
    if (cost == DedozIvozirConfig::NoCost)
    {
        _pointer->SetActive(false);
        _costText->Set("MAX");
        ShowAvailability(cost, coins, isAdLoaded);
        ShowLabel(false);
        return;
    }
    // Computed as `double`, because twice a large cost could overflow an `int`. At a cost of 50
    // the pointer appears from 50 coins and the label from 100.
    ShowLabel(2.0 * cost <= coins);
    _costText->Set(cost);
    _pointer->SetActive(cost <= coins);
    _free->SetActive(coins < cost && isAdLoaded);
}

void UpgradeButton::ShowAvailability(int cost, int coins, bool isAdLoaded)
{
    const bool isMaxLevel = cost == DedozIvozirConfig::NoCost;
    const bool needsAd = !isMaxLevel && coins < cost;
    Get<Button>()->SetInteractable(!isMaxLevel && (!needsAd || isAdLoaded));
    _free->SetActive(needsAd && isAdLoaded);
    _adLoading->SetActive(needsAd && !isAdLoaded);
}

void UpgradeButton::HideIndicators()
{
    _pointer->SetActive(false);
    // Stops the animation first, so that it doesn't go on with a label that is hidden. The next
    // `ShowLabel(true)` then grows it from 0 again.
    _labelTween.Kill();
    _label->SetActive(_isLabelShown = false);
}

void UpgradeButton::ShowLabel(bool isShown)
{
    // Stores the new value and compares the old one. `ShowPrice` comes here at each change of
    // coins or cost, and a repeated value must not restart the animation.
    if (std::exchange(_isLabelShown, isShown) == isShown)
    {
        return;
    }
    if (isShown)
    {
        _label->SetActive(true);
        _labelTween = ScaleTo(*_label, 1, 0.7).From(0.0f).On(TimeBase::Unscaled);
    }
    else
    {
        _labelTween = ScaleTo(*_label, 0.0f, 0.7).On(TimeBase::Unscaled).OnDone([this] { _label->SetActive(false); });
    }
}

COMPONENT(DedozIvozirMenuUiRoot, DedozIvozirUiRoot, _preGameRageAdButton, _kickLevelButton, _wallDistanceLevelButton,
          _coinsInBankText, _levelNumberText)

void DedozIvozirMenuUiRoot::Init()
{
    _levelNumberText->Follow(Game().Level, [](int level) { return fmt::format("Level {}", level + 1LL); });
    _coinsInBankText->Follow(Game().CoinInBank);
    _kickLevelButton->LevelText().Follow(Game().KickLevel,
                                         [](int level) { return fmt::format("LVL {}", level + 1LL); });
    _wallDistanceLevelButton->LevelText().Follow(Game().HardWallMultiplier,
                                                 [](double multiplier) { return "X " + MultiplierText(multiplier); });
    Bind(*_kickLevelButton, Game().CurrentKickLevelCost);
    Bind(*_wallDistanceLevelButton, Game().CurrentWallDistanceLevelCost);
    // Once the rage is full, another advertisement would gain nothing.
    Game().RageScore.Subscribe(this, [this] { _preGameRageAdButton->SetInteractable(!Game().IsRageModeOn()); });
    _preGameRageAdButton->Clicked.Subscribe(this,
                                            [this]
                                            {
                                                if (_active)
                                                {
                                                    Handle().Callbacks.RageAdvertisementPopupOpen();
                                                }
                                            });
}

void DedozIvozirMenuUiRoot::Bind(UpgradeButton& button, const ReadOnlyProperty<int>& cost)
{
    // The lambdas outlive this call, so they hold their own copy of `cost`; the button is held by
    // reference.
    const auto showPrice = [this, &button, cost]
    { button.ShowPrice(cost.Get(), Game().CoinInBank.Get(), Handle().AdLoaded.Get()); };
    Game().CoinInBank.Subscribe(this, showPrice);
    cost.Subscribe(this,
                   [this, showPrice]
                   {
                       showPrice();
                       EnableOnlyOneUpgradeIndicator();
                   });
    Handle().AdLoaded.Subscribe(this, [this, &button, cost](bool isAdLoaded)
                                { button.ShowAvailability(cost.Get(), Game().CoinInBank.Get(), isAdLoaded); });
    button.Clicked().Subscribe(this, [this, &button] { LevelUp(button).Forget(); });
}

void DedozIvozirMenuUiRoot::EnableOnlyOneUpgradeIndicator()
{
    // Both pointers are on if the coins cover either price. The button that `IsKickDue` doesn't
    // favor then loses its pointer and label.
    if (_kickLevelButton->IsPointedAt() && _wallDistanceLevelButton->IsPointedAt())
    {
        (Game().IsKickDue() ? _wallDistanceLevelButton : _kickLevelButton)->HideIndicators();
    }
}

Task<> DedozIvozirMenuUiRoot::LevelUp(Ref<UpgradeButton> button)
{
    auto& callbacks = Handle().Callbacks;
    // While the menu isn't active, the test stops before a callback is called. The particles
    // appear only if the purchase went through.
    if (_active && co_await (button == _kickLevelButton ? callbacks.LevelUpKick() : callbacks.LevelUpWallDistance()))
    {
        button->Celebrate();
    }
}

Task<> DedozIvozirMenuUiRoot::Idle(CancellationToken ct)
{
    _active = true;
    co_await WaitUntil([this] { return Game().LevelStarted.Get() || IsClosing(); });
    _active = false;
}

COMPONENT(DedozIvozirRageAdvertisementPopupUiRoot, DedozIvozirUiRoot, _adButton, _closeButton)

void DedozIvozirRageAdvertisementPopupUiRoot::Init()
{
    _adButton->InteractableWhile(Handle().AdLoaded);
    _closeButton->Clicked.Subscribe(this, [this] { _isAnswered = true; });
    _adButton->Clicked.Subscribe(this,
                                 [this]
                                 {
                                     // Lets the popup close at once; the advertisement goes on in
                                     // a task of its own, which nothing here waits for.
                                     _isAnswered = true;
                                     Handle().Callbacks.PreGameRageAdWatch().Forget();
                                 });
}

Task<> DedozIvozirRageAdvertisementPopupUiRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return _isAnswered || IsClosing(); });
}
}
