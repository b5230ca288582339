/*
 * Runs the upgrade screen with its two cards, an offer for currency conversion and several ways to
 * close. Each card derives its whole look from the streams in the handle, so a purchase shows up
 * without any call back into the card. Clicks go out through the callbacks of the handle, and the
 * screen itself changes no coins or levels. Idle keeps the screen open until a touch or the
 * player's step out of the zone completes _readyToClose.
 */
#include "Games/RaraDuvavad/Scripts/TriggerZones/UI/UpgradeUI.h"

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/OfferUI.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Shared/Scripts/CurrencyOffers/OfferPurchaseBehaviour.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Utils/Values/CompactNumber.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

COMPONENT(UpgradeCard, Component, _button, _adMarker, _costWithoutAd, _values, _currentValue, _newValue, _cost,
          _disabledLook, _disabledCost, _maxText, _maxButton, _particles)
COMPONENT(UpgradeUIRoot, UIRoot, _strength, _capacity, _closeButton, _premiumCurrencyConversionButton, _purchase,
          _group, _frame)

void UpgradeCard::Setup(const UpgradeInputs& upgrade, const Stream<int>& coins)
{
    // IsByAd is captured by value, because `upgrade` is only a reference for the length of Setup.
    // It is read at the click, so the card raises the way of paying that holds at that moment. The
    // particles answer the click and do not wait for the purchase.
    _button->Clicked.Subscribe(this,
                               [this, isByAd = upgrade.IsByAd]
                               {
                                   _particles->Emit(20);
                                   Bought.Raise(isByAd.Get());
                               });
    _currentValue->Follow(upgrade.CurrentValue);
    _newValue->Follow(upgrade.NewValue);
    // The tag puts the coin icon into the text itself, in front of the shortened number. All three
    // cost texts share this, so they agree whichever of them is visible.
    const auto costText = [](int cost) { return "<sprite name=\"Coin\">" + Utils::ToCompactNumber(cost); };
    _cost->Follow(upgrade.Cost, costText);
    _disabledCost->Follow(upgrade.Cost, costText);
    _costWithoutAd->Follow(upgrade.Cost, costText);

    const auto isOpen = NotLatest(upgrade.IsAtMaximum);
    // An advertisement replaces the coins but not the limit. With 60 coins and a cost of 100 the
    // button is off, with IsByAd it is on, and at the maximum it is off in both cases.
    const auto canBuy =
        AndLatest(OrLatest(CombineLatest(std::greater_equal<int>{}, coins, upgrade.Cost), upgrade.IsByAd), isOpen);
    _button->InteractableWhile(canBuy);
    // A button that cannot be used must not swallow touches either, so it stops catching them
    // along with being interactable.
    canBuy.Subscribe(this, [this](bool can) { _button->Get<UIElement>()->SetCatchingTouches(can); });
    // Shown for a lack of coins as well as at the maximum, since canBuy covers both.
    _disabledLook->ActiveWhile(NotLatest(canBuy));
    _adMarker->ActiveWhile(AndLatest(upgrade.IsByAd, isOpen));
    _values->ActiveWhile(isOpen);
    _maxText->ActiveWhile(upgrade.IsAtMaximum);
    _maxButton->ActiveWhile(upgrade.IsAtMaximum);
}

void UpgradeUIRoot::Init()
{
    _strength->Setup(Handle().Strength, Handle().CoinsAmount);
    _capacity->Setup(Handle().Capacity, Handle().CoinsAmount);
    _strength->Bought.Subscribe(this, [this](bool byAd) { Handle().Callbacks.OnUpgradeStrength(byAd); });
    _capacity->Bought.Subscribe(this, [this](bool byAd) { Handle().Callbacks.OnUpgradeCapacity(byAd); });
    _closeButton->Clicked.Subscribe(this, &UpgradeUIRoot::Close);
    // Touches beside the buttons belong to the joystick, so the touch that closes the screen also makes the player walk
    // on.
    Handle().Joystick.Pressed().Subscribe(this, &UpgradeUIRoot::Close);
    Handle().Joystick.Tap().Subscribe(this,
                                      [this](Vector2 pixel)
                                      {
                                          // A tap inside the frame has just missed a button.
                                          if (!_frame->ScreenRect().Contains(pixel))
                                          {
                                              Close();
                                          }
                                      });
    // Skips Close and with it OnClose, because the controller has already stopped the table
    // animation when it saw the player leave.
    Handle().IsPlayerInUpgradeZone.Subscribe(this,
                                             [this](bool isInside)
                                             {
                                                 if (!isInside)
                                                 {
                                                     SetReadyToClose();
                                                 }
                                             });
    InitCurrencyConversionOffer();
}

// The screen stays as long as this task runs. SetReadyToClose is what ends it.
Task<> UpgradeUIRoot::Idle(CancellationToken ct)
{
    co_await _readyToClose.Wait();
}

void UpgradeUIRoot::InitCurrencyConversionOffer()
{
    Handle().CurrencyConversionOffer.Subscribe(this,
                                               [this](const OptionalOffer& offer)
                                               {
                                                   _premiumCurrencyConversionButton->GetNode().SetActive(
                                                       offer.has_value());
                                                   // The button is hidden without an offer and set up
                                                   // only with one, because an empty optional must not
                                                   // be dereferenced. A later offer shows it again with
                                                   // new contents.
                                                   if (offer)
                                                   {
                                                       _premiumCurrencyConversionButton->SetupWithOffer(*offer);
                                                   }
                                               });
    // Gathers what a purchase needs: the call that buys, the coin amount, the icons and the key of
    // their target.
    const Shared::OfferPurchase purchase{[this](CancellationToken ct)
                                         { return Handle().Callbacks.OnConvertPremiumCurrency(std::move(ct)); },
                                         Handle().CoinsAmount, Handle().TweenedIcons, COINS_TARGET_KEY};
    // The lambda keeps its own copy of `purchase`, since the local one is gone by the time of a
    // click. DestructionToken ties the purchase flow to the life of this screen.
    _premiumCurrencyConversionButton->OnClick().Subscribe(
        this, [this, purchase] { _purchase->Buy(purchase, Services(), DestructionToken()).Forget(); });
}

// For closing by touch. The callback comes first, so the table animation stops before the screen
// begins to go.
void UpgradeUIRoot::Close()
{
    Handle().Callbacks.OnClose();
    SetReadyToClose();
}

void UpgradeUIRoot::SetReadyToClose()
{
    // From here on the screen is only on its way out, so touches pass to whatever lies below.
    _group->SetLettingTouchesThrough(true);
    _readyToClose.SetResult();
}
}
