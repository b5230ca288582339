/*
 * Runs a popup that ends with whichever comes first: a click on a close button, a completed
 * purchase or the unlock time. Init fills it from the handle, and Idle then races the three waits.
 */
#include "Application/Scripts/GameSelection/UI/LockedGamePopupUI.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/Utils/CountdownTimerBehaviour.h"
#include "Application/Scripts/UI/Utils/ImageSlideShow.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/BreadCrumb.h"
#include "Utils/Values/CompactNumber.h"

namespace Corvalenta::Application
{
Utils::BreadCrumb UnlockSource(const GameId& game)
{
    return {"game-selection", "unlock", game.ToString()};
}

COMPONENT(LockedGamePopupUIRoot, UIRoot, _closeButton, _backgroundCloseButton, _purchaseButton, _gameTitleLabel,
          _unlockTimer, _priceLabel, _slideShow, _premiumCurrencyLabel, _premiumCurrencyButton)

void LockedGamePopupUIRoot::Init()
{
    const std::optional<UtcTime>& unlockTime = Handle().Requirement.UnlockTime;
    _gameTitleLabel->Set(Handle().GameInfo.DisplayName());
    _unlockTimer->GetNode().SetActive(unlockTime.has_value());
    if (unlockTime)
    {
        _unlockTimer->Setup(*unlockTime, Handle().TimeController);
    }
    _priceLabel->Set(fmt::format(R"(<sprite name="PC">{})", Handle().UnlockOffer.UnlockPrice));
    // Follows the property, so the amount stays current if it changes while the popup is open.
    _premiumCurrencyLabel->Follow(Handle().PremiumCurrencyAmount,
                                  [](int amount) { return Utils::ToCompactNumber(amount); });
    _premiumCurrencyButton->Clicked.Subscribe(
        this, [this] { Handle().Callbacks.OnPremiumCurrencyButton(UnlockSource(Handle().GameInfo.GetGameId())); });
}

Task<> LockedGamePopupUIRoot::LoadAssets(CancellationToken ct)
{
    // The pictures are not awaited, so the popup can appear before they have loaded.
    ShowGameSlides(*_slideShow, Handle().GameInfo, std::move(ct)).Forget();
    return {};
}

Task<> LockedGamePopupUIRoot::Idle(CancellationToken ct)
{
    co_await Race(
        FirstClick(_closeButton, _backgroundCloseButton),
        [this, ct](CancellationToken race) { return WaitForPurchase(ct, std::move(race)); },
        [this](CancellationToken race) { return WaitForUnlockTime(std::move(race)); });
}

void LockedGamePopupUIRoot::HandleQuery(const CloseTabUIs& query)
{
    // Must be set before the click, because the click ends Idle and the flag has to be in place
    // when the popup closes.
    Handle().HasTabClosed = true;
    _closeButton->Click();
}

Task<> LockedGamePopupUIRoot::WaitForPurchase(CancellationToken showing, CancellationToken ct)
{
    bool isBought = false;
    // A purchase that returns false leads back to the button, so the player can try again.
    while (!isBought)
    {
        co_await NextClick(_purchaseButton);
        isBought = co_await Handle().Callbacks.OnPurchaseUnlock(Handle().UnlockOffer, showing);
    }
}

Task<> LockedGamePopupUIRoot::WaitForUnlockTime(CancellationToken ct)
{
    // Without an unlock time the wait has no practical end, and the race is left to the other two.
    const UtcTime unlockTime = Handle().Requirement.UnlockTime.value_or(UtcTime::MaxValue);
    while (unlockTime > Handle().TimeController.UtcNow())
    {
        // The clock is read once a second, so the popup may close about a second after the game
        // opens.
        co_await Delay(1, TimeBase::Unscaled);
    }
}
}
